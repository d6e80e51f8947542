using System.Numerics;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// The player's body on earth, as far as a desktop has one: it stands somewhere and is led by keys, by a click or by a
/// recorded walk.
/// </summary>
public sealed class Walker : IStepSource
{
    // What a phone feels of its carrier's steps.
    private const float StepPush = 0.1f;
    private const double Arrived = 0.05;

    private TangentPlane? plane;
    private (double East, double North) at;
    private (double East, double North)? destination;

    /// <summary>False until it is known where the walk begins.</summary>
    public bool IsPlaced => plane != null;

    public S2LatLng Place => plane!.ToLatLng(at.East, at.North);

    /// <summary>Degrees from north through east.</summary>
    public float Heading { get; private set; }

    public float ForwardPush { get; private set; }

    /// <summary>Puts the walker there, whatever lies between.</summary>
    public void PlaceAt(S2LatLng place)
    {
        // All of a game is walked on one plane, the same that its map is drawn on: so keys and map agree everywhere.
        plane ??= new TangentPlane(place);
        at = plane.FromLatLng(place);
        destination = null;
    }

    public void WalkTo(S2LatLng place) => destination = plane!.FromLatLng(place);

    /// <summary>One frame. A steering direction, east and north, comes before any destination.</summary>
    public void Step(Vector2 steering, float metres)
    {
        ForwardPush = 0;
        if (plane == null || metres <= 0)
            return;
        if (steering != Vector2.Zero)
        {
            destination = null;
            Move(Vector2.Normalize(steering), metres);
        }
        else if (destination is { } end)
        {
            var way = new Vector2((float)(end.East - at.East), (float)(end.North - at.North));
            if (way.Length() <= Math.Max(metres, Arrived))
                (at, destination, ForwardPush) = (end, null, StepPush);
            else
                Move(Vector2.Normalize(way), metres);
        }
    }

    /// <summary>Follows somebody else's steps.</summary>
    public void Follow(S2LatLng place)
    {
        if (plane == null)
            PlaceAt(place);
        var next = plane!.FromLatLng(place);
        if (next != at)
            Turn(new((float)(next.East - at.East), (float)(next.North - at.North)));
        (at, ForwardPush) = (next, StepPush);
    }

    private void Move(Vector2 direction, float metres)
    {
        at = (at.East + direction.X * metres, at.North + direction.Y * metres);
        ForwardPush = StepPush;
        Turn(direction);
    }

    private void Turn(Vector2 direction) => Heading = (MathF.Atan2(direction.X, direction.Y) * 180 / MathF.PI + 360) % 360;
}
