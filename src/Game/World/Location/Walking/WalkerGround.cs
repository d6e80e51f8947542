using MorvaneWorld.Geo;
using PlanePoint = (double East, double North);

namespace MorvaneWorld.World;

/// <summary>Terrain around the walker, loaded in the background. Unknown terrain does not block movement.</summary>
internal sealed class WalkerGround(IMapSource map, TangentPlane plane)
{
    private const float Radius = 350;
    private const double RenewAfter = 150;
    private const double RetryAfter = 10;

    /// <summary>Width of the search area on both sides of the straight line, to find nearby bridges.</summary>
    private const float Detour = 450;

    private readonly Steering steering = new(find => MapQuery.Find("a way around an obstacle", find, otherwise: []));
    private Terrain? terrain;
    private Task<Terrain?>? loading;
    private PlanePoint? askedAt;
    private double renewAfter = RenewAfter;

    public bool IsAvoidingObstacle => steering.IsAvoiding;

    public bool IsKnown => loading is null && terrain is not null;

    /// <summary>Called once per frame.</summary>
    public void Follow(PlanePoint walker)
    {
        if (loading is { IsCompleted: true })
        {
            // The last one is better than none.
            terrain = loading.Result ?? terrain;
            renewAfter = loading.Result is null ? RetryAfter : RenewAfter;
            loading = null;
        }

        if (loading is not null || askedAt is { } last && double.Hypot(walker.East - last.East, walker.North - last.North) < renewAfter)
            return;
        askedAt = walker;
        loading = MapQuery.Find<Terrain?>("the land around the player", () => Load(walker, Radius), otherwise: null);
    }

    /// <summary>Moves in a direction, around obstacles.</summary>
    public PlanePoint Step(PlanePoint from, Vector2 direction, float metres) => terrain is null
        ? (from.East + direction.X * metres, from.North + direction.Y * metres)
        : steering.Step(terrain, from, direction, metres);

    public void StopSteering() => steering.Stop();

    public bool IsBlocked(PlanePoint place) => terrain?.At(terrain.Within(place)) == GroundType.Blocked;

    /// <summary>Returns the position itself, or the nearest street if it is blocked.</summary>
    public PlanePoint FindFreePosition(PlanePoint place) =>
        terrain is not null && IsBlocked(place) && terrain.NearestStreet(terrain.Within(place), Radius) is { } street
            ? terrain.OnPlane(street)
            : place;

    /// <summary>Returns the corners of the path, or a straight line if the map cannot be read.</summary>
    public Task<PlanePoint[]> FindPath(PlanePoint from, PlanePoint to) => MapQuery.Find("a way", () => Corners(from, to), otherwise: [to]);

    private PlanePoint[] Corners(PlanePoint from, PlanePoint to)
    {
        var half = (float)double.Hypot(to.East - from.East, to.North - from.North) / 2;
        var land = Load(((from.East + to.East) / 2, (from.North + to.North) / 2), half + Detour);
        return [.. PathFinder.Find(land, land.Within(from), land.Within(to)).Select(land.OnPlane)];
    }

    private Terrain Load(PlanePoint middle, float radius) => Terrain.Around(map, plane, plane.ToLatLng(middle.East, middle.North), radius);
}
