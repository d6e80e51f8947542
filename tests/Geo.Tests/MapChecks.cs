/*
 * Loads the tiles around a place and moves their roads, houses, waters and plants to one plane, so
 * that things from neighbouring tiles can be compared. The constructor does all of this once.
 * MisplacedTrees and MisplacedHouses then search the finished lists and yield a text per conflict,
 * so a good map gives an empty sequence. Both rest on the plane geometry in Distance and Inside,
 * which the mesh tests use too.
 */
namespace MorvaneWorld.Tests.Geo;

/// <summary>Checks an area of a map with all of its tiles on one plane.</summary>
internal sealed class MapChecks
{
    private readonly TangentPlane plane;

    public MapChecks(IMapSource source, S2LatLng place, double radius)
    {
        plane = new TangentPlane(place);
        // Must come first, because all other lists are made from these tiles and need their
        // anchors on the common plane.
        Tiles = [.. S2CellId.Around(place, MapTile.Level, radius).Select(c => source.Load(c).On(plane))];
        Roads = [.. Tiles.SelectMany(t => t.Roads.Select(r => r with { Line = Place(t, r.Line) }))];
        // Only the outline is kept, so a courtyard counts as part of the house.
        Houses = [.. Tiles.SelectMany(t => t.Houses.Select(h => h with { Ground = new(Place(t, h.Ground.Outline)) }))];
        WaterLines = [.. Tiles.SelectMany(t => t.WaterLines.Select(w => w with { Line = Place(t, w.Line) }))];
        var plants = Tiles.SelectMany(t => PlantsOf(t, source).Select(plant => (plant.IsReed, At: Place(t, [plant.At])[0]))).ToList();
        Trees = [.. plants.Where(plant => !plant.IsReed).Select(plant => plant.At)];
        Reeds = [.. plants.Where(plant => plant.IsReed).Select(plant => plant.At)];
        Ponds = [.. Tiles.SelectMany(t => t.Areas.Where(a => a.Kind == AreaKind.Water).SelectMany(a => a.Parts).Select(p => Place(t, p.Outline)))];
    }

    public List<MapTile> Tiles { get; }

    public List<Road> Roads { get; }

    public List<House> Houses { get; }

    public List<WaterLine> WaterLines { get; }

    public List<Vector2[]> Ponds { get; }

    /// <summary>
    /// Also holds the places of the countryside's fixtures other than reeds, since PlantsOf marks
    /// these as no reeds.
    /// </summary>
    public List<Vector2> Trees { get; }

    public List<Vector2> Reeds { get; }

    private static IEnumerable<(bool IsReed, Vector2 At)> PlantsOf(MapTile tile, IMapSource source)
    {
        var country = new Countryside(tile, Neighbours.Of(tile, source));
        return country.Trees.Select(tree => (false, tree.At))
            .Concat(country.Fixtures.Select(fixture => (fixture.Kind == FixtureKind.Reeds, fixture.At)));
    }

    /// <summary>Trees inside houses, streets or water, and reeds inside houses or streets, as a text for the failure message.</summary>
    public IEnumerable<string> MisplacedTrees()
    {
        foreach (var (tree, isReed) in Trees.Select(tree => (tree, false)).Concat(Reeds.Select(reed => (reed, true))))
        {
            // The distance to the first corner is a cheap filter: 10,000 is the square of 100
            // metres. Only nearer houses get the exact test.
            if (Houses.Any(h => Vector2.DistanceSquared(h.Ground.Outline[0], tree) < 10_000 && Inside(h.Ground.Outline, tree)))
                yield return $"in a house at {tree}";
            // A ring of one point makes Distance measure from the line to that point. The line is
            // the middle of the road, so half the width is its edge.
            if (Roads.Find(r => Distance(r.Line, [tree]) < r.Width / 2) is { } road)
                yield return $"on a {road.Usage} at {tree}";
            // Reeds may stand in water, so the last check is for the others.
            if (isReed)
                continue;
            if (WaterLines.Any(w => Distance(w.Line, [tree]) < w.Width / 2) || Ponds.Any(p => Inside(p, tree)))
                yield return $"in water at {tree}";
        }
    }

    /// <summary>Houses on a road or in water, as a text for the failure message.</summary>
    public IEnumerable<string> MisplacedHouses()
    {
        var lines = Roads.Select(r => (Name: $"{r.Usage}", r.Line, r.Width)).Concat(WaterLines.Select(w => (Name: "river", w.Line, w.Width)));
        foreach (var (name, line, width) in lines)
        {
            // Houses whose first corner is more than 70 metres outside the line's bounds are
            // skipped, which avoids measuring every house against every line.
            var (low, high) = Bounds(line);
            foreach (var house in Houses)
            {
                var ring = house.Ground.Outline;
                if (ring[0].X < low.X - 70 || ring[0].Y < low.Y - 70 || ring[0].X > high.X + 70 || ring[0].Y > high.Y + 70)
                    continue;
                if (Distance(line, ring) < width / 2)
                    yield return $"{house.Id} stands on a {name} at {ring[0]}";
            }
        }

        foreach (var pond in Ponds)
            foreach (var house in Houses)
                if (house.Ground.Outline.Any(p => Inside(pond, p)))
                    yield return $"{house.Id} stands in water";
    }

    /// <summary>
    /// Smallest distance between an open line and a closed ring, 0 where they cross. A ring that
    /// surrounds the whole line still gives the distance to its edge. A line with fewer than two
    /// points has no segments and gives float.MaxValue, so it is near nothing.
    /// </summary>
    public static float Distance(Vector2[] line, Vector2[] ring)
    {
        var nearest = float.MaxValue;
        for (var i = 1; i < line.Length; i++)
            for (var k = 0; k < ring.Length; k++)
                nearest = MathF.Min(nearest, Between(line[i - 1], line[i], ring[k], ring[(k + 1) % ring.Length]));
        return nearest;
    }

    /// <summary>
    /// Finds the nearest point of the segment by projection, limited to its ends. For the point
    /// (3,4) and the segment from (0,0) to (10,0), t is 0.3 and the distance 4. Equal ends would
    /// divide by zero, so t is then 0.
    /// </summary>
    public static float ToPoint(Vector2 point, Vector2 a, Vector2 b)
    {
        var along = b - a;
        var t = along == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - a, along) / along.LengthSquared(), 0, 1);
        return Vector2.Distance(point, a + along * t);
    }

    /// <summary>
    /// Counts the edges that a ray to the right crosses; an odd number means inside, whichever way
    /// the ring runs. In a rectangle from (0,0) to (12,8), the point (5,4) meets only the edge at x
    /// = 12.
    /// </summary>
    public static bool Inside(Vector2[] ring, Vector2 p)
    {
        var crossings = 0;
        for (var i = 0; i < ring.Length; i++)
        {
            var a = ring[i];
            var b = ring[(i + 1) % ring.Length];
            // An edge counts only if its ends are on different sides of the ray's height. A corner
            // exactly at that height therefore belongs to one side, and the division never has a
            // zero divisor.
            if (a.Y <= p.Y != b.Y <= p.Y && a.X + (p.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X) > p.X)
                crossings++;
        }

        return crossings % 2 == 1;
    }

    private static float Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        // Segments cross if the ends of each lie on opposite sides of the other. If they only
        // touch or lie on one line, a product is 0, and the distances of the four ends below give
        // the result.
        if (Side(a, b, c) * Side(a, b, d) < 0 && Side(c, d, a) * Side(c, d, b) < 0)
            return 0;
        return MathF.Min(MathF.Min(ToPoint(a, c, d), ToPoint(b, c, d)), MathF.Min(ToPoint(c, a, b), ToPoint(d, a, b)));

        static float Side(Vector2 a, Vector2 b, Vector2 p) => MathF.Sign((b.X - a.X) * (p.Y - a.Y) - (b.Y - a.Y) * (p.X - a.X));
    }

    /// <summary>
    /// An empty line has no bounds and makes Aggregate throw.
    /// </summary>
    private static (Vector2 Low, Vector2 High) Bounds(Vector2[] line) => (line.Aggregate(Vector2.Min), line.Aggregate(Vector2.Max));

    /// <summary>
    /// Points of a tile are relative to its anchor, so adding the anchor, in metres east and north,
    /// gives the place on the common plane.
    /// </summary>
    private static Vector2[] Place(MapTile tile, Vector2[] points) =>
        Array.ConvertAll(points, p => new Vector2((float)tile.Anchor.East, (float)tile.Anchor.North) + p);
}
