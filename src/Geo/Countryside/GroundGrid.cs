namespace MorvaneWorld.Geo;

/// <summary>
/// A tile's ground in squares of two metres: which area is there, and how far streets, houses and water are away. It includes what
/// neighbouring tiles have there, because large houses reach over the border. Coordinates are those of the tile.
/// </summary>
internal sealed class GroundGrid
{
    /// <summary>Greatest distance to an obstacle that is measured, in metres.</summary>
    public const float MaxRoom = 5;

    private const float Size = 2;

    /// <summary>Half the diagonal of a square. Distances are measured from its centre, so points in it may be this much nearer.</summary>
    private const float Error = 1.42f;
    private const float UnitsPerMetre = 16;

    /// <summary>Plants stay this much farther from houses than from streets, in metres, so that crowns do not grow through walls.</summary>
    private const float HouseMargin = 1.8f;

    /// <summary>Greatest distance from the tile's anchor in metres.</summary>
    private const float MaxDistance = 900;

    private readonly Vector2 low;
    private readonly int columns;
    private readonly int rows;
    private readonly ushort[] areaAt;
    private readonly byte[] roomAt;
    private readonly byte[] shoreAt;
    private readonly List<MapArea> areas = [];
    private int neighboursAreas;
    private readonly Vector2[] border;

    public GroundGrid(MapTile tile, IReadOnlyList<MapTile> neighbours)
    {
        border = Array.ConvertAll(tile.Cell.CornerDirections(), corner =>
        {
            var (east, north) = tile.Plane.FromDirection(corner);
            return new Vector2((float)(east - tile.Anchor.East), (float)(north - tile.Anchor.North));
        });
        var points = tile.Areas.SelectMany(area => area.Parts).SelectMany(part => part.Outline).Concat(border).ToList();
        low = Vector2.Max(points.Aggregate(Vector2.Min), new(-MaxDistance));
        var size = Vector2.Min(points.Aggregate(Vector2.Max), new(MaxDistance)) - low;
        columns = Math.Max((int)(size.X / Size) + 1, 1);
        rows = Math.Max((int)(size.Y / Size) + 1, 1);
        areaAt = new ushort[columns * rows];
        roomAt = new byte[columns * rows];
        shoreAt = new byte[columns * rows];
        Array.Fill(roomAt, byte.MaxValue);
        Array.Fill(shoreAt, byte.MaxValue);

        foreach (var other in neighbours)
            Add(other, OffsetOf(other, tile));
        neighboursAreas = areas.Count;
        Add(tile, Vector2.Zero);
    }

    public (Vector2 Low, Vector2 High) Box => (low, low + new Vector2(columns, rows) * Size);

    /// <summary>Whether the point is in the tile's cell.</summary>
    public bool IsInCell(Vector2 point) => Clipping.IsInside(point, border);

    /// <summary>The tile's area at a point. Null on ground without an area, and on areas of neighbouring tiles.</summary>
    public MapArea? AreaAt(Vector2 point) => NumberAt(point) is var number && number > neighboursAreas ? areas[number - 1] : null;

    /// <summary>The id of the area at a point, also of one that a neighbouring tile continues. Null on ground without an area.</summary>
    public ulong? AreaIdAt(Vector2 point) => NumberAt(point) is > 0 and var number ? areas[number - 1].Id : null;

    /// <summary>Least distance to streets, houses and water, up to <see cref="MaxRoom"/>. 0 outside the grid.</summary>
    public float RoomAt(Vector2 point) => MathF.Min(DryRoomAt(point), IndexOf(point) is { } index ? RoomOf(shoreAt[index]) : 0);

    /// <summary>Least distance to streets and houses, up to <see cref="MaxRoom"/>. 0 outside the grid.</summary>
    public float DryRoomAt(Vector2 point) => IndexOf(point) is { } index ? RoomOf(roomAt[index]) : 0;

    /// <summary>Keeps later plants away from a point.</summary>
    public void Occupy(Vector2 point) => Mark(roomAt, point, point, 0);

    private static float RoomOf(byte units) => units == byte.MaxValue ? MaxRoom : MathF.Max(units / UnitsPerMetre - Error, 0);

    private static Vector2 OffsetOf(MapTile other, MapTile tile) =>
        new((float)(other.Anchor.East - tile.Anchor.East), (float)(other.Anchor.North - tile.Anchor.North));

    private int NumberAt(Vector2 point) => IndexOf(point) is { } index ? areaAt[index] : 0;

    private int? IndexOf(Vector2 point)
    {
        var square = (point - low) / Size;
        return square.X >= 0 && square.Y >= 0 && square.X < columns && square.Y < rows ? (int)square.Y * columns + (int)square.X : null;
    }

    private void Add(MapTile tile, Vector2 offset)
    {
        // In the order in which the ground is drawn, so that plants match what is visible.
        foreach (var area in tile.Areas.OrderBy(area => area.Kind.DrawOrder()))
        {
            if (areas.Count == ushort.MaxValue)
                break;
            areas.Add(area);
            var number = (ushort)areas.Count;
            foreach (var part in area.Parts.Select(part => part.Moved(offset)))
            {
                Fill(part, index => areaAt[index] = number);
                if (area.Kind != AreaKind.Water)
                    continue;
                Fill(part, index => shoreAt[index] = 0);
                MarkOutline(shoreAt, part, 0);
            }
        }

        foreach (var road in tile.Roads.Where(road => road.Width > 0))
            MarkLine(roomAt, road.Line, offset, road.Width / 2);
        foreach (var river in tile.WaterLines)
            MarkLine(shoreAt, river.Line, offset, river.Width / 2);
        foreach (var ground in tile.Houses.Select(house => house.Ground.Moved(offset)))
        {
            Fill(ground, index => roomAt[index] = 0);
            MarkOutline(roomAt, ground, HouseMargin);
        }
    }

    /// <summary>Includes the holes: courtyards have walls, and islands have shores.</summary>
    private void MarkOutline(byte[] distances, Polygon polygon, float margin)
    {
        foreach (var ring in polygon.Holes.Prepend(polygon.Outline))
        {
            for (var i = 0; i < ring.Length; i++)
                Mark(distances, ring[i], ring[(i + 1) % ring.Length], margin);
        }
    }

    private void MarkLine(byte[] distances, Vector2[] line, Vector2 offset, float halfWidth)
    {
        for (var i = 1; i < line.Length; i++)
            Mark(distances, line[i - 1] + offset, line[i] + offset, halfWidth);
    }

    /// <summary>Lowers the distances around an obstacle, which is a thick line.</summary>
    private void Mark(byte[] distances, Vector2 from, Vector2 to, float halfWidth)
    {
        var margin = new Vector2(halfWidth + MaxRoom + Error);
        var first = (Vector2.Min(from, to) - margin - low) / Size;
        var last = (Vector2.Max(from, to) + margin - low) / Size;
        for (var row = Math.Max((int)first.Y, 0); row <= Math.Min((int)last.Y, rows - 1); row++)
        {
            for (var column = Math.Max((int)first.X, 0); column <= Math.Min((int)last.X, columns - 1); column++)
            {
                var centre = low + new Vector2(column + 0.5f, row + 0.5f) * Size;
                var distance = Vector2.Distance(centre, PlaneGeometry.NearestOnSegment(centre, from, to)) - halfWidth;
                ref var least = ref distances[row * columns + column];
                least = (byte)Math.Clamp(distance * UnitsPerMetre, 0, least);
            }
        }
    }

    /// <summary>Visits all squares whose centre is in the polygon.</summary>
    private void Fill(Polygon polygon, Action<int> visit)
    {
        var crossings = new Dictionary<int, List<float>>();
        AddCrossings(polygon.Outline);
        foreach (var hole in polygon.Holes)
            AddCrossings(hole);
        foreach (var (row, places) in crossings)
        {
            places.Sort();
            for (var i = 0; i + 1 < places.Count; i += 2)
            {
                var last = Math.Min((int)MathF.Ceiling(places[i + 1] - 0.5f), columns);
                for (var column = Math.Max((int)MathF.Ceiling(places[i] - 0.5f), 0); column < last; column++)
                    visit(row * columns + column);
            }
        }

        void AddCrossings(Vector2[] ring)
        {
            for (var i = 0; i < ring.Length; i++)
            {
                var a = (ring[i] - low) / Size;
                var b = (ring[(i + 1) % ring.Length] - low) / Size;
                if (a.Y > b.Y)
                    (a, b) = (b, a);
                var last = Math.Min((int)MathF.Ceiling(b.Y - 0.5f), rows);
                for (var row = Math.Max((int)MathF.Ceiling(a.Y - 0.5f), 0); row < last; row++)
                {
                    if (!crossings.TryGetValue(row, out var places))
                        crossings[row] = places = [];
                    places.Add(a.X + (row + 0.5f - a.Y) / (b.Y - a.Y) * (b.X - a.X));
                }
            }
        }
    }
}
