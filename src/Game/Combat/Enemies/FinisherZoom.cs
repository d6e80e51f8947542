/*
 * Tweens the camera's field of view in response to finisher signals. The constructor records the
 * resting angle and subscribes; the start signal narrows the view, and either outcome, a hit or a
 * timeout, widens it again through the same tween field. PreCleanup ends the subscriptions first,
 * so no later signal can start another zoom.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>
/// Narrows the field of view while the finisher waits for a tap, and resets it with the hit. Runs in real time, like the finisher.
/// </summary>
public sealed class FinisherZoom : CharacterModule
{
    private const float InSeconds = 1;
    private const float OutSeconds = 0.25f;

    private readonly ICameraSource cameras;
    private readonly float restingFieldOfView;
    private readonly IDisposable[] subscriptions;
    private Tween? tween;

    public FinisherZoom(ICameraSource cameras, float degrees, SignalBus signalBus)
    {
        this.cameras = cameras;
        // Read once, before any zoom, so repeated finishers don't add up: with 60 at rest and 11
        // degrees, each one narrows to 49.
        restingFieldOfView = cameras.GetEnviroCamera()?.FieldOfView ?? 0;
        subscriptions =
        [
            signalBus.Subscribe<FinisherStarted>(() => ZoomTo(restingFieldOfView - degrees, InSeconds)),
            signalBus.Subscribe<FinisherEffectsApplied>(Reset),
            signalBus.Subscribe<FinisherTimedOut>(Reset),
        ];
    }

    public override void PreCleanup()
    {
        foreach (var subscription in subscriptions)
            subscription.Dispose();
        // Null means no zoom was ever started, so there is nothing to restore.
        if (tween is not null)
            Reset();
    }

    private void Reset() => ZoomTo(restingFieldOfView, OutSeconds);

    private void ZoomTo(float fieldOfView, float seconds)
    {
        // Two running tweens would both write the field of view, so the earlier one is stopped
        // even if unfinished.
        tween?.Kill();
        if (cameras.GetEnviroCamera() is { } camera)
            tween = Tween.To(() => camera.FieldOfView, value => camera.FieldOfView = value, fieldOfView, seconds).Unscaled().Of(camera);
    }
}
