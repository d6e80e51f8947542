/*
 * Draws a round meadow as many instances of one tuft mesh. When created, it builds the tuft, sets
 * up the material and scatters `count` copies between `Clearing` and `radius`. Both random
 * generators have fixed seeds, so the same arguments give the same field each time.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>Tufts of grass on a round field, thicker in some places than in others.</summary>
public sealed class GrassField(float radius, int count, float height) : InstancedRenderer
{
    /// <summary>Free ground in the middle.</summary>
    public float Clearing { get; init; }

    public Color Blades { get; init; } = Color.FromHex("7C7A3E");

    protected override void OnCreated()
    {
        Mesh = Tuft();
        SharedMaterial = new("Foliage", Blades) { DoubleSided = true };
        SharedMaterial.SetFloat("_Height", height);
        SharedMaterial.SetColor("_TipColor", Color.FromHex("FFE9A8"));
        var chance = new Random(7);
        var places = new Matrix4x4[count];
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            // The square root moves tufts outwards, where a ring has more area; otherwise they
            // would crowd around the middle.
            var away = Clearing + (radius - Clearing) * MathF.Sqrt(chance.NextSingle());
            // Tufts grow from 0.3 of their size at the edge of the clearing to full size at 1.7
            // times its radius: 3.74 for a clearing of 2.2. `Math.Max` avoids a division by zero
            // without a clearing.
            var size = height * (0.45f + chance.NextSingle() * 0.75f) * Math.Clamp((away - Clearing) / Math.Max(Clearing, 0.01f) + 0.3f, 0.3f, 1);
            // Scaling and turning come before the move, or they would also shift the tuft's
            // position.
            places[i] = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(chance.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(sin * away, 0, cos * away);
        }

        SetPlaces(places);
    }

    /// <summary>A patch of blades that lean apart, as wide as it is high.</summary>
    private static Mesh Tuft()
    {
        var chance = new Random(3);
        var builder = new MeshBuilder();
        for (var blade = 0; blade < 22; blade++)
        {
            // Steps of the golden angle in radians, with the square root below, spread the blades
            // evenly over the foot of the tuft.
            var (sin, cos) = MathF.SinCos(blade * 2.39996f);
            var away = MathF.Sqrt((blade + 0.5f) / 22);
            float tall = 0.45f + chance.NextSingle() * 0.55f, lean = 0.05f + away * 0.4f, wide = 0.022f + chance.NextSingle() * 0.014f;
            var foot = new Vector3(sin, 0, cos) * away * 0.6f;
            var side = Vector3.Transform(Vector3.UnitX, Matrix4x4.CreateRotationY(chance.NextSingle() * MathF.Tau)) * wide;
            var middle = foot + new Vector3(sin * lean * 0.3f, tall * 0.55f, cos * lean * 0.3f);
            var tip = foot + new Vector3(sin * lean, tall, cos * lean);
            builder.Color = Color.White * (0.78f + chance.NextSingle() * 0.3f);
            // The quad and the triangle share the edge at the middle, so the bent blade has no
            // gap.
            builder.Quad(foot - side, middle - side * 0.8f, middle + side * 0.8f, foot + side);
            builder.Triangle(middle - side * 0.8f, tip, middle + side * 0.8f);
        }

        return builder.Build("Grass");
    }
}
