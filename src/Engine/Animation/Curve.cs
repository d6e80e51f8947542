namespace MorvaneWorld.Engine.Animation;

/// <summary>A key of a <see cref="Curve"/> with its incoming and outgoing slope. An infinite slope makes a step.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0f, float SlopeOut = 0f);

/// <summary>A value over time, interpolated between keys and constant outside them.</summary>
public sealed class Curve
{
    private readonly CurveKey[] keys;

    public Curve(params CurveKey[] keys) => this.keys = [.. keys.OrderBy(key => key.Time)];

    public ReadOnlySpan<CurveKey> Keys => keys;

    public float Length => keys.Length == 0 ? 0f : keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0f, value));

    /// <summary>Linear interpolation.</summary>
    public static Curve Linear(params (float Time, float Value)[] points)
    {
        var made = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
            made[i] = new(points[i].Time, points[i].Value, Slope(points, i - 1), Slope(points, i));
        return new Curve(made);
    }

    /// <summary>Smooth interpolation through all points. Flat at both ends and at extremes, so that it never overshoots.</summary>
    public static Curve Smooth(params (float Time, float Value)[] points)
    {
        var made = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var before = Slope(points, i - 1);
            var after = Slope(points, i);
            var slope = i == 0 || i == points.Length - 1 || before * after <= 0f ? 0f : 2f * before * after / (before + after);
            made[i] = new(points[i].Time, points[i].Value, slope, slope);
        }

        return new Curve(made);
    }

    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0f;
        if (time <= keys[0].Time)
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;
        var next = 1;
        while (keys[next].Time <= time)
            next++;
        ref readonly var a = ref keys[next - 1];
        ref readonly var b = ref keys[next];
        if (float.IsInfinity(a.SlopeOut) || float.IsInfinity(b.SlopeIn))
            return a.Value;
        var span = b.Time - a.Time;
        var t = (time - a.Time) / span;
        var t2 = t * t;
        var t3 = t * t * t;
        return (2f * t3 - 3f * t2 + 1f) * a.Value
            + (t3 - 2f * t2 + t) * span * a.SlopeOut
            + (3f * t2 - 2f * t3) * b.Value
            + (t3 - t2) * span * b.SlopeIn;
    }

    /// <summary>The slope of the segment that begins at this key; 0 outside the curve.</summary>
    private static float Slope((float Time, float Value)[] points, int from) =>
        from < 0 || from + 1 >= points.Length || points[from + 1].Time <= points[from].Time
            ? 0f
            : (points[from + 1].Value - points[from].Value) / (points[from + 1].Time - points[from].Time);
}
