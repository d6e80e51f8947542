using PlanePoint = (double East, double North);

namespace MorvaneWorld.Geo;

/// <summary>
/// Moves somebody who holds a walking key. While the way ahead is free, they go straight on. At an obstacle a detour is searched in the
/// background and followed as long as the direction stays the same, so that nobody stands at a wall.
/// </summary>
/// <param name="search">Runs a search on another thread.</param>
public sealed class Steering(Func<Func<PlanePoint[]>, Task<PlanePoint[]>> search)
{
    /// <summary>Distance in metres that must be free to go straight on.</summary>
    private const float Foresight = 4;

    /// <summary>The same while going along a river or a wall, so that nobody turns to it again and again.</summary>
    private const float ForesightAlong = 15;

    /// <summary>Cosine of the largest change of direction that still means the same way: 18°.</summary>
    private const float SameDirection = 0.951f;

    /// <summary>After a search without a result, the next one starts this many metres further on.</summary>
    private const double SearchSpacing = 3;

    private readonly Queue<PlanePoint> detour = new();
    private Task<PlanePoint[]>? searching;
    private PlanePoint? searchedAt;
    private Vector2 wanted;

    /// <summary>
    /// The side to which the last detour led along an obstacle: 1 is left, -1 is right. 0 if it led on. The next one does not lead back.
    /// </summary>
    private int side;

    /// <summary>True while a detour is searched or followed.</summary>
    public bool IsAvoiding => detour.Count > 0 || searching is not null;

    /// <summary>Forgets the detour. To be called when the key is released.</summary>
    public void Stop()
    {
        detour.Clear();
        searching = null;
        searchedAt = null;
        wanted = Vector2.Zero;
        side = 0;
    }

    /// <param name="direction">The wished direction, with a length of 1.</param>
    public PlanePoint Step(Terrain terrain, PlanePoint at, Vector2 direction, float metres)
    {
        if (Vector2.Dot(wanted, direction) < SameDirection)
        {
            Stop();
            wanted = direction;
        }

        if (searching is { IsCompleted: true } found)
        {
            searching = null;
            foreach (var corner in found.Result)
                detour.Enqueue(corner);
            if (found.Result is [.., var end])
                side = SideOf(direction, new((float)(end.East - at.East), (float)(end.North - at.North)));
        }

        // A found way is not checked again. Otherwise it would get stuck at the corners of houses.
        if (detour.Count > 0)
            return FollowDetour(at, metres);
        var here = terrain.Within(at);
        if (searching is null && !IsFree(terrain, here, direction, side == 0 ? Foresight : ForesightAlong) && IsFarFromLastSearch(at))
        {
            searchedAt = at;
            searching = search(() => [.. Detour.Find(terrain, here, direction, side).Select(terrain.OnPlane)]);
        }

        return terrain.OnPlane(terrain.Step(here, direction * metres));
    }

    private static int SideOf(Vector2 direction, Vector2 way)
    {
        var aside = PlaneGeometry.Cross(direction, way);
        return MathF.Abs(aside) > Vector2.Dot(direction, way) ? MathF.Sign(aside) : 0;
    }

    private static bool IsFree(Terrain terrain, Vector2 from, Vector2 direction, float distance)
    {
        for (var ahead = 1f; ahead <= distance; ahead++)
        {
            if (terrain.At(from + direction * ahead) == GroundType.Blocked)
                return false;
        }

        return true;
    }

    private bool IsFarFromLastSearch(PlanePoint at) =>
        searchedAt is not { } last || double.Hypot(at.East - last.East, at.North - last.North) > SearchSpacing;

    private PlanePoint FollowDetour(PlanePoint at, double metres)
    {
        while (detour.TryPeek(out var corner))
        {
            var length = double.Hypot(corner.East - at.East, corner.North - at.North);
            if (length > metres)
                return (double.Lerp(at.East, corner.East, metres / length), double.Lerp(at.North, corner.North, metres / length));
            at = detour.Dequeue();
            metres -= length;
        }

        // The next obstacle may be right here.
        searchedAt = null;
        return at;
    }
}
