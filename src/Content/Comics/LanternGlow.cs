/*
 * Supplies the two halves of a lantern's light, a point light for the camera's lighting and an
 * additive halo sprite, in the same flame colour and at the same position.
 */
namespace MorvaneWorld.Content.Comics;

/// <summary>The light of a lantern in a comic picture: on people, and as a halo around its flame.</summary>
internal static class LanternGlow
{
    private const int Pixels = 64;
    private const float HaloMetres = 1.5f;

    private static readonly Color Flame = Color.FromHex("FFA040");
    private static readonly Texture2D Halo = PaintHalo();

    public static PointLight On(Vector3 position) => new(position, Flame, 3, 0.5f);

    public static void Add(SceneObject stage, Vector3 position)
    {
        // 64 pixels at 64 / 1.5 pixels per unit make the halo 1.5 wide.
        var halo = new SceneObject("Halo", stage).Add(new SpriteRenderer { PixelsPerUnit = Pixels / HaloMetres, Sprite = Halo, Color = Flame });
        halo.Material.Blending = Blending.Additive;
        halo.Transform.Position = position;
    }

    private static Texture2D PaintHalo()
    {
        var pixels = new byte[Pixels * Pixels * 4];
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            // Maps pixel centres to -1 to 1, so the first column is at -0.984. Corners lie further
            // out than 1 and are clamped to no light.
            var away = new Vector2(i % Pixels + 0.5f, i / Pixels + 0.5f) / Pixels * 2 - Vector2.One;
            var light = MathF.Max(0, 1 - away.Length());
            pixels.AsSpan(i * 4, 3).Fill(255);
            // White pixels leave the tint to the sprite's colour. Squaring softens the edge; the
            // middle pixels get an alpha of 210.
            pixels[i * 4 + 3] = (byte)(light * light * 220);
        }

        return new("Halo", Pixels, Pixels, pixels);
    }
}
