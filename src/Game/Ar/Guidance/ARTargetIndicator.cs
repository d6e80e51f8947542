using MorvaneWorld.Enviro;

namespace MorvaneWorld.Ar;

/// <summary>Points at the monster or character while it is out of view.</summary>
public sealed class ARTargetIndicator : TargetIndicator
{
    public required BouncingObject Bouncing { get; init; }

    protected override void ToggleVisibility(bool isVisible)
    {
        base.ToggleVisibility(isVisible);
        if (isVisible)
            Bouncing.StartBouncing();
        else
            Bouncing.StopBouncing();
    }

    /// <summary>Mirrors the arrow instead of turning it upside down, so that its highlight stays on top.</summary>
    protected override void OnSetToTarget() =>
        Arrow.LocalScale = new(1, Angles.Wrap(Arrow.LocalEulerAngles.Z) is >= 90 and <= 270 ? -1 : 1, 1);

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<SetARTarget>(signal => SetTarget(signal.Target));
        signalBus.Subscribe<ClearARTarget>(signal =>
        {
            if (signal.Target is { Object.IsDestroyed: false } target)
                ClearTarget(target);
            else
                ForceClearTarget();
        });
    }
}
