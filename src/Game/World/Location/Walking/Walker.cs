using MorvaneWorld.Geo;
using PlanePoint = (double East, double North);

namespace MorvaneWorld.World;

/// <summary>
/// The player's simulated body on a desktop. Controlled by keys, clicks or a recorded track. Cannot pass through houses and water.
/// </summary>
public sealed class Walker(IMapSource map) : IStepSource
{
    // The step acceleration that a phone's sensor would measure, in g.
    private const float StepPush = 0.1f;

    private readonly Queue<PlanePoint> way = new();
    private TangentPlane? plane;
    private WalkerGround? ground;
    private Task<PlanePoint[]>? search;
    private Func<bool>? hasArrived;
    private Action? onArrival;
    private PlanePoint at;
    private PlanePoint? goal;

    /// <summary>False until the start position is known.</summary>
    public bool IsPlaced => plane != null;

    public S2LatLng Place => plane!.ToLatLng(at.East, at.North);

    /// <summary>In degrees from north through east.</summary>
    public float Heading { get; private set; }

    public float ForwardPush { get; private set; }

    public bool WantsHorse { get; set; }

    /// <summary>The terrain is loaded, and no path search is running.</summary>
    public bool IsTerrainReady => ground is { IsKnown: true } && search is null;

    /// <summary>Whether the walker leaves the direction of the keys to get around an obstacle.</summary>
    public bool IsAvoidingObstacle => ground is { IsAvoidingObstacle: true };

    /// <summary>The remaining corners of the path, in order.</summary>
    public IEnumerable<S2LatLng> Way => way.Select(corner => plane!.ToLatLng(corner.East, corner.North));

    /// <summary>Raised when a path was found or cancelled, or when a corner was passed.</summary>
    public event Action? PathChanged;

    /// <summary>Moves the walker directly to a position, or to the nearest street if the position is blocked.</summary>
    public void PlaceAt(S2LatLng place)
    {
        // One projection plane is used for the whole game, the same as for the map, so that keys and map directions match everywhere.
        plane ??= new TangentPlane(place);
        ground ??= new WalkerGround(map, plane);
        at = ground.FindFreePosition(plane.FromLatLng(place));
        ground.StopSteering();
        CancelPath();
    }

    /// <summary>Whether a house or water blocks the position. Only known near the walker.</summary>
    public bool IsBlocked(S2LatLng place) => ground?.IsBlocked(plane!.FromLatLng(place)) ?? false;

    /// <param name="hasArrived">Whether the walker can stop before the end of the path.</param>
    /// <param name="onArrival">Called when they stop because of that, but not if the path is cancelled.</param>
    public void WalkTo(S2LatLng place, Func<bool>? hasArrived = null, Action? onArrival = null)
    {
        var end = plane!.FromLatLng(place);
        // Clicking again must not restart the search, because the walker stands meanwhile. But a long path may have ended too early.
        if (end != goal || search is null && way.Count == 0)
        {
            CancelPath();
            goal = end;
            search = ground!.FindPath(at, end);
        }

        this.hasArrived = hasArrived;
        this.onArrival = onArrival;
    }

    /// <summary>Moves the walker by one frame. Steering (east and north) takes precedence over a path.</summary>
    public void Step(Vector2 steering, float metres)
    {
        if (ground is null)
            return;
        ground.Follow(at);
        if (steering != Vector2.Zero)
        {
            CancelPath();
            MoveTo(ground.Step(at, Vector2.Normalize(steering), metres));
            return;
        }

        ground.StopSteering();

        if (hasArrived?.Invoke() == true)
        {
            CancelPath();
            onArrival?.Invoke();
        }

        if (search is { IsCompleted: true } found)
        {
            search = null;
            foreach (var corner in found.Result)
                way.Enqueue(corner);
            PathChanged?.Invoke();
        }

        MoveTo(Along(metres));
    }

    /// <summary>Moves along external positions, such as a recorded track, without collision checks.</summary>
    public void Follow(S2LatLng place)
    {
        if (plane == null)
            PlaceAt(place);
        MoveTo(plane!.FromLatLng(place));
        ground!.Follow(at);
    }

    /// <summary>Cancels the path to the last click.</summary>
    public void CancelPath()
    {
        // Keeps onArrival, because Step calls it after this. Without hasArrived it is never called again.
        search = null;
        hasArrived = null;
        goal = null;
        if (way.Count == 0)
            return;
        way.Clear();
        PathChanged?.Invoke();
    }

    private PlanePoint Along(double metres)
    {
        var reached = at;
        while (way.TryPeek(out var corner))
        {
            var length = double.Hypot(corner.East - reached.East, corner.North - reached.North);
            if (length > metres)
                return (double.Lerp(reached.East, corner.East, metres / length), double.Lerp(reached.North, corner.North, metres / length));
            reached = way.Dequeue();
            metres -= length;
            PathChanged?.Invoke();
        }

        return reached;
    }

    private void MoveTo(PlanePoint next)
    {
        ForwardPush = next == at ? 0 : StepPush;
        if (next != at)
            Heading = (float)(double.RadiansToDegrees(Math.Atan2(next.East - at.East, next.North - at.North)) + 360) % 360;
        at = next;
    }
}
