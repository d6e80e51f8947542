using System.Net;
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
    private readonly SerialQueue queue = new();
    private readonly SerialQueue slowWork = new();
    private readonly PlayerStore store;
    private readonly LoadedPlayers players;
    private readonly Accounts accounts;
    private readonly MethodTable methods;
    private readonly FaultLog faults;
    private volatile bool isStopping;

    public RequestProcessor(ServerOptions options, Rulebook data, World world, ServerClock clock, MethodTable methods)
    {
        Data = data;
        World = world;
        Clock = clock;
        Random = options.Random;
        SimulatesInvitations = options.SimulatesInvitations;
        this.methods = methods;
        faults = new FaultLog(options.Log);
        store = new PlayerStore(Path.Combine(options.PlayersFolder, "players.db"), Report, options.Log, options.Clock, options.Flush);
        clock.Offset = store.ClockOffset;
        if (clock.Offset != TimeSpan.Zero)
            options.Log(FormattableString.Invariant(
                $"The clock of the game is {clock.Offset.TotalHours:0.#} hours ahead, because it was moved. The command \"skip 0\" sets it back."));
        players = new LoadedPlayers(store, clock, player => new RequestContext(this, player), options.SkipsPrologue);
        try
        {
            KnownDevice = options.OnlyDevice is { } stored ? OwnDevice.Find(store, stored) : null;
            var onlyDevice = KnownDevice ?? options.OnlyDevice;
            NeedsSignIn = onlyDevice is not null && store.HasAccounts
                && store.FindKey(KeyKind.Device, Accounts.Hash(onlyDevice)) is null;
            accounts = new Accounts(store, clock, onlyDevice);
        }
        catch
        {
            store.Dispose();
            throw;
        }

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

    /// <inheritdoc cref="ServerOptions.SimulatesInvitations"/>
    public bool SimulatesInvitations { get; }

    /// <inheritdoc cref="GameServer.KnownDevice"/>
    public string? KnownDevice { get; }

    /// <inheritdoc cref="GameServer.NeedsSignIn"/>
    public bool NeedsSignIn { get; }

    /// <summary>Signs a player in by account id if there is one, else by device id. Returns null if that fails.</summary>
    /// <param name="from">The address of the client.</param>
    public Task<Sender?> Connect(string deviceId, string accountId, IPAddress from) => Run(Sender.At(from), Sender? () =>
    {
        if (!accounts.CanEnter(deviceId)
            || (accountId.Length > 0 ? accounts.FindAccount(accountId) : accounts.EnterDevice(deviceId, from)) is not { } player)
            return null;
        players.Connect(player);
        return Sender.At(from) with { Player = player };
    });

    /// <summary>Does not wait for the disk, because nobody is told.</summary>
    public Task Disconnect(long player) => Begin(Sender.Server, () =>
    {
        players.Disconnect(player);
        return true;
    });

    /// <summary>The player id of an account or device, also of a device that has not connected yet. Null for a malformed key.</summary>
    public Task<long?> FindPlayerId(string key, IPAddress from) => Run(Sender.At(from), () => accounts.FindOrReserveId(key));

    /// <summary>Whether the device with this key cannot enter now. Never true for those who have played here before.</summary>
    public Task<bool> IsFullFor(string key, IPAddress from) => Run(Sender.At(from), () =>
    {
        var refusal = accounts.FindRefusal(key, from);
        if (refusal is not null)
            faults.Write($"New players are refused. {refusal}");
        return refusal is not null;
    });

    public Task<string?> SignIn(string mail, string deviceId, IPAddress from) =>
        Run(Sender.At(from), () => accounts.SignIn(mail, deviceId, from));

    /// <summary>Moves the game's clock, also for later starts of the server.</summary>
    public Task MoveClock(TimeSpan offset) => Run(Sender.Server, () =>
    {
        // First, because it fails if the disk is full.
        store.ClockOffset = offset;
        Clock.Offset = offset;
    });

    /// <inheritdoc cref="PlayerStore.HasMapFile"/>
    public Task<bool> HasMapFile() => Run(Sender.Server, () => store.HasMapFile);

    public Task SetHasMapFile(bool value) => Run(Sender.Server, () =>
    {
        if (value != store.HasMapFile)
            store.HasMapFile = value;
    });

    /// <inheritdoc cref="PlayerStore.Keep"/>
    public Task<byte[]> Keep(string name, Func<byte[]> create) => Run(Sender.Server, () => store.Keep(name, create));

    /// <summary>Deletes a player with all sign-in keys.</summary>
    public Task Delete(long player) => Run(Sender.Server, () => players.Delete(player));

    /// <summary>Executes a request, or returns the stored response of a repeated one.</summary>
    /// <param name="cancel">While the request waits for its turn.</param>
    /// <returns>A sequence of encoded frames, to be sent when the second task has completed. See <see cref="PlayerStore.Saved"/>.</returns>
    public async Task<(byte[] Frames, Task Saved)> Execute(Sender sender, ApiMessage envelope, ByteBuffer body, CancellationToken cancel = default)
    {
        if (envelope.Type != ApiMessageType.REQUEST)
            throw new ProtocolException($"A client sent a message of type {envelope.Type}");
        if (FindMethod(envelope) is not { } entry || Read(entry, body) is not { } request)
            return (Refuse(envelope), Task.CompletedTask);
        var slowResults = new SlowResults();
        while (true)
        {
            try
            {
                return await Begin(sender, () => Execute(sender.Player, envelope, entry, request, slowResults), cancel).ConfigureAwait(false);
            }
            catch (SlowWorkException slow)
            {
                if (!await TryDo(sender, slow, entry.Method, cancel).ConfigureAwait(false))
                    return (Frame(envelope.Id, entry.NewFailure()), Task.CompletedTask);
            }
        }
    }

    /// <summary>Null for a method that this server does not know.</summary>
    public static MethodEntry? FindMethod(ApiMessage request) =>
        MethodCatalogue.Find(request.MethodId) is { HasRequest: true, HasResponse: true } entry ? entry : null;

    /// <inheritdoc cref="LoadedPlayers.Find"/>
    public Player? Find(long id) => players.Find(id);

    /// <summary>Cancels the requests that wait for slow work. Clients repeat them at the next start.</summary>
    public void CancelSlowWork() => isStopping = true;

    public void Dispose()
    {
        CancelSlowWork();
        slowWork.Dispose();
        queue.Dispose();
        store.Dispose();
    }

    /// <summary>Works with players when it is the sender's turn. The result must not be told before the second task has completed.</summary>
    private Task<(T Result, Task Saved)> Begin<T>(Sender sender, Func<T> work, CancellationToken cancel = default) => queue.Run(sender, () =>
    {
        if (store.TryReopen())
            players.Forget();
        return (store.Run(work), store.Saved);
    }, cancel);

    /// <summary>Works with players when it is the sender's turn, and waits until the changes are on the disk.</summary>
    private async Task<T> Run<T>(Sender sender, Func<T> work)
    {
        var (result, saved) = await Begin(sender, work).ConfigureAwait(false);
        await saved.ConfigureAwait(false);
        return result;
    }

    private Task Run(Sender sender, Action work) => Run(sender, () =>
    {
        work();
        return true;
    });

    private async Task<bool> TryDo(Sender sender, SlowWorkException slow, Method method, CancellationToken cancel)
    {
        try
        {
            return await slowWork.Run(sender, () => isStopping ? throw new OperationCanceledException() : slow.Do(), cancel)
                .ConfigureAwait(false);
        }
        catch (Exception e) when (!isStopping && e is not OperationCanceledException)
        {
            faults.Write(method, e);
            return false;
        }
    }

    private byte[] Execute(long player, ApiMessage envelope, MethodEntry entry, MethodMessageRequestBase request, SlowResults slowResults)
    {
        var session = players.BeginRequest(player);
        // First, because a repeated request may acknowledge its own response.
        var stored = players.FindAnswer(session, envelope.Id);
        session.Acknowledge(envelope.Received);
        if (stored is not null)
            return stored;
        return session.HasAcknowledged(envelope.Id) ? Refuse(envelope) : Execute(session, envelope.Id, entry, request, slowResults);
    }

    private byte[] Execute(PlayerSession session, long id, MethodEntry entry, MethodMessageRequestBase request, SlowResults slowResults)
    {
        var handler = methods.Find(entry.Method, out var effects);
        slowResults.Restart();
        var context = new RequestContext(this, session.Player, slowResults);
        var response = Invoke(handler, context, entry, request);
        byte[] frames =
        [
            .. Frame(id, response),
            .. context.Notifications.SelectMany(message => Frame(System.Random.Shared.NextInt64(1, long.MaxValue), message)),
        ];
        if (context.DeletesPlayer)
        {
            players.Delete(session.Player.Id);
            return frames;
        }

        if (effects == Effects.Repeatable)
            players.Save([.. context.ChangedPlayers]);
        if (effects != Effects.Once || players.TrySave([.. context.ChangedPlayers], session, id, frames))
            return frames;
        faults.Write("Refused requests that would make a player's state too large");
        return Frame(id, entry.NewFailure());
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
            faults.Write($"Refused an unreadable request {entry.Method}");
            return null;
        }
    }

    /// <summary>
    /// For an unknown method, a request that is unreadable or too large, and a late repeat of one whose response was acknowledged. If the
    /// connection were closed, the client would reconnect and repeat the request. So the response has an empty body, which the client reads as
    /// a failed response.
    /// </summary>
    private static byte[] Refuse(ApiMessage request) => Protocol.Frame.ToClient(
        Channel.API, new ApiMessage { Type = ApiMessageType.RESPONSE, Id = request.Id, MethodId = request.MethodId });

    private static byte[] Frame(long id, MethodMessageResponseBase response) => Protocol.Frame.ToClient(
        Channel.API,
        new ApiMessage { Type = ApiMessageType.RESPONSE, Id = id, MethodId = (int)response.GetMethodId() },
        Wire.Serialize(response).Unread);

    private MethodMessageResponseBase Invoke(
        RequestHandler? handler, RequestContext context, MethodEntry entry, MethodMessageRequestBase request)
    {
        MethodMessageResponseBase? response = null;
        if (handler is null)
            faults.Write($"{entry.Method} has no handler");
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
            faults.Write(entry.Method, e);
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
}
