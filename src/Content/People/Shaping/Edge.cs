namespace MorvaneWorld.Content.People;

/// <summary>The height of a border around a form by angle, from 0 in front to 180 at the back. Symmetrical on both sides.</summary>
internal readonly record struct Edge(Spline Heights, float Shift = 0)
{
    /// <summary>Creates an edge from pairs of angle and height.</summary>
    public static Edge Of(params float[] pairs) =>
        new(new Spline([.. pairs.Where((_, i) => i % 2 == 0)], [.. pairs.Where((_, i) => i % 2 == 1)]));

    public float At(float angle) => Heights.At(MathF.Abs(MathF.IEEERemainder(angle, 360))) + Shift;

    public static implicit operator Edge(float height) => Of(0, height);

    public static Edge operator +(Edge edge, float shift) => edge with { Shift = edge.Shift + shift };
}
