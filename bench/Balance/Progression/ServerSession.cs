using MorvaneWorld.Geo;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Tables;
using MorvaneWorld.Tests;

namespace MorvaneWorld.Bench.Balance;

/// <summary>A new player of a server with a manual clock. Keeps account of the player's gold.</summary>
internal sealed class ServerSession : IDisposable
{
    /// <summary>The id of the pass that contains the rewards for levels.</summary>
    public const int LevelPath = 1;

    private readonly string folder = Directory.CreateTempSubdirectory("morvane-progression-").FullName;
    private readonly GameServer server;
    private readonly LoadClient client;
    private readonly ulong cell;

    public ServerSession(int seed)
    {
        server = GameServer.Start(new ServerOptions { PlayersFolder = folder, Clock = Clock, Random = new Random(seed) });
        client = new LoadClient(server.GameEndPoint);
        Task.Run(() => client.Enter("simulated-player")).Wait();
        Start = Wait(server.FindStartPlace);
        cell = S2CellId.FromLatLng(Start).ParentForLevel(MapTile.Level).Id;
        Gold = Info().SoftCurrency;
    }

    public ManualTimeProvider Clock { get; } = new();

    public GameData Data { get; } = new(GameData.DefaultFolder);

    public S2LatLng Start { get; }

    public int Level { get; private set; } = 1;

    /// <summary>As of the last call of <see cref="CountGold"/>.</summary>
    public int Gold { get; private set; }

    /// <summary>All gold that the player has ever gained.</summary>
    public int Earned { get; private set; }

    public T Ask<T>(MethodMessageRequestBase request) where T : MethodMessageResponseBase => Wait(() => client.Ask<T>(request));

    public GetPlayerInfoResponse Info() => Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());

    public GetEquipmentResponse Equipment() => Ask<GetEquipmentResponse>(new GetEquipmentRequest());

    public GetInventoryResponse Bag() => Ask<GetInventoryResponse>(new GetInventoryRequest());

    public GetPassProgressResponse Path() => Ask<GetPassProgressResponse>(new GetPassProgressRequest(LevelPath));

    /// <summary>The stations by slot.</summary>
    public IReadOnlyDictionary<int, AlchemyBrewer> Stations() => Ask<GetBrewersResponse>(new GetBrewersRequest()).Brewers;

    /// <summary>What is on the map around the player.</summary>
    public GetLocationsByCellResponse Look() => Ask<GetLocationsByCellResponse>(new GetLocationsByCellRequest([cell]));

    /// <summary>Returns the gold spent since the last call. A gain is added to the income. Also updates the level.</summary>
    public int CountGold()
    {
        var before = Gold;
        Gold = Info().SoftCurrency;
        Level = Path().AchievedSlots[PassConditionType.Experience];
        Earned += Math.Max(0, Gold - before);
        return Math.Max(0, before - Gold);
    }

    /// <summary>The slug of equipment, a station, a skill or the recipe of an item.</summary>
    public string NameOf(ItemTypeIds kind, int id) => kind switch
    {
        ItemTypeIds.Swords => Data.Catalogue.Swords.Find(row => row.Id == id)!.Slug,
        ItemTypeIds.Armors => Data.Catalogue.Armors.Find(row => row.Id == id)!.Slug,
        ItemTypeIds.Brewer => Data.Catalogue.UnlockableBrewers.Find(row => row.Id == id)!.Slug,
        ItemTypeIds.Skill => Data.Catalogue.Skills.Find(row => row.Id == id)!.Slug,
        _ => Data.Catalogue.Recipes.Find(row => row.ItemTypeId == (int)kind && row.Output == id)!.Slug,
    };

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Waits on another thread, because the host of the fights runs the continuations of this one in its frames.</summary>
    private static T Wait<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
}
