namespace MorvaneWorld.World;

/// <summary>Lifts a camera over the roofs that it would dive into, and lowers it gently behind them.</summary>
public sealed class AboveRoofs : CameraExtension
{
    private const float Margin = 1.5f;
    private const float Foresight = 7;
    private const float RiseTime = 0.2f;
    private const float SinkTime = 0.9f;

    private MapModule map = null!;
    private float lift;
    private float speed;

    private void Construct(MapModule mapModule) => map = mapModule;

    protected override void AfterBody(ref CameraState state, float frameTime)
    {
        // With nobody to follow it still lies where it was made.
        if (GetComponent<FreeLookCamera>() is { Follow: null })
            return;

        // It begins to rise a good way before a house; when it is swung round too fast for that, it is pushed.
        var wanted = LiftOver(state.Position, Foresight);
        lift = Smooth.Follow(lift, wanted, ref speed, wanted > lift ? RiseTime : SinkTime, frameTime);
        lift = MathF.Max(lift, LiftOver(state.Position, Margin));
        state.Position += Vector3.UnitY * lift;
    }

    private float LiftOver(Vector3 eye, float around) => MathF.Max(0, map.RoofAt(eye, around) + Margin - eye.Y);
}
