using MorvaneWorld.Geo;
using PlanePoint = (double East, double North);

namespace MorvaneWorld.World;

/// <summary>
/// The player's body on earth, as far as a desktop has one: it stands somewhere and is led by keys, by a click or by a
/// recorded walk. Like any body it goes around houses and keeps out of the water.
/// </summary>
public sealed class Walker(IMapSource map) : IStepSource
{
    // What a phone feels of its carrier's steps.
    private const float StepPush = 0.1f;

    private readonly Queue<PlanePoint> way = new();
    private TangentPlane? plane;
    private WalkerGround? ground;
    private Task<PlanePoint[]>? search;
    private PlanePoint at;

    /// <summary>False until it is known where the walk begins.</summary>
    public bool IsPlaced => plane != null;

    public S2LatLng Place => plane!.ToLatLng(at.East, at.North);

    /// <summary>Degrees from north through east.</summary>
    public float Heading { get; private set; }

    public float ForwardPush { get; private set; }

    public bool WantsHorse { get; set; }

    /// <summary>The terrain is loaded, and no path search is running.</summary>
    public bool HasBearings => ground is { IsKnown: true } && search is null;

    /// <summary>The remaining corners of the path, its end last.</summary>
    public IEnumerable<S2LatLng> Way => way.Select(corner => plane!.ToLatLng(corner.East, corner.North));

    /// <summary>A path was found or given up, or one of its corners passed.</summary>
    public event Action? WayChanged;

    /// <summary>Teleports the walker; onto the nearest street if the spot turns out to be blocked.</summary>
    public void PlaceAt(S2LatLng place)
    {
        // All of a game is walked on one plane, the same that its map is drawn on: so keys and map agree everywhere.
        plane ??= new TangentPlane(place);
        ground ??= new WalkerGround(map, plane);
        at = ground.Foothold(plane.FromLatLng(place));
        GiveUpWay();
    }

    /// <summary>Whether a house or water is there. Known only near the walker.</summary>
    public bool IsBlocked(S2LatLng place) => ground?.IsBlocked(plane!.FromLatLng(place)) ?? false;

    public void WalkTo(S2LatLng place)
    {
        GiveUpWay();
        search = ground!.FindWay(at, plane!.FromLatLng(place));
    }

    /// <summary>One frame. A steering direction, east and north, comes before any way.</summary>
    public void Step(Vector2 steering, float metres)
    {
        if (ground is null)
            return;
        ground.Follow(at);
        if (steering != Vector2.Zero)
        {
            GiveUpWay();
            MoveTo(ground.Step(at, Vector2.Normalize(steering) * metres));
            return;
        }

        if (search is { IsCompleted: true } found)
        {
            search = null;
            foreach (var corner in found.Result)
                way.Enqueue(corner);
            WayChanged?.Invoke();
        }

        MoveTo(Along(metres));
    }

    /// <summary>Follows somebody else's steps, wherever they lead.</summary>
    public void Follow(S2LatLng place)
    {
        if (plane == null)
            PlaceAt(place);
        MoveTo(plane!.FromLatLng(place));
        ground!.Follow(at);
    }

    private PlanePoint Along(double metres)
    {
        var reached = at;
        while (way.TryPeek(out var corner))
        {
            var length = double.Hypot(corner.East - reached.East, corner.North - reached.North);
            if (length > metres)
                return (double.Lerp(reached.East, corner.East, metres / length), double.Lerp(reached.North, corner.North, metres / length));
            (reached, metres) = (way.Dequeue(), metres - length);
            WayChanged?.Invoke();
        }

        return reached;
    }

    /// <summary>Forgets where the last click led.</summary>
    public void GiveUpWay()
    {
        search = null;
        if (way.Count == 0)
            return;
        way.Clear();
        WayChanged?.Invoke();
    }

    private void MoveTo(PlanePoint next)
    {
        ForwardPush = next == at ? 0 : StepPush;
        if (next != at)
            Heading = (float)(double.RadiansToDegrees(Math.Atan2(next.East - at.East, next.North - at.North)) + 360) % 360;
        at = next;
    }
}
