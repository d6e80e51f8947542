/*
 * Routes signals from the bus to the analytics systems. InitializeModule remembers its thread,
 * loads the consent and subscribes; from then on ThreadSafeHandleEvent drops what may not be
 * collected, calls Deliver directly on the remembered thread and queues an action in relay on
 * other threads. Tick empties that queue, so it must run on the same thread as InitializeModule.
 * Log lines skip the queue. Deliver finds receivers by the handler interfaces they implement, so a
 * new system needs no change here.
 */
namespace MorvaneWorld.Analytics;

/// <summary>
/// Dispatches events to the analytics systems that handle their type, if the player has consented. Thread-safe; events from other threads
/// are delivered in the next tick.
/// </summary>
public sealed class AnalyticsModule(
    IReadOnlyList<IAnalyticsSystem> systems,
    IGameSettingsProvider settings,
    ISystemBridge systemBridge,
    IPermissionProvider permissions,
    SignalBus signalBus) : IModule, ITickable, IDisposable
{
    private readonly Lock relayLock = new();
    private List<Action> relay = [];
    private volatile bool hasConsent;
    private volatile bool isHandlingNewEvents = true;
    private int mainThreadId = -1;
    /// <summary>
    /// Kept even while nothing is collected, so that OnConsentChanged can report the id once the
    /// player agrees.
    /// </summary>
    private PlayerIdAssigned? playerId;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.AnalyticsModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/ANALYTICS_MODULE";

    /// <summary>While false, no data may be collected for analytics.</summary>
    public bool IsCollecting => hasConsent && isHandlingNewEvents;

    public void InitializeModule()
    {
        mainThreadId = Environment.CurrentManagedThreadId;
        hasConsent = settings.Analytics().IsEnabled;
        signalBus.Subscribe<AnalyticsChanged>(changed => OnConsentChanged(changed.Value));
        signalBus.Subscribe<ApplicationPaused>(Flush);
        signalBus.Subscribe<QualityEvent>(ThreadSafeHandleEvent);
        signalBus.Subscribe<BusinessEvent>(ThreadSafeHandleEvent);
        signalBus.Subscribe<AFDedicatedEvent>(ThreadSafeHandleEvent);
        signalBus.Subscribe<UniversalEvent>(ThreadSafeHandleEvent);
        signalBus.Subscribe<UniversalChainedEvent>(ThreadSafeHandleEvent<UniversalEvent>);
        signalBus.Subscribe<UserPropertyEvent>(ThreadSafeHandleEvent);
        signalBus.Subscribe<PlayerIdAssigned>(OnPlayerId);
        signalBus.Subscribe<LogSignal>(HandleLog);

        // Comes after the consent is loaded, since ThreadSafeHandleEvent would otherwise drop the
        // crash event.
        if (systemBridge.GetCrashFlag())
        {
            ThreadSafeHandleEvent(new QualityEvent("CRASH", ErrorSeverity.Critical));
            systemBridge.ClearCrashFlag();
        }

        // The callback ignores the answer: a refusal completes the initialization too.
        if (permissions.GetPermissionState(Permission.AppTracking) is PermissionState.Unknown or PermissionState.ShouldAskUser)
            permissions.GetPermission(Permission.AppTracking, _ => Initialized = true);
        else
            Initialized = true;
    }

    public void Tick()
    {
        List<Action> due;
        lock (relayLock)
        {
            if (relay.Count == 0)
                return;
            // Swapping the lists lets the actions run outside the lock, so other threads can queue
            // events meanwhile; those wait for the next tick.
            due = relay;
            relay = [];
        }

        foreach (var deliver in due)
            deliver();
    }

    /// <summary>
    /// Stops only new events. Those already in relay are still delivered, because Deliver does not
    /// check IsCollecting.
    /// </summary>
    public void SetHandlingNewEventsActive(bool active) => isHandlingNewEvents = active;

    public void ClearAllPendingEvents()
    {
        lock (relayLock)
            relay.Clear();
    }

    /// <summary>Deletes what was collected. The consent was the deleted player's, so nothing more is collected until the restart.</summary>
    public void ClearAllDataAndResetAppInstanceId()
    {
        hasConsent = false;
        playerId = null;
        ClearAllPendingEvents();
        foreach (var system in systems)
            Guard.Run(system.ResetData, system.GetType().Name);
    }

    public void Dispose()
    {
        // Relayed events must reach the systems before the last Flush, or they would not be
        // stored.
        Tick();
        hasConsent = false;
        Flush();
    }

    private void Flush()
    {
        foreach (var system in systems)
            Guard.Run(system.Flush, system.GetType().Name);
    }

    private void OnConsentChanged(bool consents)
    {
        if (consents == hasConsent)
            return;
        hasConsent = consents;
        if (!consents)
        {
            ClearAllPendingEvents();
            Flush();
            signalBus.SafeFire(new ResetGame());
        }
        else if (playerId is not null)
        {
            ThreadSafeHandleEvent(playerId);
        }
    }

    private void OnPlayerId(PlayerIdAssigned assigned)
    {
        // Records compare by value, so assigning the same id again reports nothing.
        if (assigned != playerId)
            ThreadSafeHandleEvent(playerId = assigned);
    }

    private void HandleLog(LogSignal line)
    {
        // Runs on the thread that fired the line. That works because its handler only adds to
        // AnalyticsFile, which accepts lines from any thread.
        Log.Info(line.Value);
        if (IsCollecting)
            Deliver(line);
    }

    private void ThreadSafeHandleEvent<T>(T sent)
    {
        if (!IsCollecting)
            return;
        if (Environment.CurrentManagedThreadId == mainThreadId)
        {
            Deliver(sent);
            return;
        }

        lock (relayLock)
            relay.Add(() => Deliver(sent));
    }

    private void Deliver<T>(T sent)
    {
        // The event's ToString goes to the log here, so a type that carries secrets must not print
        // them.
        MWLogger.Log(MWLoggerGroup.Analytics, $"{sent}");
        foreach (var handler in systems.OfType<IHandleEvent<T>>())
            Guard.Run(() => handler.HandleEvent(sent), handler.GetType().Name);
    }
}
