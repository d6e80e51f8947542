using System.Numerics;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Cameras;

namespace MorvaneWorld.World;

/// <summary>Lifts a camera over the roofs that it would dive into, and lowers it gently behind them.</summary>
public sealed class AboveRoofs : CameraExtension
{
    private const float Margin = 1.5f;
    private const float RiseTime = 0.12f;
    private const float SinkTime = 0.9f;

    private MapModule map = null!;
    private float lift;
    private float speed;

    private void Construct(MapModule mapModule) => map = mapModule;

    protected override void AfterBody(ref CameraState state, float frameTime)
    {
        var roof = map.Streets?.RoofAt(state.Position, Margin) ?? 0;
        var needed = MathF.Max(0, MathF.Max(roof, 0) + Margin - state.Position.Y);
        lift = Smooth.Follow(lift, needed, ref speed, needed > lift ? RiseTime : SinkTime, frameTime);
        state.Position += Vector3.UnitY * lift;
    }
}
