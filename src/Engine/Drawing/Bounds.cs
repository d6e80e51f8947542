namespace MorvaneWorld.Engine.Drawing;

/// <summary>An axis-aligned bounding box.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>An empty box; joining it with another one yields the other.</summary>
    public static readonly Bounds Empty = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public static Bounds Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    public bool IsEmpty => Min.X > Max.X;
    public Vector3 Center => IsEmpty ? Vector3.Zero : (Min + Max) / 2;
    public Vector3 Size => IsEmpty ? Vector3.Zero : Max - Min;
    public Vector3 Extents => Size / 2;

    /// <summary>One of the eight corners, by an index from 0 to 7.</summary>
    public Vector3 Corner(int index) =>
        new((index & 1) == 0 ? Min.X : Max.X, (index & 2) == 0 ? Min.Y : Max.Y, (index & 4) == 0 ? Min.Z : Max.Z);

    public Bounds Join(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
    public Bounds Join(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public Bounds Grow(float by) => IsEmpty ? this : new(Min - new Vector3(by), Max + new Vector3(by));

    /// <summary>The axis-aligned bounding box of this box after a transformation.</summary>
    public Bounds Transform(in Matrix4x4 matrix)
    {
        if (IsEmpty)
            return this;
        var extents = Extents;
        var center = Vector3.Transform(Center, matrix);
        var reach = Vector3.Abs(new(matrix.M11, matrix.M12, matrix.M13)) * extents.X
            + Vector3.Abs(new(matrix.M21, matrix.M22, matrix.M23)) * extents.Y
            + Vector3.Abs(new(matrix.M31, matrix.M32, matrix.M33)) * extents.Z;
        return new(center - reach, center + reach);
    }
}
