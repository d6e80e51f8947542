using MorvaneWorld.Enviro;

namespace MorvaneWorld.Dialogues;

/// <summary>A mechanic whose lines advance by themselves. They are paused while the player cannot read them.</summary>
public abstract class DialogMechanic : EnviroMechanic, IPausable
{
    private readonly List<IDisposable> subscriptions = [];
    private PauseReasons reasons;

    [Flags]
    private enum PauseReasons
    {
        None = 0,
        WindowUnfocused = 1,
        UiHidden = 2,
        BehindWindow = 4,
        Exiting = 8,
    }

    /// <summary>The screen is fading out, because the player leaves. It must not be faded back in.</summary>
    protected bool IsExiting => reasons.HasFlag(PauseReasons.Exiting);

    public void Pause() => SetPauseReason(PauseReasons.WindowUnfocused, true);

    public void Resume() => SetPauseReason(PauseReasons.WindowUnfocused, false);

    public override void ForceExitRequested() => SetPauseReason(PauseReasons.Exiting, true);

    protected abstract void SetPaused(bool isPaused);

    /// <summary>To be called when the lines start.</summary>
    protected void PauseWhileHidden(SignalBus signalBus) => subscriptions.AddRange(
    [
        signalBus.Subscribe<DirectFadeEnviroUi>(fade => SetPauseReason(PauseReasons.UiHidden, !fade.Value)),
        signalBus.Subscribe<WindowOpeningSignal>(() => SetPauseReason(PauseReasons.BehindWindow, true)),
        signalBus.Subscribe<AllWindowsClosedSignal>(() => SetPauseReason(PauseReasons.BehindWindow, false)),
    ]);

    protected void StopWatching()
    {
        subscriptions.ForEach(subscription => subscription.Dispose());
        subscriptions.Clear();
    }

    private void SetPauseReason(PauseReasons reason, bool holds)
    {
        reasons = holds ? reasons | reason : reasons & ~reason;
        SetPaused(reasons != PauseReasons.None);
    }
}
