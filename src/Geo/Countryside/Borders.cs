namespace MorvaneWorld.Geo;

/// <summary>Plants hedges along fields, large meadows and lanes and where they are mapped, and reeds along lakes.</summary>
internal sealed class Borders(GroundGrid ground, Plants plants, Dice dice)
{
    private const float HedgeSpacing = 3.4f;
    private const float ReedSpacing = 2.6f;

    private const float MappedHedgeSpacing = 2.2f;
    private static readonly (float, float) MappedHedgeSize = (0.75f, 0.85f);

    /// <summary>
    /// Distances in metres by which a bush may stand beside the mapped line. Streets are drawn wider than they are, so that many hedges
    /// would be on them.
    /// </summary>
    private static readonly float[] Shifts = [0, 1, -1, 2, -2, 3, -3];

    /// <summary>Distance in metres from the edge of a field, where a street may begin.</summary>
    private const float HedgeDepth = 2.8f;

    /// <summary>Distance in metres from an edge at which the ground on both sides is compared.</summary>
    private const float Aside = 3.2f;

    /// <summary>Smallest meadow with hedges and smallest lake with reeds, in square metres.</summary>
    private const float MinMeadowSize = 6000;
    private const float MinLakeSize = 900;

    public void Plant(MapTile tile)
    {
        foreach (var hedge in tile.Hedges)
            AddHedge(hedge);
        foreach (var area in tile.Areas)
        {
            if (area.Kind == AreaKind.Field || area.Kind == AreaKind.Meadow && area.Size > MinMeadowSize)
                AddHedges(area);
            // The sea has the id of its cell. It needs no reeds.
            else if (area.Kind == AreaKind.Water && area.Id != tile.Cell.Id && area.Size > MinLakeSize)
                AddReeds(area);
        }

        foreach (var lane in tile.Roads.Where(road => road is { Usage: RoadUsage.LocalRoad, IsBridge: false }))
            AddHedgesBeside(lane);
    }

    private static float TurnOf(Vector2 along) => -MathF.Atan2(along.Y, along.X);

    private void AddHedges(MapArea area)
    {
        foreach (var (edge, along) in area.Parts.SelectMany(part => EdgeOf(part, HedgeSpacing)))
        {
            if (Countryside.Wave(edge, 55, area.Id) < 0.54f || !IsEdge(area, edge, along))
                continue;
            var at = edge + PlaneGeometry.Left(along) * HedgeDepth;
            if (dice.Chance(0.1f))
                plants.AddTree(at, dice.Between(6, 10));
            else
                plants.AddBush(at, TurnOf(along), dice.Between(1, 1.35f));
        }
    }

    private void AddHedge(Vector2[] line)
    {
        var bushes = new List<Fixture>();
        foreach (var (on, along) in PlaneGeometry.PointsAlong(MappedHedgeSpacing, line, MappedHedgeSpacing / 2))
        {
            var size = dice.Between(MappedHedgeSize);
            foreach (var shift in Shifts)
            {
                var at = on + PlaneGeometry.Left(along) * shift;
                if (!plants.HasRoomForBush(at, size))
                    continue;
                bushes.Add(new(FixtureKind.Bush, at, TurnOf(along), size));
                break;
            }
        }

        plants.AddHedge(bushes);
    }

    private void AddReeds(MapArea lake)
    {
        foreach (var (at, along) in lake.Parts.SelectMany(part => EdgeOf(part, ReedSpacing)))
        {
            var land = at - PlaneGeometry.Left(along) * Aside;
            var isGreen = ground.AreaAt(land)?.Kind is not (null or AreaKind.Water or AreaKind.Square or AreaKind.Sand);
            if (!isGreen || Countryside.Wave(at, 30, lake.Id) < 0.47f || !IsEdge(lake, at, along) || ground.DryRoomAt(land) < 1.5f)
                continue;
            var inWater = at + PlaneGeometry.Left(along) * dice.Between(-0.6f, 0.9f);
            plants.Fixtures.Add(new(FixtureKind.Reeds, inWater, dice.Between(0, MathF.Tau), dice.Between(0.8f, 1.25f)));
        }
    }

    private void AddHedgesBeside(Road lane)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (var (on, along) in PlaneGeometry.PointsAlong(HedgeSpacing, lane.Line, HedgeSpacing / 2))
            {
                var at = on + PlaneGeometry.Left(along) * (side * (lane.Width / 2 + 2.8f));
                if (Countryside.Wave(at, 45, lane.Id) > 0.62f && ground.AreaIdAt(at) is null)
                    plants.AddBush(at, TurnOf(along), dice.Between(0.7f, 0.9f));
            }
        }
    }

    private static IEnumerable<(Vector2 At, Vector2 Along)> EdgeOf(Polygon part, float spacing) =>
        part.Holes.Prepend(part.Outline).SelectMany(ring => PlaneGeometry.PointsAlong(spacing, [.. ring, ring[0]], spacing / 2));

    /// <summary>False at the seams of an area that was cut into parts or divided between tiles.</summary>
    private bool IsEdge(MapArea area, Vector2 at, Vector2 along)
    {
        var aside = PlaneGeometry.Left(along) * Aside;
        return ground.AreaIdAt(at + aside) == area.Id != (ground.AreaIdAt(at - aside) == area.Id);
    }
}
