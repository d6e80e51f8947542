/*
 * Blends linearly between the two keys around a time, and holds the first or last colour outside
 * them.
 */
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Animation;

/// <summary>A colour over time, usually from 0 to 1.</summary>
public sealed class Gradient(params (float Time, Color Color)[] keys)
{
    private readonly (float Time, Color Color)[] keys = [.. keys.OrderBy(key => key.Time)];

    public Color Evaluate(float time)
    {
        if (keys.Length == 0)
            return Color.White;
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        // The key at next is later than time, so the divisor is above 0. With keys at 0 and 2,
        // time 0.5 blends by 0.25.
        return next switch
        {
            0 => keys[0].Color,
            _ when next == keys.Length => keys[^1].Color,
            _ => Color.Lerp(keys[next - 1].Color, keys[next].Color,
                (time - keys[next - 1].Time) / (keys[next].Time - keys[next - 1].Time)),
        };
    }
}
