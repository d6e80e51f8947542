namespace MorvaneWorld.World;

/// <summary>Raises a camera above roofs that it would collide with, and lowers it smoothly afterwards.</summary>
public sealed class RoofAvoidance : CameraExtension
{
    private const float Margin = 1.5f;
    private const float LookAheadDistance = 7;
    private const float RiseTime = 0.2f;
    private const float SinkTime = 0.9f;

    [Inject] private MapModule map = null!;
    private float lift;
    private float speed;

    protected override void AfterBody(ref CameraState state, float frameTime)
    {
        // Without a follow target the camera is still at its initial position.
        if (GetComponent<FreeLookCamera>() is { Follow: null })
            return;

        // The camera starts to rise well before a house. If it is rotated too fast for that, it is moved immediately.
        var wanted = LiftOver(state.Position, LookAheadDistance);
        lift = Smooth.Follow(lift, wanted, ref speed, wanted > lift ? RiseTime : SinkTime, frameTime);
        lift = MathF.Max(lift, LiftOver(state.Position, Margin));
        state.Position += Vector3.UnitY * lift;
    }

    private float LiftOver(Vector3 eye, float around) => MathF.Max(0, map.RoofAt(eye, around) + Margin - eye.Y);
}
