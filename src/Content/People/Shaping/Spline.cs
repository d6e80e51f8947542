namespace MorvaneWorld.Content.People;

/// <summary>A smooth function through points without overshooting (monotone cubic interpolation).</summary>
internal sealed class Spline
{
    private readonly float[] xs;
    private readonly float[] ys;
    private readonly float[] slopes;

    /// <param name="xs">In ascending order.</param>
    public Spline(float[] xs, float[] ys)
    {
        this.xs = xs;
        this.ys = ys;
        slopes = new float[xs.Length];
        var last = xs.Length - 1;
        if (last == 0)
            return;
        for (var i = 1; i < last; i++)
        {
            float before = Secant(i - 1), after = Secant(i);
            slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }

        slopes[0] = last == 1 ? Secant(0) : EndSlope(Secant(0), slopes[1]);
        slopes[last] = last == 1 ? Secant(0) : EndSlope(Secant(last - 1), slopes[last - 1]);

        float Secant(int i) => (ys[i + 1] - ys[i]) / (xs[i + 1] - xs[i]);

        // Makes the last section a parabola. For a squared radius this creates a round end.
        static float EndSlope(float secant, float inner) => 2 * secant - inner;
    }

    public IReadOnlyList<float> Knots => xs;

    public float At(float x)
    {
        if (x <= xs[0])
            return ys[0];
        if (x >= xs[^1])
            return ys[^1];
        var i = 0;
        while (xs[i + 1] < x)
            i++;
        float width = xs[i + 1] - xs[i], t = (x - xs[i]) / width, rest = 1 - t;
        return (ys[i] * (1 + 2 * t) + slopes[i] * width * t) * rest * rest + (ys[i + 1] * (3 - 2 * t) - slopes[i + 1] * width * rest) * t * t;
    }

    /// <summary>Returns a point on a curve through 3D points; t ranges from 0 at the first to 1 at the last.</summary>
    public static Vector3 Through(ReadOnlySpan<Vector3> points, float t)
    {
        t *= points.Length - 1;
        var i = Math.Clamp((int)t, 0, points.Length - 2);
        t -= i;
        Vector3 from = points[i], to = points[i + 1];
        var leaving = i > 0 ? (to - points[i - 1]) / 2 : to - from;
        var arriving = i + 2 < points.Length ? (points[i + 2] - from) / 2 : to - from;
        var rest = 1 - t;
        return (from * (1 + 2 * t) + leaving * t) * rest * rest + (to * (3 - 2 * t) - arriving * rest) * t * t;
    }
}
