namespace MorvaneWorld.Geo;

/// <summary>
/// The places of a cell for monsters, herbs and quests: 36 to 46, distributed along its streets, never in a house or in water, and with
/// room for a monster's model where the streets allow it. They depend only on the map, so they are always the same. Thread-safe.
/// </summary>
public sealed class StreetPlaces(IMapSource map)
{
    public const int MinPlaces = 36;
    public const int MaxPlaces = 46;

    private const float Step = 9;
    private const float MaxSpacing = 110;
    private const float MinSpacing = 8;

    /// <summary>Distance to a house in metres at which a monster's model does not intersect its walls or roof.</summary>
    private const float ModelClearance = 6;

    /// <summary>Places in narrow streets are only used if there would be less than this distance between the others.</summary>
    private const float MinSpacingWithClearance = 24;

    private readonly record struct Candidate(S2LatLng Position, Vector2 At, ulong Order);

    /// <summary>Fewer only if the cell has hardly any streets, such as one at sea.</summary>
    public IReadOnlyList<StreetPlace> In(S2CellId cell)
    {
        var (_, places, tiles) = Survey(cell);
        return [.. places.Select(spot => ToPlace(spot, tiles))];
    }

    /// <summary>
    /// Places where the game can start: nothing else is there, but two places are in reach. They are in the middle of the cell, away from
    /// the places of its neighbours. If there are too few streets for that, any free point is used.
    /// </summary>
    public IReadOnlyList<StreetPlace> StartsIn(S2CellId cell)
    {
        const float clearance = 24, firstPlaceClearance = 60, reach = 65, middle = 170;
        var (candidates, places, tiles) = Survey(cell);
        var free = candidates.FindAll(spot =>
            CountWithin(spot, clearance) == 0 && Vector2.Distance(spot.At, places[0].At) > firstPlaceClearance && !IsBlocked(spot.At, tiles));
        var good = free.FindAll(spot => spot.At.Length() < middle && CountWithin(spot, reach) >= 2);
        return [.. (good.Count > 0 ? good : free).Select(spot => ToPlace(spot, tiles))];

        int CountWithin(Candidate spot, float distance) =>
            places.Count == 0 ? 1 : places.Count(place => Vector2.Distance(place.At, spot.At) < distance);
    }

    /// <summary>
    /// A random free street point at a distance in the given range, preferably one without a long detour, for example over a bridge. If there
    /// is none in the range, the one that misses it least, or a point on open ground if there are no streets nearby.
    /// </summary>
    /// <param name="taken">Positions that are not free.</param>
    public StreetPlace? FreeSpotAround(
        S2LatLng origin, float minDistance, float maxDistance, Random random, IReadOnlyList<S2LatLng>? taken = null)
    {
        const double longestMiss = 20;
        StreetPlace? best = null;
        var leastMiss = double.PositiveInfinity;
        // The origin's own cell comes first. The others are needed only near its border.
        foreach (var cell in S2CellId.Around(origin, MapTile.Level, maxDistance))
        {
            if (FreeSpotIn(cell, origin, minDistance, maxDistance, random, taken ?? []) is not { } spot
                || Miss(spot.Position.DistanceTo(origin), minDistance, maxDistance) is var miss && miss >= leastMiss)
                continue;
            best = spot;
            leastMiss = miss;
            if (miss == 0)
                break;
        }

        return leastMiss > longestMiss ? OpenSpotAround(origin, (minDistance + maxDistance) / 2, random) ?? best : best;
    }

    /// <summary>Whether a player can walk between two positions without a long detour.</summary>
    public bool IsShortWalk(S2LatLng origin, S2LatLng goal)
    {
        var longestWay = LongestWay((float)origin.DistanceTo(goal));
        var plane = new TangentPlane(origin);
        return WayTo(Terrain.Around(map, plane, origin, longestWay), plane.FromLatLng(goal)) <= longestWay;
    }

    /// <summary>A point on open ground at a distance. It has a short walk to the origin. Null if there is none.</summary>
    private StreetPlace? OpenSpotAround(S2LatLng origin, float distance, Random random)
    {
        const int directions = 12;
        var plane = new TangentPlane(origin);
        var longestWay = LongestWay(distance);
        var terrain = Terrain.Around(map, plane, origin, longestWay);
        var first = random.Next(directions);
        for (var i = 0; i < directions; i++)
        {
            var (sin, cos) = MathF.SinCos((first + i) * MathF.Tau / directions);
            var spot = new Vector2(sin, cos) * distance;
            if (!IsOpen(spot) || WayTo(terrain, (spot.X, spot.Y)) > longestWay)
                continue;
            var position = plane.ToLatLng(spot.X, spot.Y);
            return new(StreetPlace.IdOf(position), position, [Biome.Neutral]);
        }

        return null;

        bool IsOpen(Vector2 spot) =>
            terrain.At(spot) != GroundType.Blocked
            && terrain.At(spot + new Vector2(ModelClearance, 0)) != GroundType.Blocked
            && terrain.At(spot - new Vector2(ModelClearance, 0)) != GroundType.Blocked
            && terrain.At(spot + new Vector2(0, ModelClearance)) != GroundType.Blocked
            && terrain.At(spot - new Vector2(0, ModelClearance)) != GroundType.Blocked;
    }

    /// <summary>By how much a distance is outside of a range.</summary>
    private static double Miss(double distance, float min, float max) => Math.Abs(distance - Math.Clamp(distance, min, max));

    private StreetPlace? FreeSpotIn(
        S2CellId cell, S2LatLng origin, float minDistance, float maxDistance, Random random, IReadOnlyList<S2LatLng> taken)
    {
        const float clearance = 24, smallClearance = 12;
        const int tries = 4;
        var (candidates, places, tiles) = Survey(cell);
        var sorted = candidates
            .OrderBy(spot => IsCrowded(spot, clearance))
            .ThenBy(MissOf)
            .ThenBy(_ => random.Next())
            .ToList();
        var near = sorted.FindAll(spot => MissOf(spot) == 0 && !IsCrowded(spot, smallClearance));
        var spots = near.Where(spot => !IsBlocked(spot.At, tiles, ModelClearance)).Take(tries).ToList();
        if (spots.Count == 0)
            spots = [.. near.Where(spot => !IsBlocked(spot.At, tiles)).Take(tries)];
        if (spots.Count == 0)
            spots = [.. sorted.Where(spot => !IsBlocked(spot.At, tiles)).Take(tries)];
        if (spots.Count == 0)
            return null;
        var longestWay = LongestWay(maxDistance);
        var plane = new TangentPlane(origin);
        var ways = new float[spots.Count];
        var terrain = Terrain.Around(map, plane, origin, longestWay);
        for (var i = 0; i < spots.Count; i++)
        {
            ways[i] = WayTo(terrain, plane.FromLatLng(spots[i].Position));
            if (ways[i] <= longestWay)
                return ToPlace(spots[i], tiles);
        }

        return ToPlace(spots[Array.IndexOf(ways, ways.Min())], tiles);

        bool IsCrowded(Candidate spot, float distance) =>
            places.Exists(place => Vector2.Distance(place.At, spot.At) < distance)
            || taken.Any(position => position.DistanceTo(spot.Position) < distance);

        double MissOf(Candidate spot) => Miss(spot.Position.DistanceTo(origin), minDistance, maxDistance);
    }

    private static float LongestWay(float distance) => distance * 1.2f + 45;

    /// <summary>Length of the walk from the centre of the terrain. Infinite if there is no way.</summary>
    private static float WayTo(Terrain terrain, (double East, double North) place)
    {
        const float nearEnough = 6;
        var goal = new Vector2((float)place.East, (float)place.North);
        Vector2[] way = [Vector2.Zero, .. PathFinder.Find(terrain, Vector2.Zero, goal)];
        return Vector2.Distance(way[^1], goal) > nearEnough ? float.PositiveInfinity : PlaneGeometry.Length(way);
    }

    private static StreetPlace ToPlace(Candidate spot, List<Surroundings> tiles) =>
        new(StreetPlace.IdOf(spot.Position), spot.Position, BiomesAt(spot.At, tiles));

    private static bool IsBlocked(Vector2 spot, List<Surroundings> tiles, float clearance = 1) =>
        tiles.Exists(tile => tile.IsBlocked(spot, clearance));

    private (List<Candidate> Candidates, List<Candidate> Places, List<Surroundings> Tiles) Survey(S2CellId cell)
    {
        cell = cell.ParentForLevel(MapTile.Level);
        var plane = new TangentPlane(cell.Centre);
        var surroundings = new List<S2CellId> { cell };
        cell.GetAllNeighbors(MapTile.Level, surroundings);
        var tiles = surroundings.Select(c => Surroundings.Of(map.Load(c).On(plane))).ToList();

        var candidates = tiles.SelectMany(t => t.Streets).SelectMany(street => SpotsOn(street, cell, plane))
            .OrderBy(spot => spot.Order)
            .ToList();
        var wanted = MinPlaces + (int)(Dice.Mix(cell.Id) % (MaxPlaces - MinPlaces + 1));
        var places = new List<Candidate>(wanted);
        Spread(candidates, places, wanted, MinSpacingWithClearance, spot => IsBlocked(spot, tiles, ModelClearance));
        Spread(candidates, places, wanted, MinSpacing, spot => IsBlocked(spot, tiles));
        return (candidates, places, tiles);
    }

    private static IEnumerable<Candidate> SpotsOn(Vector2[] line, S2CellId cell, TangentPlane plane)
    {
        foreach (var (at, _) in PlaneGeometry.PointsAlong(Step, line, Step / 2))
        {
            // Rounded to single precision like in the protocol, so that the checked position is the one that the client gets.
            var exact = plane.ToLatLng(at.X, at.Y);
            var position = S2LatLng.FromDegrees((float)exact.LatDegrees, (float)exact.LngDegrees);
            var (east, north) = plane.FromLatLng(position);
            if (cell.Contains(position))
                yield return new(position, new((float)east, (float)north), Dice.Mix(S2CellId.FromLatLng(position).Id));
        }
    }

    /// <summary>Adds candidates that are as far from each other and from the chosen ones as possible.</summary>
    private static void Spread(
        List<Candidate> candidates, List<Candidate> chosen, int wanted, float minSpacing, Predicate<Vector2> isBlocked)
    {
        // Checks for houses only for candidates that would be selected, because it is slow.
        var blocked = new HashSet<Candidate>();
        for (var spacing = MaxSpacing; chosen.Count < wanted && spacing >= minSpacing; spacing *= 0.85f)
            foreach (var candidate in candidates)
            {
                if (chosen.Count == wanted)
                    break;
                if (blocked.Contains(candidate) || chosen.Exists(c => Vector2.DistanceSquared(c.At, candidate.At) < spacing * spacing))
                    continue;
                if (isBlocked(candidate.At))
                    blocked.Add(candidate);
                else
                    chosen.Add(candidate);
            }
    }

    private static Biome[] BiomesAt(Vector2 spot, List<Surroundings> tiles)
    {
        var biomes = new SortedSet<Biome>();
        foreach (var tile in tiles)
            tile.AddBiomes(spot, biomes);
        return biomes.Count > 0 ? [.. biomes] : [Biome.Neutral];
    }
}
