/*
 * Computes the texture when it is first asked for and keeps it in a Lazy. Make fills each pixel
 * with two mixtures of Tiling, a smoothed grid noise, and with the two values of Cobble. Both
 * functions wrap their grid coordinates by remainder, so opposite edges match and the tile repeats
 * without a seam.
 */
using MorvaneWorld.Content.Creatures.Shaping;

namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// Generates a repeating ground texture of five metres. Red and green: coarse and fine noise. Blue: distance from a cobblestone's edge.
/// Alpha: its tint.
/// </summary>
internal static class GroundTile
{
    private const int Side = 512;
    /// <summary>
    /// Must be even: the stagger follows the parity of the row, and the row after the last has to
    /// match row 0.
    /// </summary>
    private const int Cobbles = 20;

    private static readonly Lazy<Texture2D> Made = new(Make);

    public static Texture2D Texture => Made.Value;

    private static Texture2D Make()
    {
        var texture = new Texture2D("Ground tile", Side, Side) { HasMipmaps = false, Repeats = true };
        // Each row writes only its own range of pixels, so rows can run in parallel.
        Parallel.For(0, Side, y =>
        {
            for (var x = 0; x < Side; x++)
            {
                var at = new Vector2(x, y) / Side;
                var (rim, tint) = Cobble(at * Cobbles);
                var color = new Color(0.68f * Tiling(at, 5, 6) + 0.32f * Tiling(at, 11, 14),
                    0.66f * Tiling(at, 19, 26) + 0.34f * Tiling(at, 47, 53), rim, tint);
                BitConverter.TryWriteBytes(texture.Pixels.AsSpan((y * Side + x) * 4), color.ToBytes());
            }
        });
        return texture;
    }

    /// <summary>
    /// Across also serves as the third argument of the noise, so layers with different counts
    /// differ in more than scale.
    /// </summary>
    private static float Tiling(Vector2 at, int across, int along)
    {
        at *= new Vector2(across, along);
        var x = (int)at.X;
        var y = (int)at.Y;
        var f = at - new Vector2(x, y);
        f = f * f * (new Vector2(3) - 2 * f);
        float Row(int row) => float.Lerp(Noise.At(x, row % along, across), Noise.At((x + 1) % across, row % along, across), f.X);
        return float.Lerp(Row(y), Row(y + 1), f.Y);
    }

    /// <summary>Stones in staggered rows. A smooth minimum over the borders to all neighbours rounds their corners.</summary>
    private static (float Rim, float Tint) Cobble(Vector2 at)
    {
        Span<Vector3> stones = stackalloc Vector3[9];
        var own = 0;
        for (var i = 0; i < 9; i++)
        {
            var row = (int)at.Y + i / 3 - 1;
            var stagger = (row & 1) * 0.5f;
            // Rounds down even below zero: 0.2 − 0.5 gives column −1, where a cast would give 0.
            var column = (int)MathF.Floor(at.X - stagger) + i % 3 - 1;
            int x = (column + Cobbles) % Cobbles, y = (row + Cobbles) % Cobbles;
            // Relative to the pixel. The position uses the unwrapped column, the noise the wrapped
            // one.
            stones[i] = new(column + stagger + 0.2f + 0.6f * Noise.At(x, y, 1) - at.X, row + 0.33f + 0.34f * Noise.At(x, y, 2) - at.Y,
                Noise.At(x, y, 3));
            if (Flat(stones[i]).LengthSquared() < Flat(stones[own]).LengthSquared())
                own = i;
        }

        // Each term falls with the distance to the line midway between two stones. Two borders at
        // 0.2 give 0.2 − ln 2 / 14 = 0.15, which rounds the corner.
        float sum = 0;
        for (var i = 0; i < 9; i++)
            if (i != own)
                sum += MathF.Exp(-14 * Vector2.Dot(Flat(stones[i] + stones[own]) / 2, Vector2.Normalize(Flat(stones[i] - stones[own]))));
        return (-MathF.Log(sum) / 14 * 2.4f + 0.06f, stones[own].Z);

        static Vector2 Flat(Vector3 stone) => new(stone.X, stone.Y);
    }
}
