namespace MorvaneWorld.Geo;

/// <summary>
/// The map features of one cell. Coordinates are metres to the east (X) and north (Y) of <see cref="Anchor"/>, a point on
/// <see cref="Plane"/>, so that they stay small and precise.
/// </summary>
public sealed record MapTile(S2CellId Cell, TangentPlane Plane, (double East, double North) Anchor)
{
    /// <summary>Level of the cells by which maps are loaded, about 500 metres wide.</summary>
    public const int Level = 14;

    public IReadOnlyList<Road> Roads { get; init; } = [];

    public IReadOnlyList<MapArea> Areas { get; init; } = [];

    public IReadOnlyList<WaterLine> WaterLines { get; init; } = [];

    /// <summary>The lines of planted hedges.</summary>
    public IReadOnlyList<Vector2[]> Hedges { get; init; } = [];

    public IReadOnlyList<House> Houses { get; init; } = [];

    public IReadOnlyList<Tree> Trees { get; init; } = [];

    /// <summary>An empty tile with its own plane around the centre of its cell.</summary>
    public static MapTile Empty(S2CellId cell) => new(cell, new TangentPlane(cell.Centre), (0, 0));

    public S2LatLng ToLatLng(Vector2 point) => Plane.ToLatLng(Anchor.East + point.X, Anchor.North + point.Y);

    /// <summary>Converts the tile to another plane, usually that of the game world.</summary>
    public MapTile On(TangentPlane plane)
    {
        if (plane == Plane)
            return this;
        var anchor = plane.FromDirection(Plane.ToDirection(Anchor.East, Anchor.North));
        return new(Cell, plane, anchor)
        {
            Roads = [.. Roads.Select(r => r with { Line = Move(r.Line) })],
            Areas = [.. Areas.Select(a => a with { Parts = [.. a.Parts.Select(MovePolygon)], Rows = MoveRows(a.Rows) })],
            WaterLines = [.. WaterLines.Select(w => w with { Line = Move(w.Line) })],
            Hedges = [.. Hedges.Select(Move)],
            Houses = [.. Houses.Select(h => h with { Ground = MovePolygon(h.Ground) })],
            Trees = [.. Trees.Select(t => t with { At = MovePoint(t.At) })],
        };

        Rows MoveRows(Rows rows) => new(MovePoint(rows.From), MovePoint(rows.To));

        Polygon MovePolygon(Polygon p) => new(Move(p.Outline), [.. p.Holes.Select(Move)]);

        Vector2[] Move(Vector2[] points) => Array.ConvertAll(points, MovePoint);

        Vector2 MovePoint(Vector2 p)
        {
            var (east, north) = plane.FromDirection(Plane.ToDirection(Anchor.East + p.X, Anchor.North + p.Y));
            return new Vector2((float)(east - anchor.East), (float)(north - anchor.North));
        }
    }
}
