/*
 * Furnishes one tile while it is constructed; the results are then in Fixtures and Trees. The
 * constructor goes through roads, houses, rivers and areas in this order, and each step proposes
 * spots and drops those that are unsuitable. The steps after the lanterns draw from one random
 * sequence that starts from the tile's Id. Reordering them, or adding a single draw, therefore
 * changes whatever is placed later in the tile.
 */
namespace MorvaneWorld.Geo;

/// <summary>
/// Adds details to real and generated tiles: lanterns along streets, plants and barrels at walls, stalls on market squares, boats on
/// rivers. They depend only on the tile and do not block streets.
/// </summary>
public sealed class FixturePlacer
{
    private const float LanternSpacing = 34;

    /// <summary>Maximum distance in metres from the nearest house, so that there are no lanterns in fields and woods.</summary>
    private const float MaxLanternDistance = 50;
    private const float BoatSpacing = 70;

    /// <summary>
    /// Made before anything is placed and not updated, so HasRoom does not see the fixtures and
    /// trees added here.
    /// </summary>
    private readonly Terrain terrain;
    private Dice dice;

    /// <param name="tile">The tile to furnish.</param>
    /// <param name="neighbours">See <see cref="Neighbours.Of"/>.</param>
    public FixturePlacer(MapTile tile, IReadOnlyList<MapTile>? neighbours = null)
    {
        terrain = Terrain.Of(tile, neighbours ?? []);
        dice = new(tile.Cell.Id);
        foreach (var road in tile.Roads.Where(road => Terrain.IsWalked(road) && road is { Usage: not RoadUsage.Footpath, IsBridge: false }))
            Light(road, tile);
        foreach (var house in tile.Houses.Where(house => house is { IsStone: false, Roof: not RoofKind.Spire, Ground.Outline.Length: > 2 }))
            Surround(house.Ground.Outline);
        foreach (var river in tile.WaterLines.Where(river => river.Width > 20))
            Moor(river, tile.Roads);
        foreach (var area in tile.Areas)
        {
            foreach (var part in area.Parts.Where(part => part.Outline.Length > 2))
                Fill(area, part);
        }
    }

    public List<Fixture> Fixtures { get; } = [];

    /// <summary>Generated trees in yards and gardens.</summary>
    public List<Tree> Trees { get; } = [];

    /// <summary>
    /// Clockwise from north, where the meshes face: (0, 1) gives 0 and (1, 0) a quarter turn.
    /// </summary>
    private static float TurnOf(Vector2 way) => MathF.Atan2(way.X, way.Y);

    /// <summary>
    /// Samples the middle and four points at the radius, not the whole circle. Anything but open
    /// ground at one of them rejects the spot.
    /// </summary>
    private bool HasRoom(Vector2 at, float radius) =>
        terrain.At(at) == GroundType.Open
        && terrain.At(at + Vector2.UnitX * radius) == GroundType.Open && terrain.At(at - Vector2.UnitX * radius) == GroundType.Open
        && terrain.At(at + Vector2.UnitY * radius) == GroundType.Open && terrain.At(at - Vector2.UnitY * radius) == GroundType.Open;

    private void Light(Road road, MapTile tile)
    {
        var side = 1f;
        foreach (var (at, along) in PlaneGeometry.PointsAlong(LanternSpacing, road.Line, LanternSpacing / 3))
        {
            // The side changes before the tests, so a rejected lantern still uses its turn and the
            // others keep to their sides.
            var outwards = PlaneGeometry.Left(along) * (side = -side);
            // On a road 7 m wide, the lantern stands 3.5 + 0.9 = 4.4 m from the middle line.
            var spot = at + outwards * (road.Width / 2 + 0.9f);
            if (HasRoom(spot, 0.4f)
                && !tile.Trees.Any(tree => Vector2.DistanceSquared(tree.At, spot) < 9)
                && tile.Houses.Any(house => house.Ground.Outline.Any(corner => Vector2.Distance(corner, spot) < MaxLanternDistance)))
                Fixtures.Add(new(FixtureKind.Lantern, spot, TurnOf(-outwards)));
        }
    }

    private void Surround(Vector2[] outline)
    {
        for (var i = 0; i < outline.Length; i++)
        {
            var a = outline[i];
            var b = outline[(i + 1) % outline.Length];
            if (Vector2.Distance(a, b) < 5)
                continue;
            // The right-hand side of the wall, which is outside if the corners run
            // counterclockwise.
            var outwards = -PlaneGeometry.Left(Vector2.Normalize(b - a));
            var atWall = Vector2.Lerp(a, b, dice.Between(0.1f, 0.9f));
            var chance = dice.Unit();
            var turn = dice.Between(0, MathF.Tau);
            // One draw decides for the wall: below 0.3 a tree, below 0.62 a bush, above 0.88
            // barrels, otherwise nothing. A tree without room falls through to the bush. The tests
            // keep their innermost sample off the house: for a bush it is 1.6 − 1.2 = 0.4 m from
            // the wall.
            if (chance < 0.3f && HasRoom(atWall + outwards * 6, 4))
                Trees.Add(new(atWall + outwards * 6, dice.Between(6.5f, 11), TreeKind.Broadleaf));
            else if (chance < 0.62f && HasRoom(atWall + outwards * 1.6f, 1.2f))
                Fixtures.Add(new(FixtureKind.Bush, atWall + outwards * 1.5f, turn, dice.Between(0.8f, 1.4f)));
            else if (chance > 0.88f && HasRoom(atWall + outwards, 0.45f))
                Fixtures.Add(new(FixtureKind.Barrels, atWall + outwards * 0.8f, TurnOf(outwards)));
        }
    }

    private void Moor(WaterLine river, IReadOnlyList<Road> roads)
    {
        foreach (var (at, along) in PlaneGeometry.PointsAlong(BoatSpacing, river.Line, BoatSpacing / 3))
        {
            // Between 15% and 40% of the width from the middle, on a random side. In a river 30 m
            // wide that is 4.5 to 12 m, so the boat stays at least 3 m from the bank at 15 m.
            var spot = at + PlaneGeometry.Left(along) * (river.Width * dice.Between(0.15f, 0.4f) * (dice.Chance(0.5f) ? 1 : -1));
            if (!roads.Any(road => PlaneGeometry.DistanceToLine(spot, road.Line) < 12))
                Fixtures.Add(new(FixtureKind.Boat, spot, TurnOf(along) + dice.Between(-0.3f, 0.3f), dice.Between(0.9f, 1.25f)));
        }
    }

    private void Fill(MapArea area, Polygon part)
    {
        const int most = 60;
        // The number is the area in square metres per attempt. Infinity makes the count 0, so
        // other kinds of area stay empty and their default kind is not used.
        var (kind, squareMetresEach) = area.Kind switch
        {
            AreaKind.Square => (FixtureKind.Stall, 70f),
            AreaKind.Field => (FixtureKind.Haystack, 1400f),
            AreaKind.Park or AreaKind.Meadow => (FixtureKind.Bush, 600f),
            _ => (default, float.PositiveInfinity),
        };
        var (low, high) = part.Box();
        var first = Fixtures.Count;
        // Counts attempts, not successes: a square of 350 m² gets five, and a rejected spot is not
        // replaced. Holes are not subtracted from the area.
        for (var left = Math.Min(most, (int)(MathF.Abs(PlaneGeometry.SignedArea(part.Outline)) / squareMetresEach)); left > 0; left--)
        {
            var spot = new Vector2(dice.Between(low.X, high.X), dice.Between(low.Y, high.Y));
            // The distance of 8 m is checked against fixtures of this part alone, which begin at
            // the index kept in first.
            if (PlaneGeometry.Contains(part, spot) && PlaneGeometry.DistanceToLine(spot, part.Outline, closed: true) > 4 && HasRoom(spot, 4)
                && (kind != FixtureKind.Haystack || Crops.At(area, spot) is Crop.Wheat or Crop.Stubble)
                && !Fixtures.Skip(first).Any(other => Vector2.Distance(other.At, spot) < 8))
                Fixtures.Add(new(kind, spot, dice.Between(0, MathF.Tau), dice.Between(0.9f, 1.3f)));
        }
    }
}
