using MorvaneWorld.Analytics;
using MorvaneWorld.Core;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Platform;

/// <summary>
/// The time of the time servers, continued by the device's clock. It is synchronised again if either clock jumps or the game was suspended
/// for some time. The player has to wait until a server responds.
/// </summary>
public sealed class SyncedTime(SyncedTimeSettings settings, ITimeServers servers, IPreGamePopup popup, SignalBus signalBus)
    : ISyncedTimeSource, IWaitsForPlayer, ITickable, IDisposable
{
    private readonly List<TimeSyncRequest> requests = [];
    private readonly TimeUpdatedEventArgs arguments = new();
    private PreGamePopupContent? question;
    private TimeSyncRequest? check;
    private DateTimeOffset lastTick;
    private DateTimeOffset lastRequest;
    private bool isSyncing;
    private int unanswered;

    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent;

    public bool Initialized { get; private set; }

    public bool IsWaitingForPlayer => question is not null;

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
        if (!Initialized && !isSyncing)
            return;
        var passed = DeviceTime - lastTick;
        lastTick += passed;
        if (passed.Duration() > settings.ResyncMinimumBackgroundTime)
        {
            Synchronize();
            return;
        }

        if (!isSyncing)
            MoveTo(Now + passed);
        TakeAnswers();
        if (!isSyncing && HasServerClockJumped())
            Synchronize();
        if (isSyncing)
            RetryRequest();
        else
            TimeUpdatedEvent?.Invoke(this, arguments);
    }

    public void Dispose() => DropRequests();

    private void Synchronize()
    {
        // Discard pending requests, because their responses may be from before the gap.
        DropRequests();
        isSyncing = true;
        unanswered = 0;
        if (question is null)
            signalBus.Fire(new BlockInput(this));
        SendRequest();
    }

    private void SendRequest()
    {
        lastRequest = lastTick;
        requests.Add(new TimeSyncRequest(servers, lastTick));
    }

    /// <summary>Checks the servers' clock regularly in the background. A missing response is ignored.</summary>
    private bool HasServerClockJumped()
    {
        if (lastTick - lastRequest >= settings.CheckInterval)
        {
            check?.Dispose();
            lastRequest = lastTick;
            check = new TimeSyncRequest(servers, lastTick);
        }

        if (check?.Result is not { } time)
            return false;
        check = null;
        return (time - Now).Duration() > settings.LargestDeviation;
    }

    private void RetryRequest()
    {
        if (unanswered >= settings.RequestsBeforeQuestion && question is null)
            ShowNetworkPopup();
        if (requests.Count < settings.MaxTimeSyncRequests && lastTick - lastRequest >= settings.TimeSyncRequestRetryRate)
            SendRequest();
    }

    private void TakeAnswers()
    {
        for (var i = 0; i < requests.Count; i++)
        {
            var request = requests[i];
            if (!request.IsFinished && lastTick - request.StartTime < settings.TimeSyncRequestTimeout)
                continue;
            requests.RemoveAt(i--);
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
        MoveTo(time);
        if (isSyncing)
        {
            isSyncing = false;
            if (question is null)
                signalBus.Fire(new UnblockInput(this));
            else
                CloseQuestion();
        }

        Initialized = true;
    }

    private void MoveTo(DateTimeOffset time)
    {
        var isNewDay = time.Date != Now.Date;
        arguments.Time = Now = time;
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
        foreach (var request in requests)
            request.Dispose();
        requests.Clear();
        check?.Dispose();
        check = null;
    }
}
