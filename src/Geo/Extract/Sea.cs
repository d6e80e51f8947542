using System.Collections.Concurrent;

namespace MorvaneWorld.Geo;

/// <summary>
/// Determines the sea in each cell. Cells with a coastline are partly sea. Others within some kilometres of the coast are completely sea if
/// the nearest coastline has them on its right.
/// </summary>
internal sealed class Sea
{
    /// <summary>Level of the cells by which coastlines are stored. They are wider than <see cref="Reach"/>.</summary>
    public const int RegionLevel = 10;

    private const float Reach = 3500;

    // Tiles overlap by this distance in metres, so that there are no gaps in the picture.
    private const float Overlap = 0.2f;

    private readonly List<S2LatLng[]> all;
    private readonly Dictionary<S2CellId, List<S2LatLng[]>> coastsByCell = [];
    private readonly ConcurrentDictionary<S2CellId, bool> openCells = new();

    /// <param name="coasts">All coastlines within <see cref="Reach"/> of the cells that will be asked for.</param>
    public Sea(IEnumerable<S2LatLng[]> coasts)
    {
        all = RingJoiner.Chain(coasts, mayTurn: false);
        foreach (var coast in all)
            foreach (var cell in ExtractFeatures.AlongCells(coast, MapTile.Level))
            {
                if (!coastsByCell.TryGetValue(cell, out var list))
                    coastsByCell[cell] = list = [];
                list.Add(coast);
            }
    }

    /// <summary>The parts of a cell that are sea, on the given plane.</summary>
    public List<Polygon> On(S2CellId cell, TangentPlane plane)
    {
        if (all.Count == 0)
            return [];
        var frame = PlaneGeometry.Offset(plane.Project(cell.Corners()), -Overlap, closed: true);
        if (!coastsByCell.TryGetValue(cell, out var coasts))
            return openCells.GetOrAdd(cell, IsOpen) ? [new(frame)] : [];
        var cutter = new CoastCutter(frame);
        foreach (var coast in coasts)
            cutter.Add(plane.Project(coast));
        return cutter.Sea();
    }

    private bool IsOpen(S2CellId cell)
    {
        var plane = new TangentPlane(cell.Centre);
        var nearest = Reach;
        var clearest = 0f;
        var isRight = false;
        foreach (var coast in all)
        {
            var line = plane.Project(coast);
            for (var i = 1; i < line.Length; i++)
            {
                var distance = PlaneGeometry.NearestOnSegment(Vector2.Zero, line[i - 1], line[i]).Length();
                if (distance > nearest + 0.01f)
                    continue;

                // If two segments share the nearest point, use the one that has the cell more clearly on one side.
                var side = PlaneGeometry.Cross(Vector2.Normalize(line[i] - line[i - 1]), -line[i - 1]);
                if (distance < nearest - 0.01f || MathF.Abs(side) > clearest)
                {
                    nearest = distance;
                    clearest = MathF.Abs(side);
                    isRight = side < 0;
                }
            }
        }

        return isRight;
    }
}
