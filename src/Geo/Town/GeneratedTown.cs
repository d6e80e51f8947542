namespace MorvaneWorld.Geo;

/// <summary>
/// An endless town, generated from cell ids: an old town around a market, terraced houses, gardens, villages, parks and woods, and a river
/// with quays and bridges. The same seed always gives the same town.
/// </summary>
public sealed class GeneratedTown(long seed = 0) : IMapSource
{
    private readonly TownPlan plan = new(seed);

    public MapTile Load(S2CellId cell)
    {
        cell = cell.ParentForLevel(MapTile.Level);
        var tile = MapTile.Empty(cell);
        var style = plan.StyleOf(cell);
        var streets = new QuarterStreets(plan, cell, tile.Plane);

        // Ids are offsets from that of the cell, whose lower half is free. Each part has its own range.
        var cutter = new BlockCutter(style, plan.DiceFor(cell.Id, 'l'), cell.Id + 0x1000);
        cutter.Cut(streets.Ring);
        var builder = new BlockBuilder(style, plan.DiceFor(cell.Id, 'h'), cell.Id + 0x10000);
        var heart = style.Heart is null ? null : FindCentralBlock(streets.Ring, cutter.Blocks);
        foreach (var block in cutter.Blocks)
            if (block == heart)
                builder.BuildHeart(block, style.Heart!.Value);
            else
                builder.Build(block);

        // In a sharp bend of the river, streets of neighbouring quarters may extend into each other.
        Road[] nearby = streets.IsOnRiver ? [.. streets.Roads, .. cutter.Streets, .. StreetsAround(cell, tile.Plane)] : [];
        return tile with
        {
            Roads = [.. streets.Roads, .. cutter.Streets],
            WaterLines = streets.Rivers,
            Areas = builder.Areas,
            Houses = [.. builder.Houses.Where(house => IsOffAll(nearby, house.Ground.Outline))],
            Trees = [.. streets.Trees.Concat(builder.Trees).Where(tree => IsOffAll(nearby, [tree.At]))],
        };
    }

    private static bool IsOffAll(Road[] roads, ReadOnlySpan<Vector2> ring)
    {
        // Maximum size in metres of the features to check.
        const float near = 70;
        foreach (var road in roads)
        {
            for (var i = 1; i < road.Line.Length; i++)
            {
                var from = road.Line[i - 1];
                var to = road.Line[i];
                if (Vector2.DistanceSquared(ring[0], PlaneGeometry.NearestOnSegment(ring[0], from, to)) < near * near
                    && PlaneGeometry.Distance(ring, from, to) < road.Width / 2)
                    return false;
            }
        }

        return true;
    }

    private IEnumerable<Road> StreetsAround(S2CellId cell, TangentPlane plane)
    {
        var neighbours = new List<S2CellId>();
        cell.GetAllNeighbors(MapTile.Level, neighbours);
        return neighbours.SelectMany(neighbour => new QuarterStreets(plan, neighbour, plane).Roads);
    }

    private static List<BlockPoint>? FindCentralBlock(List<BlockPoint> ring, List<List<BlockPoint>> blocks)
    {
        var middle = PlaneGeometry.Centroid(BlockCutter.Outline(ring));
        return blocks.MinBy(b => Vector2.Distance(PlaneGeometry.Centroid(BlockCutter.Outline(b)), middle));
    }
}
