/*
 * Scatters copies of one small grass mesh over a disc or ring and hands their matrices to the
 * instanced renderer in one go. Both random generators have fixed seeds, so the same arguments
 * give the same field each time.
 */
using System.Numerics;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Tufts of grass on a round field, thicker in some places than in others.</summary>
public sealed class GrassField(float radius, int count, float height) : InstancedRenderer
{
    /// <summary>Free ground in the middle.</summary>
    public float Clearing { get; init; }

    protected override void OnCreated()
    {
        Mesh = Tuft();
        SharedMaterial = new("Foliage", Color.FromHex("7C7A3E")) { DoubleSided = true };
        SharedMaterial.SetFloat("_Height", height);
        SharedMaterial.SetColor("_TipColor", Color.FromHex("FFE9A8"));
        var chance = new Random(7);
        var places = new Matrix4x4[count];
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            // The square root spreads the tufts evenly over the area instead of crowding them in
            // the middle: with no clearing and a radius of 10, a draw of 0.25 gives a distance of
            // 5.
            float away = Clearing + (radius - Clearing) * MathF.Sqrt(chance.NextSingle());
            // Sizes vary from 0.45 to 1.2 times the height. Tufts at the clearing's edge are cut
            // to 0.3 of that and reach full size 0.7 clearings further out. The 0.01 prevents a
            // division by zero when there is no clearing.
            float size = height * (0.45f + chance.NextSingle() * 0.75f) * Math.Clamp((away - Clearing) / Math.Max(Clearing, 0.01f) + 0.3f, 0.3f, 1);
            // Scale and turn come before the move, so that each tuft turns about its own foot.
            places[i] = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(chance.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(sin * away, 0, cos * away);
        }
        SetPlaces(places);
    }

    /// <summary>Seven blades that lean apart, one unit high.</summary>
    private static Mesh Tuft()
    {
        var chance = new Random(3);
        var builder = new MeshBuilder();
        for (int blade = 0; blade < 7; blade++)
        {
            // The blades start a seventh of a circle apart, each turned further by up to one
            // radian.
            var (sin, cos) = MathF.SinCos(blade * MathF.Tau / 7 + chance.NextSingle());
            float tall = 0.6f + chance.NextSingle() * 0.4f, lean = 0.15f + chance.NextSingle() * 0.4f, wide = 0.035f + chance.NextSingle() * 0.02f;
            var foot = new Vector3(sin, 0, cos) * 0.08f;
            var side = new Vector3(cos, 0, -sin) * wide;
            // At 55 percent of the height the blade has made 30 percent of its lean, which bends
            // it outwards towards the tip.
            var middle = foot + new Vector3(sin * lean * 0.3f, tall * 0.55f, cos * lean * 0.3f);
            var tip = foot + new Vector3(sin * lean, tall, cos * lean);
            builder.Color = Color.White * (0.8f + chance.NextSingle() * 0.3f);
            builder.Quad(foot - side, middle - side * 0.8f, middle + side * 0.8f, foot + side);
            builder.Triangle(middle - side * 0.8f, tip, middle + side * 0.8f);
        }
        return builder.Build("Grass");
    }
}
