namespace MorvaneWorld.Geo;

/// <summary>
/// What the tiles around a tile have on its ground. A large house belongs to one tile only, and generated quarters are not exactly as large
/// as their cells.
/// </summary>
public static class Neighbours
{
    /// <summary>How far a tile's ground can extend beyond its cell, in metres.</summary>
    private const float Overhang = 150;

    /// <summary>The tiles around a tile, on its plane, without trees and without what is farther away.</summary>
    public static IReadOnlyList<MapTile> Of(MapTile tile, IMapSource source)
    {
        var cells = new List<S2CellId>();
        tile.Cell.GetAllNeighbors(MapTile.Level, cells);
        return cells.ConvertAll(cell => Near(tile.Cell, source.Load(cell)).On(tile.Plane));
    }

    private static MapTile Near(S2CellId cell, MapTile other)
    {
        var anchor = new Vector2((float)other.Anchor.East, (float)other.Anchor.North);
        var corners = Array.ConvertAll(other.Plane.Project(cell.Corners()), corner => corner - anchor);
        var low = corners.Aggregate(Vector2.Min) - new Vector2(Overhang);
        var high = corners.Aggregate(Vector2.Max) + new Vector2(Overhang);
        return other with
        {
            Roads = [.. other.Roads.Where(road => IsNear(road.Line))],
            WaterLines = [.. other.WaterLines.Where(river => IsNear(river.Line))],
            Houses = [.. other.Houses.Where(house => IsNear(house.Ground.Outline))],
            Areas = [.. other.Areas.Where(area => Array.Exists(area.Parts, part => IsNear(part.Outline)))],
            Trees = [],
        };

        bool IsNear(Vector2[] points)
        {
            var least = points[0];
            var most = points[0];
            foreach (var point in points)
            {
                least = Vector2.Min(least, point);
                most = Vector2.Max(most, point);
            }

            return least.X < high.X && least.Y < high.Y && most.X > low.X && most.Y > low.Y;
        }
    }
}
