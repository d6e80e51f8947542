using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Positions and heights of a tile's houses, for camera collision. Points are in metres from the tile's anchor.</summary>
public sealed class HousePlan(IReadOnlyList<House> houses, float foundation)
{
    private readonly record struct Block(Vector2 Low, Vector2 High, float Top, Vector2[] Outline);

    private readonly Block[] blocks =
    [
        .. from house in houses
           let box = house.Ground.Box()
           select new Block(box.Low, box.High, house.Top + foundation, house.Ground.Outline),
    ];

    /// <summary>Returns the height of the highest roof within a margin of a point, or 0 if there is none.</summary>
    public float TopAt(Vector2 point, float margin)
    {
        var top = 0f;
        foreach (ref readonly var block in blocks.AsSpan())
        {
            if (block.Top > top
                && point.X > block.Low.X - margin && point.X < block.High.X + margin
                && point.Y > block.Low.Y - margin && point.Y < block.High.Y + margin
                && IsWithin(point, block.Outline, margin))
                top = block.Top;
        }

        return top;
    }

    private static bool IsWithin(Vector2 point, Vector2[] outline, float margin)
    {
        var isInside = false;
        for (int i = 0, last = outline.Length - 1; i < outline.Length; last = i++)
        {
            var a = outline[last];
            var b = outline[i];
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                isInside = !isInside;
            var side = b - a;
            var share = Math.Clamp(Vector2.Dot(point - a, side) / MathF.Max(side.LengthSquared(), 1e-6f), 0, 1);
            if (Vector2.DistanceSquared(point, a + side * share) < margin * margin)
                return true;
        }

        return isInside;
    }
}
