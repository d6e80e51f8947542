using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>
/// The room that a house takes, roughly: all within <paramref name="Radius"/> of a line through its middle. A circle would
/// not do for the long blocks of a real town, whose middle can be far from a wall that hides the player.
/// </summary>
/// <param name="Reach">From the middle to an end of the line.</param>
public readonly record struct HouseLot(Vector2 Middle, Vector2 Reach, float Radius, float Height)
{
    /// <summary>From half the side of a square to the radius of a circle as large.</summary>
    private const float Rounding = 1.13f;

    /// <summary>
    /// For a shader, which has four numbers a vertex. The third holds three bytes: the radius in half metres, the reach in
    /// metres, and its direction in parts of half a turn.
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

    /// <summary>The line runs along the longest wall, or across it where the house is deeper than that is long.</summary>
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
        var across = Flat.Left(along);
        var (least, most) = (Vector2.PositiveInfinity, Vector2.NegativeInfinity);
        foreach (var corner in outline)
        {
            var turned = new Vector2(Vector2.Dot(corner, along), Vector2.Dot(corner, across));
            (least, most) = (Vector2.Min(least, turned), Vector2.Max(most, turned));
        }

        var (middle, half) = ((least + most) / 2, (most - least) / 2);
        var reach = (half.X >= half.Y ? along : across) * MathF.Abs(half.X - half.Y);
        return new(along * middle.X + across * middle.Y, reach, MathF.Min(half.X, half.Y) * Rounding, height);
    }
}
