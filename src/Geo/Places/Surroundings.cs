/*
 * Turns a map tile into lists of streets, houses, areas and rivers, and answers from them whether
 * a spot is blocked, how much room it has and which biomes are near. Of fills the lists, and the
 * queries only read them. Spots must be on the same plane as the tile that was passed to Of. One
 * object knows a single tile, so a check near a border has to ask the objects of the neighbouring
 * tiles too.
 */
namespace MorvaneWorld.Geo;

/// <summary>The map around a cell, for checking positions. All points are on the plane of that cell.</summary>
internal sealed class Surroundings
{
    private const float NearWater = 45;
    private const float NearHouse = 30;
    private const float NearGreen = 15;

    /// <summary>
    /// The box from Low to High lets a distant spot be rejected by comparisons alone, before the
    /// slower walk along the edges.
    /// </summary>
    private readonly record struct Shape(Polygon Ground, Vector2 Low, Vector2 High)
    {
        /// <summary>
        /// A distance of 0 accepts only spots on the ground itself. A larger one also accepts spots
        /// in a hole: the centre of a courtyard 10 m wide is 5 m from the walls, so it is within 6
        /// m of the house.
        /// </summary>
        public bool IsWithin(Vector2 spot, float distance) =>
            spot.X > Low.X - distance && spot.Y > Low.Y - distance && spot.X < High.X + distance && spot.Y < High.Y + distance
            && (PlaneGeometry.Contains(Ground, spot) || distance > 0 && DistanceToEdge(spot) < distance);

        private float DistanceToEdge(Vector2 spot)
        {
            var nearest = PlaneGeometry.DistanceToLine(spot, Ground.Outline, closed: true);
            foreach (var hole in Ground.Holes)
                nearest = Math.Min(nearest, PlaneGeometry.DistanceToLine(spot, hole, closed: true));
            return nearest;
        }
    }

    private readonly List<Shape> houses = [];
    private readonly List<(Shape Shape, AreaKind Kind)> areas = [];
    private readonly List<(Vector2[] Line, float Width)> rivers = [];

    public List<Vector2[]> Streets { get; } = [];

    public static Surroundings Of(MapTile tile)
    {
        // The points of a tile are relative to its anchor. Adding it lets tiles on the same plane
        // be compared directly.
        var anchor = new Vector2((float)tile.Anchor.East, (float)tile.Anchor.North);
        var result = new Surroundings();
        foreach (var road in tile.Roads)
            if (IsWalked(road))
                result.Streets.Add(Move(road.Line));
        foreach (var house in tile.Houses)
            result.houses.Add(MoveShape(house.Ground));
        foreach (var area in tile.Areas)
            foreach (var part in area.Parts)
                result.areas.Add((MoveShape(part), area.Kind));
        foreach (var river in tile.WaterLines)
            result.rivers.Add((Move(river.Line), river.Width));
        return result;

        Vector2[] Move(Vector2[] points) => Array.ConvertAll(points, p => p + anchor);

        Shape MoveShape(Polygon polygon)
        {
            var ground = new Polygon(Move(polygon.Outline), Array.ConvertAll(polygon.Holes, Move));
            var (low, high) = ground.Box();
            return new(ground, low, high);
        }
    }

    /// <param name="spot">The position to check.</param>
    /// <param name="clearance">Minimum distance to a house in metres.</param>
    public bool IsBlocked(Vector2 spot, float clearance = 1) =>
        houses.Exists(h => h.IsWithin(spot, clearance))
        || areas.Exists(a => a.Kind == AreaKind.Water && a.Shape.IsWithin(spot, 0))
        || rivers.Exists(r => PlaneGeometry.DistanceToLine(spot, r.Line) < r.Width / 2);

    /// <summary>Distance to the nearest house, limited to a maximum.</summary>
    public float RoomAt(Vector2 spot, float most)
    {
        // The limit shrinks with each closer house, so a later house is measured only if it can
        // lower the result: after one at 5 m, another at 8 m is skipped.
        var room = most;
        foreach (var house in houses)
            if (house.IsWithin(spot, room))
                room = Math.Min(room, PlaneGeometry.DistanceToLine(spot, house.Ground.Outline, closed: true));
        return room;
    }

    public void AddBiomes(Vector2 spot, ISet<Biome> biomes)
    {
        // The set may already hold biomes from other tiles, and those need no distance check.
        foreach (var (shape, kind) in areas)
            if (BiomeOf(kind) is { } biome && !biomes.Contains(biome) && shape.IsWithin(spot, kind == AreaKind.Water ? NearWater : NearGreen))
                biomes.Add(biome);
        // The distance is to the middle of the river, so half its width is added: a river 10 m
        // wide counts up to 50 m from its line.
        if (!biomes.Contains(Biome.Water) && rivers.Exists(r => PlaneGeometry.DistanceToLine(spot, r.Line) < r.Width / 2 + NearWater))
            biomes.Add(Biome.Water);
        if (!biomes.Contains(Biome.Urban) && houses.Exists(h => h.IsWithin(spot, NearHouse)))
            biomes.Add(Biome.Urban);
    }

    private static bool IsWalked(Road road) => !road.IsBridge && road.Usage
        is not (RoadUsage.Rail or RoadUsage.Ferry or RoadUsage.Highway or RoadUsage.ControlledAccessHighway);

    private static Biome? BiomeOf(AreaKind kind) => kind switch
    {
        AreaKind.Water => Biome.Water,
        AreaKind.Wood => Biome.Forest,
        AreaKind.Park or AreaKind.Meadow or AreaKind.Field or AreaKind.Scrub or AreaKind.Orchard or AreaKind.Wetland => Biome.Grass,
        AreaKind.Square => Biome.Urban,
        _ => null,
    };
}
