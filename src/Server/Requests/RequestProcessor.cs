using System.Collections.Concurrent;
using System.Net;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Shop;

namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Executes the requests of all players, one at a time. Each is atomic: its changes and its response are saved in one transaction, and
/// a repeated request gets the stored response. Slow work on the map is done outside of their queue, see <see cref="SlowWorkException"/>.
/// </summary>
internal sealed class RequestProcessor : IDisposable
{
    /// <summary>In seconds. How often the times of a connected player are compared with the clock, which may be moved.</summary>
    private const int TimesInterval = 60;

    private readonly SerialQueue queue = new();
    private readonly SerialQueue slowWork = new();
    private volatile bool isStopping;
    private readonly PlayerStore store;
    private readonly Accounts accounts;
    private readonly MethodTable methods;
    private readonly Action<string> log;
    private readonly bool skipsPrologue;
    private readonly Dictionary<long, PlayerSession> sessions = [];
    private readonly ConcurrentDictionary<string, bool> logged = [];

    /// <summary>Players without a connection whom the current request concerns. Their stored responses are not loaded.</summary>
    private readonly Dictionary<long, Player> visited = [];

    public RequestProcessor(ServerOptions options, Rulebook data, World world, ServerClock clock, MethodTable methods)
    {
        Data = data;
        World = world;
        Clock = clock;
        Random = options.Random;
        this.methods = methods;
        log = options.Log;
        skipsPrologue = options.SkipsPrologue;
        CreateFolder(options.PlayersFolder);
        store = StoreRecovery.Open(Path.Combine(options.PlayersFolder, "players.db"), Report, log, options.Clock);
        clock.Offset = store.ClockOffset;
        if (clock.Offset != TimeSpan.Zero)
            log(FormattableString.Invariant(
                $"The clock of the game is {clock.Offset.TotalHours:0.#} hours ahead, because it was moved. The command \"skip 0\" sets it back."));
        accounts = new Accounts(store, clock);
        Store = new SimulatedStore(store.ReceiptKey);

        void Report(StorageEvent happened)
        {
            options.Log(happened.ToString());
            options.OnStorageEvent(happened);
        }
    }

    public Rulebook Data { get; }
    public World World { get; }
    public SimulatedStore Store { get; }
    public GetWeatherResponse.WeatherCode? ForcedWeather { get; set; }
    public ServerClock Clock { get; }

    public Random Random { get; }

    /// <summary>Signs a player in by account id if there is one, else by device id. Returns null if that fails.</summary>
    /// <param name="from">The address of the client.</param>
    public Task<long?> Connect(string deviceId, string accountId, IPAddress from) => queue.Run(Sender.At(from), () =>
    {
        var player = accountId.Length > 0 ? accounts.FindAccount(accountId) : accounts.EnterDevice(deviceId, from);
        if (player is { } id && LoadSession(id) is var session && session.Connections++ == 0)
        {
            RepairTimes(session.Player);
            session.TimesRepaired = Clock.Seconds;
        }

        return player;
    });

    public Task Disconnect(long player) => queue.Run(Sender.Server, () =>
        sessions.TryGetValue(player, out var session) && --session.Connections <= 0 && sessions.Remove(player));

    /// <summary>The player id of an account or device, also of a device that has not connected yet. Null for a malformed key.</summary>
    public Task<long?> FindPlayerId(string key, IPAddress from) => queue.Run(Sender.At(from), () => accounts.FindOrReserveId(key));

    public Task<string?> SignIn(string mail, string deviceId, IPAddress from) =>
        queue.Run(Sender.At(from), () => accounts.SignIn(mail, deviceId, from));

    /// <summary>Moves the game's clock, also for later starts of the server.</summary>
    public Task MoveClock(TimeSpan offset) => queue.Run(Sender.Server, () =>
    {
        // First, because it fails if the disk is full.
        store.ClockOffset = offset;
        Clock.Offset = offset;
        return offset;
    });

    /// <inheritdoc cref="PlayerStore.Keep"/>
    public Task<byte[]> Keep(string name, Func<byte[]> create) => queue.Run(Sender.Server, () => store.Keep(name, create));

    /// <summary>Deletes a player with all sign-in keys.</summary>
    public Task Delete(long player) => queue.Run(Sender.Server, () =>
    {
        store.Transact(() => store.Delete(player));
        return sessions.Remove(player);
    });

    /// <summary>Executes a request, or returns the stored response of a repeated one. The result is a sequence of encoded frames.</summary>
    public async Task<byte[]> Execute(Sender sender, ApiMessage envelope, ByteBuffer body)
    {
        if (envelope.Type != ApiMessageType.REQUEST)
            throw new ProtocolException($"A client sent a message of type {envelope.Type}");
        if (FindMethod(envelope) is not { } entry || Read(entry, body) is not { } request)
            return RefuseUnread(envelope);
        var slowResults = new SlowResults();
        while (true)
        {
            try
            {
                return await queue.Run(sender, () => Execute(sender.Player, envelope, entry, request, slowResults)).ConfigureAwait(false);
            }
            catch (SlowWorkException slow)
            {
                if (!await TryDo(sender, slow, entry.Method).ConfigureAwait(false))
                    return Frame(envelope.Id, entry.NewFailure());
            }
        }
    }

    /// <summary>Null for a method that this server does not know.</summary>
    public static MethodEntry? FindMethod(ApiMessage request) =>
        MethodCatalogue.Find(request.MethodId) is { HasRequest: true, HasResponse: true } entry ? entry : null;

    /// <summary>Any player by id. Call it only while a request is executed.</summary>
    public Player? Find(long id) =>
        sessions.TryGetValue(id, out var session) ? session.Player
        : visited.TryGetValue(id, out var known) ? known
        : store.Exists(id) ? visited[id] = LoadPlayer(id)
        : null;

    /// <summary>Cancels the requests that wait for slow work. Clients repeat them at the next start.</summary>
    public void CancelSlowWork() => isStopping = true;

    public void Dispose()
    {
        CancelSlowWork();
        slowWork.Dispose();
        queue.Dispose();
        store.Dispose();
    }

    private async Task<bool> TryDo(Sender sender, SlowWorkException slow, Method method)
    {
        try
        {
            return await slowWork.Run(sender, () => isStopping ? throw new OperationCanceledException() : slow.Do()).ConfigureAwait(false);
        }
        catch (Exception e) when (!isStopping)
        {
            LogFailure(method, e);
            return false;
        }
    }

    private byte[] Execute(long player, ApiMessage envelope, MethodEntry entry, MethodMessageRequestBase request, SlowResults slowResults)
    {
        var session = LoadSession(player);
        try
        {
            FollowClock(session);
            session.Acknowledge(envelope.Received, Clock.Seconds);
            return session.FindAnswer(envelope.Id) ?? Execute(session, envelope.Id, entry, request, slowResults);
        }
        finally
        {
            visited.Clear();
            // The connection has ended while the request was waiting.
            if (session.Connections == 0)
                sessions.Remove(player);
        }
    }

    private byte[] Execute(PlayerSession session, long id, MethodEntry entry, MethodMessageRequestBase request, SlowResults slowResults)
    {
        slowResults.Restart();
        var context = new RequestContext(this, session.Player, slowResults);
        var response = Invoke(context, entry, request, out var effects);
        byte[] frames =
        [
            .. Frame(id, response),
            .. context.Notifications.SelectMany(message => Frame(System.Random.Shared.NextInt64(1, long.MaxValue), message)),
        ];
        if (effects == Effects.Once)
            Save(context, session, id, frames);
        else if (effects == Effects.Repeatable)
            Save([.. context.ChangedPlayers]);
        return frames;
    }

    /// <summary>Null for a body that is too short.</summary>
    private MethodMessageRequestBase? Read(MethodEntry entry, ByteBuffer body)
    {
        try
        {
            return entry.ReadRequest(body);
        }
        catch (ProtocolException)
        {
            LogOnce($"Refused an unreadable request {entry.Method}");
            return null;
        }
    }

    private void LogFailure(Method method, Exception e) => LogOnce($"{method} failed: {e}", $"{method} {e.StackTrace}");

    /// <summary>Games send some requests every few seconds, and would fill the disk with a fault in one of them.</summary>
    /// <param name="fault">Identifies a line that contains other values each time.</param>
    private void LogOnce(string line, string? fault = null)
    {
        if (logged.TryAdd(fault ?? line, true))
            log(line);
    }

    /// <summary>
    /// For an unknown method, or a request that is unreadable or too large. If the connection were closed, the client would reconnect and repeat
    /// the request. So the response has an empty body, which the client reads as a failed response.
    /// </summary>
    private static byte[] RefuseUnread(ApiMessage request) => Protocol.Frame.ToClient(
        Channel.API, new ApiMessage { Type = ApiMessageType.RESPONSE, Id = request.Id, MethodId = request.MethodId });

    private static byte[] Frame(long id, MethodMessageResponseBase response) => Protocol.Frame.ToClient(
        Channel.API,
        new ApiMessage { Type = ApiMessageType.RESPONSE, Id = id, MethodId = (int)response.GetMethodId() },
        Wire.Serialize(response).Unread);

    private MethodMessageResponseBase Invoke(
        RequestContext context, MethodEntry entry, MethodMessageRequestBase request, out Effects effects)
    {
        var handler = methods.Find(entry.Method, out effects);
        MethodMessageResponseBase? response = null;
        try
        {
            response = handler?.Invoke(context, request);
            if (response is not null && !context.IsRefused)
                return response;
        }
        catch (SlowWorkException)
        {
            Revert(context);
            throw;
        }
        catch (Exception e)
        {
            LogFailure(entry.Method, e);
        }

        Revert(context);
        return response ?? entry.NewFailure();
    }

    private static void Revert(RequestContext context)
    {
        context.Notifications.Clear();
        context.DeletesPlayer = false;
        foreach (var player in context.ChangedPlayers)
            player.Revert();
    }

    private void Save(RequestContext context, PlayerSession session, long request, byte[] frames)
    {
        if (context.DeletesPlayer)
        {
            store.Transact(() => store.Delete(context.Player.Id));
            sessions.Remove(context.Player.Id);
            return;
        }

        var expired = session.RemoveExpired(Clock.Seconds);
        Save([.. context.ChangedPlayers], () =>
        {
            store.SaveAnswer(session.Player.Id, new(request, frames, Clock.Seconds));
            foreach (var old in expired)
                store.DeleteAnswer(session.Player.Id, old);
        });
        session.Store(request, frames);
    }

    /// <summary>
    /// Repairs the times of a connected player after the clock has been moved. Their game asks for them when it has noticed that too.
    /// </summary>
    private void FollowClock(PlayerSession session)
    {
        if (Clock.Seconds - session.TimesRepaired is >= 0 and < TimesInterval)
            return;
        session.TimesRepaired = Clock.Seconds;
        RepairTimes(session.Player);
    }

    private void RepairTimes(Player player)
    {
        StoredTimes.Limit(new RequestContext(this, player));
        try
        {
            Save([player]);
        }
        catch (StorageException)
        {
            // Reported. The player can enter anyway, and the next time may succeed.
        }
    }

    private static List<(long Player, IPart Part, byte[] Data)> ChangesOf(IReadOnlyList<Player> players) =>
        [.. players.SelectMany(player => player.FindChanges().Select(change => (player.Id, change.Part, change.Data)))];

    /// <param name="saveResponse">Called in the transaction.</param>
    private void Save(IReadOnlyList<Player> players, Action? saveResponse = null)
    {
        var changes = ChangesOf(players);
        if (changes.Count == 0 && saveResponse is null)
            return;
        try
        {
            store.Transact(() =>
            {
                foreach (var (player, part, data) in changes)
                    store.SavePart(player, part.Name, data);
                saveResponse?.Invoke();
            });
        }
        catch
        {
            foreach (var player in players)
                player.Revert();
            throw;
        }

        foreach (var (_, part, data) in changes)
            part.MarkSaved(data);
    }

    private PlayerSession LoadSession(long id)
    {
        if (sessions.TryGetValue(id, out var known))
            return known;
        if (!store.Exists(id))
            throw new ProtocolException("The player was deleted");
        return sessions[id] = new PlayerSession(LoadPlayer(id), store.LoadAnswers(id));
    }

    private Player LoadPlayer(long id)
    {
        var player = new Player(id, store.LoadParts(id));
        if (player.IsNew)
        {
            NewPlayerSetup.Apply(new RequestContext(this, player), skipsPrologue);
            Save([player]);
        }

        return player;
    }

    private static void CreateFolder(string path)
    {
        if (File.Exists(path))
            throw new IOException($"{path} is a file, but the players need a folder there.");
        try
        {
            PrivateFolder.Create(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException(new StorageEvent(StorageEventKind.NotWritable, path).ToString(), e);
        }
    }
}
