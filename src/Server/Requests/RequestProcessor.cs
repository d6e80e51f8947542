using System.Collections.Concurrent;
using System.Net;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Shop;

namespace MorvaneWorld.Server.Requests;

/// <summary>
/// Executes the requests of all players, one at a time. Each is atomic: its changes and its response are saved in one transaction, and
/// a repeated request gets the stored response.
/// </summary>
internal sealed class RequestProcessor : IDisposable
{
    private readonly SerialQueue queue = new();
    private readonly PlayerStore store;
    private readonly Accounts accounts;
    private readonly MethodTable methods;
    private readonly Action<string> log;
    private readonly bool skipsPrologue;
    private readonly Dictionary<long, PlayerSession> sessions = [];
    private readonly ConcurrentDictionary<Method, bool> unreadable = [];

    /// <summary>Players loaded from the database for the current request. Unless connected, they are unloaded after it.</summary>
    private readonly List<long> loaded = [];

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
    public Task<long?> Connect(string deviceId, string accountId, IPAddress from) => queue.Run(() =>
    {
        var player = accountId.Length > 0 ? accounts.FindAccount(accountId) : accounts.EnterDevice(deviceId, from);
        if (player is { } id && LoadSession(id) is var session && session.Connections++ == 0)
            RepairTimes(session.Player);
        return player;
    });

    public Task Disconnect(long player) => queue.Run(() =>
        sessions.TryGetValue(player, out var session) && --session.Connections <= 0 && sessions.Remove(player));

    /// <summary>The player id of an account or device, also of a device that has not connected yet. Null for a malformed key.</summary>
    public Task<long?> FindPlayerId(string key) => queue.Run(() => accounts.FindOrReserveId(key));

    public Task<string?> SignIn(string mail, string deviceId, IPAddress from) => queue.Run(() => accounts.SignIn(mail, deviceId, from));

    /// <summary>Moves the game's clock, also for later starts of the server.</summary>
    public Task MoveClock(TimeSpan offset) => queue.Run(() =>
    {
        // First, because it fails if the disk is full.
        store.ClockOffset = offset;
        Clock.Offset = offset;
        return offset;
    });

    /// <inheritdoc cref="PlayerStore.Keep"/>
    public Task<byte[]> Keep(string name, Func<byte[]> create) => queue.Run(() => store.Keep(name, create));

    /// <summary>Deletes a player with all sign-in keys.</summary>
    public Task Delete(long player) => queue.Run(() =>
    {
        store.Transact(() => store.Delete(player));
        return sessions.Remove(player);
    });

    /// <summary>Executes a request, or returns the stored response of a repeated one. The result is a sequence of encoded frames.</summary>
    public async Task<byte[]> Execute(long player, ApiMessage envelope, ByteBuffer body)
    {
        if (envelope.Type != ApiMessageType.REQUEST)
            throw new ProtocolException($"A client sent a message of type {envelope.Type}");
        if (FindMethod(envelope) is not { } entry || Read(entry, body) is not { } request)
            return RefuseUnread(envelope);
        await PrepareMap(player, request).ConfigureAwait(false);
        return await queue.Run(() =>
        {
            var session = LoadSession(player);
            session.Acknowledge(envelope.Received, Clock.Seconds);
            return session.FindAnswer(envelope.Id) ?? Execute(session, envelope.Id, entry, request);
        }).ConfigureAwait(false);
    }

    /// <summary>Null for a method that this server does not know.</summary>
    public static MethodEntry? FindMethod(ApiMessage request) =>
        MethodCatalogue.Find(request.MethodId) is { HasRequest: true, HasResponse: true } entry ? entry : null;

    /// <summary>Any player by id. Call it only while a request is executed.</summary>
    public Player? Find(long id) => sessions.ContainsKey(id) || store.Exists(id) ? LoadSession(id).Player : null;

    public void Dispose()
    {
        queue.Dispose();
        store.Dispose();
    }

    /// <summary>Computing new map cells is slow, so it is done before the request is queued, where it delays no other player.</summary>
    private async Task PrepareMap(long player, MethodMessageRequestBase request)
    {
        var cells = request switch
        {
            LoadCellsRequest load => MapRules.ReadCells(load.CellIds),
            GetLocationsByCellRequest get => MapRules.ReadCells(get.CellIds),
            GetWeatherRequest weather =>
                await queue.Run(() => MapRules.CellsWithGivers(LoadSession(player).Player, weather)).ConfigureAwait(false),
            _ => null,
        };
        if (cells is { Count: > 0 })
            await World.Prepare(cells, (int)Clock.Seconds).ConfigureAwait(false);
    }

    private byte[] Execute(PlayerSession session, long id, MethodEntry entry, MethodMessageRequestBase request)
    {
        var context = new RequestContext(this, session.Player);
        var response = Invoke(context, entry, request, out var changes);
        byte[] frames =
        [
            .. Frame(id, response),
            .. context.Notifications.SelectMany(message => Frame(System.Random.Shared.NextInt64(1, long.MaxValue), message)),
        ];
        if (changes)
            Save(context, session, id, frames);
        foreach (var other in loaded)
            if (sessions.GetValueOrDefault(other) is { Connections: 0 })
                sessions.Remove(other);
        loaded.Clear();
        return frames;
    }

    /// <summary>Null for a body that is too short. Each method is logged once, so that a client cannot fill the log.</summary>
    private MethodMessageRequestBase? Read(MethodEntry entry, ByteBuffer body)
    {
        try
        {
            return entry.ReadRequest(body);
        }
        catch (ProtocolException)
        {
            if (unreadable.TryAdd(entry.Method, true))
                log($"Refused an unreadable request {entry.Method}");
            return null;
        }
    }

    /// <summary>
    /// For an unknown method or an unreadable request. If the connection were closed, the client would reconnect and repeat the request. So
    /// the response has an empty body, which the client reads as a failed response.
    /// </summary>
    private static byte[] RefuseUnread(ApiMessage request) => Protocol.Frame.ToClient(
        Channel.API, new ApiMessage { Type = ApiMessageType.RESPONSE, Id = request.Id, MethodId = request.MethodId });

    private static byte[] Frame(long id, MethodMessageResponseBase response) => Protocol.Frame.ToClient(
        Channel.API,
        new ApiMessage { Type = ApiMessageType.RESPONSE, Id = id, MethodId = (int)response.GetMethodId() },
        Wire.Serialize(response).Unread);

    private MethodMessageResponseBase Invoke(
        RequestContext context, MethodEntry entry, MethodMessageRequestBase request, out bool changes)
    {
        var handler = methods.Find(entry.Method, out changes);
        MethodMessageResponseBase? response = null;
        try
        {
            response = handler?.Invoke(context, request);
            if (response is not null && !context.IsRefused)
                return response;
        }
        catch (Exception e)
        {
            log($"{entry.Method} failed: {e}");
        }

        context.Notifications.Clear();
        context.DeletesPlayer = false;
        foreach (var player in context.ChangedPlayers)
            player.Revert();
        return response ?? entry.NewFailure();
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

    private void RepairTimes(Player player)
    {
        StoredTimes.Limit(new RequestContext(this, player));
        if (ChangesOf([player]) is not { Count: > 0 } changes)
            return;
        try
        {
            Save([player], changes, () => { });
        }
        catch (StorageException)
        {
            // Reported. The player can enter anyway, and the next time may succeed.
        }
    }

    private static List<(long Player, IPart Part, byte[] Data)> ChangesOf(IReadOnlyList<Player> players) =>
        [.. players.SelectMany(player => player.FindChanges().Select(change => (player.Id, change.Part, change.Data)))];

    private void Save(IReadOnlyList<Player> players, Action saveResponse) => Save(players, ChangesOf(players), saveResponse);

    private void Save(IReadOnlyList<Player> players, List<(long Player, IPart Part, byte[] Data)> changes, Action saveResponse)
    {
        try
        {
            store.Transact(() =>
            {
                foreach (var (player, part, data) in changes)
                    store.SavePart(player, part.Name, data);
                saveResponse();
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
        var player = new Player(id, store.LoadParts(id));
        if (player.IsNew)
        {
            NewPlayerSetup.Apply(new RequestContext(this, player), skipsPrologue);
            Save([player], () => { });
        }

        loaded.Add(id);
        return sessions[id] = new PlayerSession(player, store.LoadAnswers(id));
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
