namespace MorvaneWorld.Enviro;

/// <summary>Holds the one mechanic that is queued, running or ended. Updates it, and fires signals for each phase.</summary>
public sealed class EnviroMechanicModule : ITickable
{
    private readonly SignalBus signalBus;
    private IEnviroMechanic? mechanic;
    private bool isRunning;
    private bool isStarting;
    private bool isInBackground;
    private bool isWindowUnfocused;
    private bool isCovered;
    private bool isHeld;

    public EnviroMechanicModule(SignalBus signalBus)
    {
        this.signalBus = signalBus;
        signalBus.Subscribe<ApplicationFocus>(focus => SetPause(ref isInBackground, !focus.Value));
        signalBus.Subscribe<WindowFocus>(focus => SetPause(ref isWindowUnfocused, !focus.Value));
        signalBus.Subscribe<PopupCoversGame>(popup => SetPause(ref isCovered, popup.Value));
        signalBus.Subscribe<EnviroMechanicInterruptFade>(Interrupt);
        signalBus.Subscribe<EnviroExitRequested>(() => mechanic?.ForceExitRequested());
    }

    public EnviroMechanicType CurrentMechanicType => mechanic?.Type ?? EnviroMechanicType.Unspecified;

    public bool HasMechanic => mechanic is not null;

    /// <summary>True while the window is minimised or not focused, a popup covers the game, or the mechanic is held.</summary>
    public bool IsPaused => isInBackground || isWindowUnfocused || isCovered || isHeld;

    /// <summary>Pauses the mechanic while the player answers a question.</summary>
    public void Hold(bool value) => SetPause(ref isHeld, value);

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
        isRunning = isStarting = true;
        starting.Start();
        isStarting = false;
        signalBus.SafeFire(new EnviroMechanicStarted(starting.Type, starting.IsEpic, starting.ShouldPlayMusic));
        if (!isRunning)
        {
            // If it has ended immediately. Before the start, the signal would leave its listeners waiting for the end.
            if (mechanic == starting)
                AnnounceEnd(starting);
            return;
        }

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

    private void SetPause(ref bool reason, bool value)
    {
        var wasPaused = IsPaused;
        reason = value;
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
        if (!isStarting)
            AnnounceEnd(ended);
    }

    private void AnnounceEnd(IEnviroMechanic ended)
    {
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
