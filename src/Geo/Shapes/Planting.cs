/*
 * Walks a square grid over the bounding box of a polygon, shifts each grid point at random and
 * appends a tree to the caller's list where the point passes the tests, with SpacingOn deciding
 * the grid width and whether trees grow at all.
 */
using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>Distributes trees on areas: densely in woods, in loose groups in parks.</summary>
internal static class Planting
{
    private const int MaxOnOneGround = 1200;

    /// <summary>Distance between trees in metres; null where no trees grow.</summary>
    public static float? SpacingOn(AreaKind ground) => ground switch
    {
        AreaKind.Wood => 13,
        AreaKind.Park => 19,
        AreaKind.Meadow => 38,
        _ => null,
    };

    public static void Scatter(Polygon ground, AreaKind kind, ref Dice dice, List<Tree> trees, Func<Vector2, bool> isFree)
    {
        if (SpacingOn(kind) is not { } spacing)
            return;
        var (low, high) = ground.Box();
        var size = MathF.Abs(PlaneGeometry.SignedArea(ground.Outline));
        // Widens the grid on large grounds to about 1200 cells over their area: a wood of
        // 1,000,000 square metres gets 28.9 metres instead of 13.
        spacing = MathF.Max(spacing, MathF.Sqrt(size / MaxOnOneGround));

        // Each wood has its own share of conifers.
        var conifers = kind == AreaKind.Wood ? dice.Unit() : dice.Unit() * 0.3f;
        for (var x = low.X + spacing / 2; x < high.X; x += spacing)
            for (var y = low.Y + spacing / 2; y < high.Y; y += spacing)
            {
                // Position, kind and height are drawn before the tests, so the answers of isFree
                // do not shift later draws.
                var at = new Vector2(x, y) + dice.Heading() * (dice.Unit() * spacing * 0.45f);
                var isConifer = dice.Chance(conifers);
                var height = isConifer ? dice.Between(9, 16) : dice.Between(7, 12);
                if (PlaneGeometry.Contains(ground, at) && PlaneGeometry.DistanceToLine(at, ground.Outline, closed: true) > 2.5f && isFree(at))
                    trees.Add(new(at, height, isConifer ? TreeKind.Conifer : TreeKind.Broadleaf));
            }
    }
}
