using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Sockets;
using System.Text.Json;

namespace MorvaneWorld.Backend;

/// <summary>
/// Maintains the connection to the game server between <see cref="Start"/> and <see cref="Stop"/>, and reconnects when it is lost. Requests
/// are repeated until they are answered; the server executes each only once.
/// <para>Thread-safe. Responses are queued until the main thread calls <see cref="Deliver"/>.</para>
/// </summary>
public sealed class ClientWorker : IClientWorker, IStaticGameDataClient, IDisposable
{
    /// <summary>
    /// A server that closes so many connections in a row so soon does it because of a request. If its disk is full, it waits longer. A bad
    /// network, and a server that restarts or is full, also end a connection early, but not each.
    /// </summary>
    private const int HangUpsInRow = 3;
    private static readonly TimeSpan HangUpTime = TimeSpan.FromSeconds(2);

    /// <summary>In one request, because the server refuses long ones.</summary>
    private const int MaxAcknowledgements = 1000;

    /// <summary>
    /// Of received responses that the main thread has not handled. A server may send more than was requested, and would fill the memory.
    /// </summary>
    private const int MaxWaitingResponses = 32;
    private static readonly TimeSpan PauseOfReading = TimeSpan.FromMilliseconds(10);

    private readonly Lock gate = new();
    private readonly Outbox outbox = new();
    private readonly ConcurrentQueue<Action<ResponsePropagator>> incomingActions = new();
    private readonly ClientSettings settings;
    private readonly ServerLocator locator;
    private readonly IPlayerIdentity player;
    private readonly SignalBus signalBus;
    private readonly DataFolder folder;
    private readonly IConnectionConfiguration configuration;
    private readonly UnansweredRequests unanswered;

    /// <summary>In the order of arrival.</summary>
    private readonly List<long> received = [];

    private RequestRepeater repeater;
    private RequestStatusTracker? statusTracker;
    private CancellationTokenSource running = new();
    private long loadCellsId;

    /// <summary>Attempts can fail in the same way for hours, so a fault is only logged if the last one was another.</summary>
    private volatile string loggedFault = "";

    public ClientWorker(
        ClientSettings settings,
        ServerLocator locator,
        IPlayerIdentity player,
        SignalBus signalBus,
        DataFolder folder,
        IConnectionConfiguration configuration,
        UnansweredRequests unanswered)
    {
        this.settings = settings;
        this.locator = locator;
        this.player = player;
        this.signalBus = signalBus;
        this.folder = folder;
        this.configuration = configuration;
        this.unanswered = unanswered;
        repeater = new RequestRepeater(settings.Production.RetryIntervalSeconds, 0);
        signalBus.Subscribe<FetchStaticGameDataResponse>(() => MarkAnswered(StaticGameDataMethod.FETCH));
        signalBus.Subscribe<GetStaticDataUrlResponse>(() => MarkAnswered(StaticGameDataMethod.GET_DATA_URL));
    }

    /// <summary>True while requests are held back, because there is no connection or the handshake is not finished.</summary>
    public bool IsPaused => outbox.IsPaused;

    /// <summary>Completes when the last connection loop has stopped and its socket is closed.</summary>
    public Task Completion { get; private set; } = Task.CompletedTask;

    public void Start(long unixSeconds)
    {
        repeater = new RequestRepeater(settings.Production.RetryIntervalSeconds, unixSeconds);
        statusTracker?.Dispose();
        statusTracker = Random.Shared.Next(100) < configuration.Granularity
            ? new RequestStatusTracker(signalBus, folder, unixSeconds, settings.Production.RetryIntervalSeconds)
            : null;
        Reconnect();
    }

    /// <summary>Drops the connection, or the delay before the next attempt, and connects immediately. Pending requests are kept.</summary>
    public void Reconnect()
    {
        Stop();
        lock (gate)
        {
            running = new CancellationTokenSource();
            var before = Completion;
            var stop = running.Token;
            Completion = Task.Run(async () =>
            {
                await before;
                await KeepConnected(stop);
            });
        }
    }

    public void Stop()
    {
        lock (gate)
        {
            // Callbacks of the cancellation run on other threads, not inside this call.
            _ = running.CancelAsync();
            if (Disconnected())
                loggedFault = "";
        }
    }

    /// <summary>Switches to the testing servers, which accept newer clients. Returns false if they are already in use.</summary>
    public bool SwitchToTesting()
    {
        if (!locator.SwitchToTesting())
            return false;
        signalBus.SafeFire(new TryReconnect());
        return true;
    }

    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true)
    {
        MWLogger.Log(MWLoggerGroup.Netforge, $"{request.GetType().Name} {requestId}");
        lock (gate)
        {
            var frame = Pack(requestId, request);
            repeater.AddPendingRequest(requestId, frame);
            if (sendAnalytics)
                statusTracker?.TryAddPending(requestId, request, Now);
            outbox.Add(frame);
            unanswered.Add(requestId, request, frame);
        }
    }

    /// <summary>Sends a ping. It is useful only now, so it is neither queued nor retried.</summary>
    public void SendPing()
    {
        if (IsPaused)
            return;
        lock (gate)
            outbox.Add(Pack(RandomLong.Get(), new PingRequest(), isRetried: false));
    }

    /// <summary>Second part of the handshake: sends the player's cells. Other requests are held back until it is answered.</summary>
    public void WriteLoadCells(IReadOnlyList<ulong> cells)
    {
        lock (gate)
        {
            loadCellsId = RandomLong.Get();
            var request = new LoadCellsRequest(cells);
            statusTracker?.TryAddPending(loadCellsId, request, Now);
            outbox.SendHandshake(Pack(loadCellsId, request, isRetried: false));
        }
    }

    /// <summary>
    /// Releases the held requests if this is the response to the last <see cref="WriteLoadCells"/>, and not to that of an earlier
    /// connection.
    /// </summary>
    public bool Unpause(long loadCellsAnswer)
    {
        lock (gate)
        {
            if (loadCellsAnswer != loadCellsId)
                return false;
            foreach (var request in unanswered.Load(locator.PlayerKey, locator.IsTesting))
                repeater.AddPendingRequest(request.Id, request.Frame, isFromLastStart: true);
            outbox.Open(repeater.Unanswered.Select(request => request.Frame));
            return true;
        }
    }

    /// <summary>Requests the static game data. Retried until they arrive.</summary>
    public void SendStaticGameDataRequest(StaticGameDataRequest request)
    {
        lock (gate)
        {
            var frame = Frame.ToServer(Channel.STATIC_GAME_DATA, request);
            // Not measured, because it has no request id.
            repeater.AddPendingRequest((long)request.MethodId, frame);
            outbox.Add(frame);
        }
    }

    public string ToReachable(string address) => locator.ToReachable(address);

    /// <summary>Asks the server to delete this player.</summary>
    public void SendRemoveRequest() =>
        outbox.Add(Frame.ToServer(Channel.AUTHENTICATION, new AuthenticationRequest { MethodId = AuthenticationMethod.REMOVE }));

    /// <summary>Acknowledges the response with the next request.</summary>
    public void MarkResponseReceived(long id)
    {
        lock (gate)
        {
            repeater.MarkResponseReceived(id);
            unanswered.Answered(id);
            if (received.Count < ResponsePropagator.MaxRemembered)
                received.Add(id);
        }

        statusTracker?.TryCompleteRequest(id, Now);
    }

    /// <summary>Repeats requests that have waited too long, and shows the player that there is a delay.</summary>
    public void HandleRetries(long unixSeconds)
    {
        int repeated;
        lock (gate)
        {
            var due = repeater.GetMessagesToRepeat(unixSeconds);
            repeated = due.Count;
            foreach (var (id, frame) in due)
            {
                if (!IsForStaticData(id))
                    statusTracker?.HandleTimeout(id);
                outbox.AddAgain(frame);
            }
        }

        var isDelayed = repeated > 0 || IsPaused;
        unanswered.SaveDelayed(isConnected: !IsPaused);
        if (isDelayed)
            signalBus.SafeFire(new ShowPendingIndicator(this));
        else
            signalBus.SafeFire(new HidePendingIndicator(this));
    }

    /// <summary>Delivers all responses received so far.</summary>
    public void Deliver(ResponsePropagator propagator)
    {
        for (var waiting = incomingActions.Count; waiting > 0 && incomingActions.TryDequeue(out var action); waiting--)
            Guard.Run(() => action(propagator), "an answer of the server");
    }

    public void Dispose()
    {
        Stop();
        statusTracker?.Dispose();
        unanswered.Save();
    }

    private async Task KeepConnected(CancellationToken stop)
    {
        var pause = TimeSpan.Zero;
        var hangUps = 0;
        while (!stop.IsCancellationRequested)
        {
            var start = Stopwatch.GetTimestamp();
            try
            {
                if (pause > TimeSpan.Zero)
                    await Task.Delay(pause, stop);
                if (await locator.SetupServerAddress(stop) is not { } server)
                    return;
                await using var stream = await Connect(server, stop);
                MWLogger.Log(MWLoggerGroup.Netforge, $"Connected to {server.Host}:{server.Port}");
                outbox.Begin(Handshake.BuildAuthenticationRequest(player));
                await new ServerConnection(outbox, frame => HandleReceived(frame, stop)).Run(stream, stop);
            }
            catch (Exception) when (stop.IsCancellationRequested)
            {
                return;
            }
            catch (Exception exception)
            {
                // After any exception there must be another attempt, because nothing else would start one.
                if (exception.Message != loggedFault)
                    LogFault(exception);
                loggedFault = exception.Message;
            }

            var lasted = Stopwatch.GetElapsedTime(start) - pause;
            var wasOpen = Disconnected();
            hangUps = wasOpen && lasted < HangUpTime ? hangUps + 1 : 0;
            if (hangUps == HangUpsInRow)
                unanswered.CountHangUp();

            // Reconnect immediately after a working connection was lost, but with a growing delay if the server refuses it or soon closes it.
            if (wasOpen && lasted > settings.MaxReconnectPause)
            {
                pause = TimeSpan.Zero;
                loggedFault = "";
            }
            else
            {
                pause = pause == TimeSpan.Zero ? settings.ReconnectPause : Min(pause * 2, settings.MaxReconnectPause);
            }
        }
    }

    private static void LogFault(Exception exception)
    {
        if (exception is SocketException or IOException or HttpRequestException or OperationCanceledException or JsonException or ProtocolException)
            Log.Warning($"The connection to the game server failed: {exception.Message}");
        else
            Log.Exception(exception, "the connection to the game server");
    }

    /// <summary>Returns whether the connection was in use.</summary>
    private bool Disconnected()
    {
        lock (gate)
        {
            loadCellsId = 0;
            return outbox.Pause();
        }
    }

    private async Task<Stream> Connect(ServerAddress server, CancellationToken cancellation)
    {
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        timeout.CancelAfter(settings.ConnectTimeout);
        return await DirectConnection.OpenStream(server.Host, server.Port, server.WorldId, timeout.Token);
    }

    private async Task HandleReceived(Frame frame, CancellationToken stop)
    {
        while (incomingActions.Count >= MaxWaitingResponses)
            await Task.Delay(PauseOfReading, stop);
        if (FrameDecoder.Decode(frame, stop) is { } action)
            incomingActions.Enqueue(action);
    }

    /// <param name="isRetried">If not, it may be lost, so its acknowledgements are repeated with the next request.</param>
    private byte[] Pack(long id, IMethodMessageRequest request, bool isRetried = true)
    {
        long[] acknowledged = [.. unanswered.Acknowledgeable(received).Take(MaxAcknowledgements)];
        if (isRetried)
            received.RemoveAll(acknowledged.ToHashSet().Contains);
        var envelope = new ApiMessage { Type = ApiMessageType.REQUEST, Received = acknowledged, Id = id, MethodId = (int)request.GetMethodId() };
        return Frame.ToServer(Channel.API, envelope, request.Serialize().Unread);
    }

    /// <summary>Pending requests for static data have their method instead of an id. Ids are random and never that small.</summary>
    private static bool IsForStaticData(long id) => Enum.IsDefined((StaticGameDataMethod)id);

    private void MarkAnswered(StaticGameDataMethod method)
    {
        lock (gate)
            repeater.MarkResponseReceived((long)method);
    }

    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    private static TimeSpan Min(TimeSpan a, TimeSpan b) => a < b ? a : b;
}
