using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>
/// A town without end, made from the numbers of its cells: old lanes around a market, terraces with yards, gardens,
/// villages, parks and woods, and a river with quays and bridges. The same seed gives the same town to everyone.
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

        // Ids count up from that of the cell, whose lower half is free: each part has its own range.
        var cutter = new BlockCutter(style, plan.DiceFor(cell.Id, 'l'), cell.Id + 0x1000);
        cutter.Cut(streets.Ring);
        var builder = new BlockBuilder(style, plan.DiceFor(cell.Id, 'h'), cell.Id + 0x10000);
        var heart = style.Heart is null ? null : HeartOf(streets.Ring, cutter.Blocks);
        foreach (var block in cutter.Blocks)
            if (block == heart)
                builder.BuildHeart(block, style.Heart!.Value);
            else
                builder.Build(block);

        return tile with
        {
            Roads = [.. streets.Roads, .. cutter.Streets],
            WaterLines = streets.Rivers,
            Areas = builder.Areas,
            Houses = builder.Houses,
            Trees = [.. streets.Trees, .. builder.Trees],
        };
    }

    private static List<BlockPoint>? HeartOf(List<BlockPoint> ring, List<List<BlockPoint>> blocks)
    {
        var middle = Flat.Centroid(BlockCutter.Outline(ring));
        return blocks.MinBy(b => Vector2.Distance(Flat.Centroid(BlockCutter.Outline(b)), middle));
    }
}
