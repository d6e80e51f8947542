/*
 * Keeps Now by adding the device time between ticks to the last server answer. InitializeModule
 * starts the first synchronisation, and Tick then drives everything: it collects answers, sends
 * retries and checks the servers' clock. While isSyncingTime is set, Now stands still and
 * TimeUpdatedEvent is not raised, until Apply takes an answer.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Platform;

/// <summary>
/// The time of the time servers, continued by the device's clock. It is synchronised again if either clock jumps or the game was suspended
/// for some time. The player has to wait until a server responds.
/// </summary>
public sealed class SyncedTime(SyncedTimeSettings settings, ITimeServers servers, IPreGamePopup popup, SignalBus signalBus)
    : ISyncedTimeSource, IModule, ITickable, IDisposable
{
    private readonly List<TimeSyncRequest> timeSyncRequests = [];
    private readonly TimeUpdatedEventArgs timeUpdatedEventArgs = new();
    private PreGamePopupContent? question;
    private TimeSyncRequest? check;
    private DateTimeOffset lastTick;

    /// <summary>The time of the last request, answered or not.</summary>
    private DateTimeOffset lastSyncTime;
    private bool isSyncingTime;
    /// <summary>
    /// Counts failed or timed-out requests since the last Synchronize.
    /// </summary>
    private int unanswered;

    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;

    /// <summary>
    /// Stays true during later synchronisations, so it does not tell whether Now is currently
    /// advancing.
    /// </summary>
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.SyncedTimeModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/SYNCED_TIME";

    public DateTimeOffset Now { get; private set; }

    private static DateTimeOffset DeviceTime => Host.Current.Clock.UtcNow;

    public void InitializeModule()
    {
        signalBus.SafeFire(new QualityEvent("Trying to initialize SyncedTime.", ErrorSeverity.Info));
        lastTick = DeviceTime;
        Synchronize();
    }

    public void Hide()
    {
    }

    public void Resume()
    {
    }

    public void Tick()
    {
        // Both are false only before InitializeModule, when lastTick would still be in the year 1.
        if (!Initialized && !isSyncingTime)
            return;
        var passed = DeviceTime - lastTick;
        // This is the device time read above. Reading the clock again would lose the time between
        // the two reads.
        lastTick += passed;
        // Duration drops the sign, so a device clock set back by a minute counts like a minute of
        // sleep.
        if (passed.Duration() > settings.ResyncMinimumBackgroundTime)
        {
            Synchronize();
            return;
        }

        // Now has to include this frame before answers are compared with it.
        if (!isSyncingTime)
            MoveTo(Now + passed);
        HandleTimeSyncRequests();
        if (!isSyncingTime && HasServerClockJumped())
            Synchronize();
        if (isSyncingTime)
            RetryRequest();
        else
            TimeUpdatedEvent?.Invoke(this, timeUpdatedEventArgs);
    }

    public void Dispose() => DropRequests();

    private void Synchronize()
    {
        // Discard pending requests, because their responses may be from before the gap.
        DropRequests();
        isSyncingTime = true;
        unanswered = 0;
        // With the question open, input is already unblocked and must stay so for its button.
        if (question is null)
            signalBus.Fire(new BlockInput(this));
        SendRequest();
    }

    private void SendRequest()
    {
        lastSyncTime = lastTick;
        timeSyncRequests.Add(new TimeSyncRequest(servers, lastTick));
    }

    /// <summary>Checks the servers' clock regularly in the background. A missing response is ignored.</summary>
    private bool HasServerClockJumped()
    {
        // If CheckInterval is null, this comparison is false and no check is sent.
        if (lastTick - lastSyncTime >= settings.CheckInterval)
        {
            check?.Dispose();
            lastSyncTime = lastTick;
            check = new TimeSyncRequest(servers, lastTick);
        }

        if (check?.Result is not { } time)
            return false;
        check = null;
        // The checked time is not applied here; a large difference only makes Tick synchronise.
        return (time - Now).Duration() > settings.MaxDeviation;
    }

    private void RetryRequest()
    {
        if (unanswered >= settings.RequestsBeforeQuestion && question is null)
            ShowNetworkPopup();
        // With the default settings and no answers, requests start at about 0, 0.5 and 1 s, time
        // out after 10 s each and are replaced, so the sixth failure and the question come after
        // about 21 s.
        if (timeSyncRequests.Count < settings.MaxTimeSyncRequests && lastTick - lastSyncTime >= settings.TimeSyncRequestRetryRate)
            SendRequest();
    }

    private void HandleTimeSyncRequests()
    {
        for (var i = 0; i < timeSyncRequests.Count; i++)
        {
            var request = timeSyncRequests[i];
            if (!request.IsFinished && lastTick - request.StartTime < settings.TimeSyncRequestTimeout)
                continue;
            // The next request moves to this index, so i steps back to avoid skipping it.
            timeSyncRequests.RemoveAt(i--);
            if (request.Result is { } time)
                Apply(time);
            else
                unanswered++;
            request.Dispose();
        }
    }

    private void Apply(DateTimeOffset time)
    {
        if (!Initialized)
            signalBus.SafeFire(new QualityEvent("SyncedTime initialized successfully.", ErrorSeverity.Info));
        // Now stood still while synchronising, so an hour of sleep appears as a jump of about 60
        // minutes. The first answer has no earlier time to compare with.
        var jump = Initialized ? time - Now : TimeSpan.Zero;
        MoveTo(time);
        // Requests left in the list may answer after the first one. They still correct Now, but
        // the waiting has already ended.
        if (isSyncingTime)
        {
            isSyncingTime = false;
            if (question is null)
                signalBus.Fire(new UnblockInput(this));
            else
                CloseQuestion();
        }

        Initialized = true;
        if (jump.Duration() > settings.MaxDeviation)
            signalBus.SafeFire(new ClockJumped(IsBack: jump < TimeSpan.Zero));
    }

    private void MoveTo(DateTimeOffset time)
    {
        // Now starts in the year 1, so the first answer also fires NewDaySignal. Now is set before
        // the signal so that handlers read the new date.
        var isNewDay = time.Date != Now.Date;
        Now = time;
        timeUpdatedEventArgs.Time = time;
        if (isNewDay)
            signalBus.SafeFire(new NewDaySignal());
    }

    /// <summary>Shows a message while requests continue. It is closed when a server responds.</summary>
    private void ShowNetworkPopup()
    {
        question = new PreGamePopupContent(
            Texts.Translate("UI/UI/POPUP/NETWORK_NOT_AVAILABLE/TITLE"),
            Texts.Translate("UI/UI/POPUP/NETWORK_NOT_AVAILABLE/DESCRIPTION"),
            Texts.Translate("COMMON/RETRY"),
            () =>
            {
                // Closing first sets question to null, so Synchronize blocks input again.
                CloseQuestion();
                Synchronize();
            })
        {
            Icon = settings.NetworkIcon,
        };
        popup.Show(question);
        // Input must be unblocked so that the player can press the button.
        signalBus.Fire(new UnblockInput(this));
    }

    private void CloseQuestion()
    {
        popup.Close(question!);
        question = null;
    }

    private void DropRequests()
    {
        foreach (var request in timeSyncRequests)
            request.Dispose();
        timeSyncRequests.Clear();
        check?.Dispose();
        check = null;
    }
}
