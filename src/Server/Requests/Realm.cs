using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Shop;

namespace MorvaneWorld.Server.Requests;

/// <summary>
/// All players and the rules they live by. Requests are done one after the other, each whole or not at all: its changes
/// and its answer are saved together, and a request that comes again gets the same answer again.
/// </summary>
internal sealed class Realm : IDisposable
{
    private readonly TurnQueue turns = new();
    private readonly PlayerStore store;
    private readonly Accounts accounts;
    private readonly MethodTable methods;
    private readonly Action<string> log;
    private readonly bool skipsPrologue;
    private readonly Dictionary<long, Presence> present = [];

    /// <summary>Players who were fetched from the file during this turn: those who are not here leave with its end.</summary>
    private readonly List<long> visited = [];

    public Realm(ServerOptions options, Rulebook data, World world, ServerClock clock, MethodTable methods)
    {
        Data = data;
        World = world;
        Clock = clock;
        Random = options.Random;
        this.methods = methods;
        log = options.Log;
        skipsPrologue = options.SkipsPrologue;
        CreateFolder(options.PlayersFolder);
        store = StoreRecovery.Open(Path.Combine(options.PlayersFolder, "players.db"), Report, log);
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

    /// <summary>Lets a player in, by account id if there is one, else by the device. Nothing if nobody may enter like this.</summary>
    public Task<long?> Enter(string deviceId, string accountId) => turns.Run(() =>
    {
        var player = accountId.Length > 0 ? accounts.FindAccount(accountId) : accounts.EnterDevice(deviceId);
        if (player is { } id)
            Meet(id).Connections++;
        return player;
    });

    public Task Leave(long player) => turns.Run(() =>
        present.TryGetValue(player, out var presence) && --presence.Connections <= 0 && present.Remove(player));

    /// <summary>The number of whoever has this device or account id; a new device is a new player.</summary>
    public Task<long?> NumberOf(string key) => turns.Run(() => accounts.FindAccount(key) ?? accounts.EnterDevice(key));

    public Task<string?> SignIn(string mail, string deviceId) => turns.Run(() => accounts.SignIn(mail, deviceId));

    /// <summary>Forgets a player and every key that led to them.</summary>
    public Task Delete(long player) => turns.Run(() =>
    {
        store.Transact(() => store.Delete(player));
        return present.Remove(player);
    });

    /// <summary>Does a request, or finds what was answered the first time. The answer comes as finished frames.</summary>
    public Task<byte[]> Do(long player, ApiMessage envelope, ByteBuffer body)
    {
        if (envelope.Type != ApiMessageType.REQUEST
            || MethodCatalogue.Find(envelope.MethodId) is not { HasRequest: true, HasResponse: true } entry)
            throw new ProtocolException($"Nobody asks for method {envelope.MethodId}");
        var request = entry.ReadRequest(body);
        Explore(request);
        return turns.Run(() =>
        {
            var presence = Meet(player);
            presence.Acknowledge(envelope.Received, Clock.Seconds);
            return presence.FindAnswer(envelope.Id) ?? Do(presence, envelope.Id, entry, request);
        });
    }

    /// <summary>Someone by their number, while a turn is going on.</summary>
    public Player? Find(long id) => present.ContainsKey(id) || store.Exists(id) ? Meet(id).Player : null;

    public void Dispose()
    {
        turns.Dispose();
        store.Dispose();
    }

    /// <summary>New country takes a while to work out: it is done before the turn, so that others need not wait.</summary>
    private void Explore(MethodMessageRequestBase request)
    {
        var cells = request switch
        {
            LoadCellsRequest stand => stand.CellIds,
            GetLocationsByCellRequest look => look.CellIds,
            _ => [],
        };
        if (cells.Count is > 0 and <= MapRules.MostCells)
            World.Prepare(cells, (int)Clock.Seconds);
    }

    private byte[] Do(Presence presence, long id, MethodEntry entry, MethodMessageRequestBase request)
    {
        var turn = new Turn(this, presence.Player);
        var answer = Answer(turn, entry, request, out var changes);
        byte[] frames = [.. Frame(id, answer), .. turn.News.SelectMany(news => Frame(System.Random.Shared.NextInt64(1, long.MaxValue), news))];
        if (changes)
            Save(turn, presence, id, frames);
        foreach (var other in visited)
            if (present.GetValueOrDefault(other) is { Connections: 0 })
                present.Remove(other);
        visited.Clear();
        return frames;
    }

    private static byte[] Frame(long id, MethodMessageResponseBase answer) => Protocol.Frame.ToClient(
        Channel.API,
        new ApiMessage { Type = ApiMessageType.RESPONSE, Id = id, MethodId = (int)answer.GetMethodId() },
        Wire.Serialize(answer).Unread);

    private MethodMessageResponseBase Answer(Turn turn, MethodEntry entry, MethodMessageRequestBase request, out bool changes)
    {
        var rule = methods.Find(entry.Method, out changes);
        MethodMessageResponseBase? answer = null;
        try
        {
            answer = rule?.Invoke(turn, request);
            if (answer is not null && !turn.IsRefused)
                return answer;
        }
        catch (Exception e)
        {
            log($"{entry.Method} failed: {e}");
        }

        turn.News.Clear();
        turn.IsFarewell = false;
        foreach (var player in turn.Touched)
            player.Revert();
        return answer ?? entry.NewFailure();
    }

    private void Save(Turn turn, Presence presence, long request, byte[] frames)
    {
        if (turn.IsFarewell)
        {
            store.Transact(() => store.Delete(turn.Player.Id));
            present.Remove(turn.Player.Id);
            return;
        }

        var forgotten = presence.Forget(Clock.Seconds);
        Save([.. turn.Touched], () =>
        {
            store.SaveAnswer(presence.Player.Id, request, frames);
            foreach (var old in forgotten)
                store.ForgetAnswer(presence.Player.Id, old);
        });
        presence.Keep(request, frames);
    }

    private void Save(IReadOnlyList<Player> players, Action besides)
    {
        var changes = players.SelectMany(player => player.FindChanges().Select(change => (player.Id, change.Part, change.Data))).ToList();
        try
        {
            store.Transact(() =>
            {
                foreach (var (player, part, data) in changes)
                    store.SavePart(player, part.Name, data);
                besides();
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

    private Presence Meet(long id)
    {
        if (present.TryGetValue(id, out var known))
            return known;
        if (!store.Exists(id))
            throw new ProtocolException("The player has left for good");
        var player = new Player(id, store.LoadParts(id));
        if (player.IsNew)
        {
            Newcomer.Equip(new Turn(this, player), skipsPrologue);
            Save([player], () => { });
        }

        visited.Add(id);
        return present[id] = new Presence(player, store.LoadAnswers(id), Clock.Seconds);
    }

    private static void CreateFolder(string path)
    {
        if (File.Exists(path))
            throw new IOException($"{path} is a file, but the players need a folder there.");
        try
        {
            Directory.CreateDirectory(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException(new StorageEvent(StorageEventKind.NotWritable, path).ToString(), e);
        }
    }
}
