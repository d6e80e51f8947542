using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Enviro;

/// <summary>Holds the one mechanic that is queued, running or ended. Updates it, and fires signals for each phase.</summary>
public sealed class EnviroMechanicModule : ITickable
{
    private readonly SignalBus signalBus;
    private IEnviroMechanic? mechanic;
    private bool isRunning;
    private bool isInBackground;
    private bool isWindowUnfocused;
    private bool isHeld;

    public EnviroMechanicModule(SignalBus signalBus)
    {
        this.signalBus = signalBus;
        signalBus.Subscribe<ApplicationFocus>(focus => SetPauses(!focus.Value, isWindowUnfocused, isHeld));
        signalBus.Subscribe<WindowFocus>(focus => SetPauses(isInBackground, !focus.Value, isHeld));
        signalBus.Subscribe<EnviroMechanicInterruptFade>(Interrupt);
        signalBus.Subscribe<EnviroExitRequested>(() => mechanic?.ForceExitRequested());
    }

    public EnviroMechanicType CurrentMechanicType => mechanic?.Type ?? EnviroMechanicType.Unspecified;

    public bool HasMechanic => mechanic is not null;

    /// <summary>True while the window is minimised or not focused, or while the mechanic is held.</summary>
    public bool IsPaused => isInBackground || isWindowUnfocused || isHeld;

    /// <summary>Pauses the mechanic while the player answers a question.</summary>
    public void Hold(bool isHeld) => SetPauses(isInBackground, isWindowUnfocused, isHeld);

    public void QueueMechanicForStart(IEnviroMechanic next)
    {
        if (mechanic is not null)
        {
            throw new InvalidOperationException(
                "You have more than one active environment mechanic at this same time. " +
                "Disable previous one before activating other mechanic.");
        }

        mechanic = next;
    }

    public void StartQueuedMechanic()
    {
        var starting = mechanic ?? throw new InvalidOperationException("Queue any mechanic before start.");
        signalBus.SafeFire(new EnviroMechanicReady(starting.Type));
        starting.MechanicEnd += OnMechanicEnd;
        isRunning = true;
        starting.Start();
        signalBus.SafeFire(new EnviroMechanicStarted(starting.Type, starting.IsEpic, starting.ShouldPlayMusic));
        if (!isRunning)
            return;
        signalBus.SafeFire(new ToggleConnectionHandler(false));
        if (IsPaused)
            (starting as IPausable)?.Pause();
    }

    /// <summary>Has no effect if an interruption has already cleared the slot.</summary>
    public void CleanUpMechanic()
    {
        if (mechanic is not { } held)
            return;
        Guard.Run(held.Cleanup, "cleaning up a mechanic");
        var wasRunning = isRunning;
        Empty(held);
        signalBus.SafeFire(new EnviroMechanicCleanedUp());
        if (wasRunning)
            signalBus.SafeFire(new ToggleConnectionHandler(true));
    }

    public void Tick()
    {
        if (isRunning && !IsPaused)
            (mechanic as ITickableMechanic)?.Tick();
    }

    private void SetPauses(bool inBackground, bool unfocused, bool held)
    {
        var wasPaused = IsPaused;
        isInBackground = inBackground;
        isWindowUnfocused = unfocused;
        isHeld = held;
        if (IsPaused == wasPaused || !isRunning || mechanic is not IPausable pausable)
            return;
        if (IsPaused)
            pausable.Pause();
        else
            pausable.Resume();
    }

    private void OnMechanicEnd()
    {
        if (mechanic is not { } ended)
            return;
        isRunning = false;
        ended.MechanicEnd -= OnMechanicEnd;
        signalBus.SafeFire(new EnviroMechanicEnded(ended.Type));
        signalBus.SafeFire(new ToggleConnectionHandler(true));
    }

    private void Interrupt()
    {
        if (mechanic is not { } held)
            return;

        // Exceptions are caught, because a slot that is not cleared would block all later encounters.
        Guard.Run(held.Interrupt, "interrupting a mechanic");
        Empty(held);
        signalBus.SafeFire(new EnviroMechanicInterrupted(held.GetType()));
        signalBus.SafeFire(new ToggleConnectionHandler(true));
    }

    private void Empty(IEnviroMechanic held)
    {
        held.MechanicEnd -= OnMechanicEnd;
        mechanic = null;
        isRunning = false;
    }
}
