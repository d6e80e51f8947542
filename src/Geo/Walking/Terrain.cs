namespace MorvaneWorld.Geo;

/// <summary>
/// The ground around a place in a spatial grid, for fast queries. Coordinates are metres east and north of <see cref="Middle"/>. Immutable,
/// so it is thread-safe.
/// </summary>
public sealed class Terrain
{
    private const float SquareSize = 24;

    /// <summary>Minimum width in metres, so that one can walk along narrow paths.</summary>
    private const float MinStreetWidth = 3;

    private const float MaxBrookWidth = 3.5f;

    private readonly Dictionary<(int X, int Y), Square> squares = [];
    private readonly float reach;

    private Terrain((double East, double North) middle, float reach)
    {
        Middle = middle;
        this.reach = reach;
    }

    /// <summary>The centre, on the plane that the terrain was built for.</summary>
    public (double East, double North) Middle { get; }

    /// <summary>Loads tiles, so do not call it on the main thread.</summary>
    public static Terrain Around(IMapSource map, TangentPlane plane, S2LatLng place, float radius)
    {
        // Streets of a tile may extend this far beyond its border.
        const float overhang = 150;
        var terrain = new Terrain(plane.FromLatLng(place), radius);
        foreach (var cell in S2CellId.Around(place, MapTile.Level, radius + overhang))
            terrain.Add(map.Load(cell).On(plane));
        return terrain;
    }

    /// <summary>The ground of one tile, in the tile's coordinates, and what its neighbours on the same plane have there.</summary>
    public static Terrain Of(MapTile tile, params IReadOnlyList<MapTile> neighbours)
    {
        const float widestTile = 1000;
        var terrain = new Terrain(tile.Anchor, widestTile);
        foreach (var other in neighbours)
            terrain.Add(other);
        terrain.Add(tile);
        return terrain;
    }

    /// <summary>Converts a point on the plane to the coordinates of this terrain.</summary>
    public Vector2 Within((double East, double North) point) => new((float)(point.East - Middle.East), (float)(point.North - Middle.North));

    public (double East, double North) OnPlane(Vector2 point) => (Middle.East + point.X, Middle.North + point.Y);

    /// <summary>Whether the map was read there. Beyond that, everything counts as open ground.</summary>
    public bool IsKnownAt(Vector2 point) => point.LengthSquared() <= reach * reach;

    public static bool IsWalked(Road road) => road.Usage is not (RoadUsage.Rail or RoadUsage.Ferry or RoadUsage.ControlledAccessHighway);

    public GroundType At(Vector2 point)
    {
        if (!squares.TryGetValue(SquareOf(point), out var square))
            return GroundType.Open;
        foreach (var street in square.Streets)
        {
            if (street.Covers(point))
                return GroundType.Street;
        }

        foreach (var river in square.Rivers)
        {
            if (river.Covers(point))
                return GroundType.Blocked;
        }

        foreach (var (shape, _) in square.Obstacles)
        {
            if (PlaneGeometry.Contains(shape, point))
                return GroundType.Blocked;
        }

        return GroundType.Open;
    }

    /// <summary>Whether there is water, also under a bridge.</summary>
    public bool IsWaterAt(Vector2 point) =>
        squares.TryGetValue(SquareOf(point), out var square)
        && (square.Rivers.Exists(river => river.Covers(point))
            || square.Obstacles.Exists(obstacle => obstacle.IsWater && PlaneGeometry.Contains(obstacle.Shape, point)));

    /// <summary>
    /// The end point of a step. At a wall or a bank it slides along it. A step that starts inside a wall leads out of it, or anywhere if it is far
    /// to the outside.
    /// </summary>
    public Vector2 Step(Vector2 from, Vector2 step)
    {
        if (At(from + step) != GroundType.Blocked)
            return from + step;
        if (At(from) == GroundType.Blocked)
        {
            return NearestFree(from) is { } free
                ? Vector2.Lerp(from, free, MathF.Min(1, step.Length() / Vector2.Distance(from, free)))
                : from + step;
        }

        const int turns = 8;
        for (var turn = 1; turn < turns; turn++)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 2 / turns);
            var ahead = from + step * (cos * cos);
            var aside = PlaneGeometry.Left(step) * (sin * cos);
            if (At(ahead + aside) != GroundType.Blocked)
                return ahead + aside;
            if (At(ahead - aside) != GroundType.Blocked)
                return ahead - aside;
        }

        return from;
    }

    /// <summary>
    /// The nearest point outside of the wall or the water at a point, or null if it is far. Ways pass the corners of houses so closely that somebody
    /// who stops there can be some centimetres inside.
    /// </summary>
    public Vector2? NearestFree(Vector2 blocked)
    {
        const float spacing = 0.25f, farthest = 2;
        const int directions = 16;
        for (var away = spacing; away <= farthest; away += spacing)
        {
            for (var i = 0; i < directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / directions);
                var point = blocked + new Vector2(cos, sin) * away;
                if (At(point) != GroundType.Blocked)
                    return point;
            }
        }

        return null;
    }

    /// <summary>The nearest point on the centre line of a street, or null if there is none within the distance.</summary>
    public Vector2? NearestStreet(Vector2 point, float within)
    {
        Vector2? nearest = null;
        foreach (var key in SquaresBetween(point - new Vector2(within), point + new Vector2(within)))
        {
            foreach (var street in squares.GetValueOrDefault(key)?.Streets ?? [])
            {
                var onStreet = PlaneGeometry.NearestOnSegment(point, street.From, street.To);
                if (Vector2.Distance(point, onStreet) is var distance && distance < within)
                {
                    nearest = onStreet;
                    within = distance;
                }
            }
        }

        return nearest;
    }

    private static (int X, int Y) SquareOf(Vector2 point) => ((int)MathF.Floor(point.X / SquareSize), (int)MathF.Floor(point.Y / SquareSize));

    private void Add(MapTile tile)
    {
        var anchor = new Vector2((float)(tile.Anchor.East - Middle.East), (float)(tile.Anchor.North - Middle.North));
        foreach (var road in tile.Roads.Where(IsWalked))
            AddLine(road.Line, MathF.Max(road.Width, MinStreetWidth), square => square.Streets);
        foreach (var river in tile.WaterLines.Where(river => river.Width > MaxBrookWidth))
            AddLine(river.Line, river.Width, square => square.Rivers);
        var houses = tile.Houses.Select(house => (house.Ground, IsWater: false));
        var lakes = tile.Areas.Where(area => area.Kind == AreaKind.Water).SelectMany(area => area.Parts).Select(part => (Ground: part, IsWater: true));
        foreach (var (shape, isWater) in houses.Concat(lakes).Where(obstacle => obstacle.Ground.Outline.Length > 2))
        {
            var obstacle = new Polygon(Move(shape.Outline), Array.ConvertAll(shape.Holes, Move));
            var (low, high) = obstacle.Box();
            foreach (var key in SquaresBetween(low, high))
                SquareAt(key).Obstacles.Add((obstacle, isWater));
        }

        Vector2[] Move(Vector2[] points) => Array.ConvertAll(points, point => point + anchor);

        void AddLine(Vector2[] line, float width, Func<Square, List<Band>> listOf)
        {
            for (var i = 1; i < line.Length; i++)
            {
                var band = new Band(line[i - 1] + anchor, line[i] + anchor, width / 2);
                var margin = new Vector2(band.HalfWidth);
                foreach (var key in SquaresBetween(Vector2.Min(band.From, band.To) - margin, Vector2.Max(band.From, band.To) + margin))
                    listOf(SquareAt(key)).Add(band);
            }
        }
    }

    private Square SquareAt((int X, int Y) key) => squares.TryGetValue(key, out var square) ? square : squares[key] = new();

    private IEnumerable<(int X, int Y)> SquaresBetween(Vector2 low, Vector2 high)
    {
        var first = SquareOf(Vector2.Max(low, new(-reach)));
        var last = SquareOf(Vector2.Min(high, new(reach)));
        for (var x = first.X; x <= last.X; x++)
        {
            for (var y = first.Y; y <= last.Y; y++)
                yield return (x, y);
        }
    }

    private readonly record struct Band(Vector2 From, Vector2 To, float HalfWidth)
    {
        public bool Covers(Vector2 point) => Vector2.DistanceSquared(point, PlaneGeometry.NearestOnSegment(point, From, To)) <= HalfWidth * HalfWidth;
    }

    private sealed class Square
    {
        public List<Band> Streets { get; } = [];

        public List<Band> Rivers { get; } = [];

        public List<(Polygon Shape, bool IsWater)> Obstacles { get; } = [];
    }
}
