namespace MorvaneWorld.Geo;

/// <summary>
/// The approximate space of a house: all points within <paramref name="Radius"/> of a line through its centre. A circle would be too
/// inaccurate for long buildings, which may hide the player with a wall far from their centre.
/// </summary>
/// <param name="Reach">Vector from the centre to an end of the line.</param>
public readonly record struct HouseLot(Vector2 Middle, Vector2 Reach, float Radius, float Height)
{
    /// <summary>Converts half the side of a square to the radius of a circle of equal area.</summary>
    private const float Rounding = 1.13f;

    /// <summary>
    /// Packed into four floats for a vertex shader. The third contains three bytes: the radius in half metres, the length in metres, and
    /// the direction in 256ths of half a turn.
    /// </summary>
    public Vector4 Packed
    {
        get
        {
            var direction = (int)MathF.Round(MathF.Atan2(Reach.Y, Reach.X) / MathF.PI * 256) & 255;
            return new(Middle, Byte(Radius * 2) | Byte(Reach.Length()) << 8 | direction << 16, Height);

            static int Byte(float value) => (int)MathF.Min(MathF.Round(value), 255);
        }
    }

    /// <summary>The line is parallel to the longest wall, or perpendicular to it if the house is deeper than that wall is long.</summary>
    public static HouseLot Of(Vector2[] outline, float height)
    {
        var wall = Vector2.Zero;
        for (var i = 0; i < outline.Length; i++)
        {
            var next = outline[(i + 1) % outline.Length] - outline[i];
            if (next.LengthSquared() > wall.LengthSquared())
                wall = next;
        }

        var along = wall == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(wall);
        var across = PlaneGeometry.Left(along);
        var least = Vector2.PositiveInfinity;
        var most = Vector2.NegativeInfinity;
        foreach (var corner in outline)
        {
            var turned = new Vector2(Vector2.Dot(corner, along), Vector2.Dot(corner, across));
            least = Vector2.Min(least, turned);
            most = Vector2.Max(most, turned);
        }

        var middle = (least + most) / 2;
        var half = (most - least) / 2;
        var reach = (half.X >= half.Y ? along : across) * MathF.Abs(half.X - half.Y);
        return new(along * middle.X + across * middle.Y, reach, MathF.Min(half.X, half.Y) * Rounding, height);
    }
}
