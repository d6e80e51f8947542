using MorvaneWorld.Geo;
using PlanePoint = (double East, double North);

namespace MorvaneWorld.World;

/// <summary>Terrain around the walker, loaded in the background. Unknown terrain does not block movement.</summary>
internal sealed class WalkerGround(IMapSource map, TangentPlane plane)
{
    private const float Radius = 350;
    private const double RenewAfter = 150;

    /// <summary>Width of the search area on both sides of the straight line, to find nearby bridges.</summary>
    private const float Detour = 450;

    private Terrain? terrain;
    private Task<Terrain?>? loading;
    private PlanePoint? askedAt;

    public bool IsKnown => loading is null && terrain is not null;

    /// <summary>Called once per frame.</summary>
    public void Follow(PlanePoint walker)
    {
        if (loading is { IsCompleted: true })
        {
            terrain = loading.Result;
            loading = null;
        }

        if (loading is not null || askedAt is { } last && double.Hypot(walker.East - last.East, walker.North - last.North) < RenewAfter)
            return;
        askedAt = walker;
        loading = MapQuery.Find<Terrain?>("the land around the player", () => Load(walker, Radius), otherwise: null);
    }

    public PlanePoint Step(PlanePoint from, Vector2 step)
    {
        if (terrain is not null && Within(terrain, from) is var start)
            step = terrain.Step(start, step) - start;
        return (from.East + step.X, from.North + step.Y);
    }

    public bool IsBlocked(PlanePoint place) => terrain?.At(Within(terrain, place)) == GroundType.Blocked;

    /// <summary>Returns the position itself, or the nearest street if it is blocked.</summary>
    public PlanePoint FindFreePosition(PlanePoint place) =>
        terrain is not null && IsBlocked(place) && terrain.NearestStreet(Within(terrain, place), Radius) is { } street
            ? OnPlane(terrain, street)
            : place;

    /// <summary>Returns the corners of the path, or a straight line if the map cannot be read.</summary>
    public Task<PlanePoint[]> FindPath(PlanePoint from, PlanePoint to) => MapQuery.Find("a way", () => Corners(from, to), otherwise: [to]);

    private static Vector2 Within(Terrain land, PlanePoint point) =>
        new((float)(point.East - land.Middle.East), (float)(point.North - land.Middle.North));

    private static PlanePoint OnPlane(Terrain land, Vector2 point) => (land.Middle.East + point.X, land.Middle.North + point.Y);

    private PlanePoint[] Corners(PlanePoint from, PlanePoint to)
    {
        var half = (float)double.Hypot(to.East - from.East, to.North - from.North) / 2;
        var land = Load(((from.East + to.East) / 2, (from.North + to.North) / 2), half + Detour);
        return [.. PathFinder.Find(land, Within(land, from), Within(land, to)).Select(corner => OnPlane(land, corner))];
    }

    private Terrain Load(PlanePoint middle, float radius) => Terrain.Around(map, plane, plane.ToLatLng(middle.East, middle.North), radius);
}
