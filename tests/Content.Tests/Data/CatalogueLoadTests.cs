using System.Reflection;
using MorvaneWorld.Backend;
using MorvaneWorld.Content.Data;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Contracts;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Tables;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Engine;
using MorvaneWorld.Ui;
using Container = MorvaneWorld.Engine.Container;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Content.Data;

/// <summary>The game asks for the static data, gets them and builds its catalogues; only the network is played.</summary>
public sealed class CatalogueLoadTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly PlayedNetwork network = new();
    private readonly Container scope;
    private readonly DataManager manager;

    public CatalogueLoadTests()
    {
        var texts = Texts.Read(Path.Combine(GameData.DefaultFolder, "texts"));
        game.Host.Lasting[typeof(Texts)] = texts;
        var assets = new AssetTable();
        CatalogueAssets.AddTo(assets);
        scope = new Container();
        scope.BindInstance(game.Host.MainThread);
        scope.BindInstance<IStaticGameDataClient>(network);
        scope.BindInstance<IHttpService>(network);
        scope.Bind<DelayedActionsRunner>().AndInterfaces();
        new AddressablesInstaller(assets).Install(scope);
        DataFeature.Installer.Install(scope);
        scope.Complete();
        network.Signals = scope.Signals;
        manager = scope.Resolve<DataManager>();
    }

    public void Dispose()
    {
        scope.Dispose();
        game.Dispose();
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void The_whole_world_arrives_and_every_text_is_finished(string language)
    {
        var texts = (Texts)game.Host.Lasting[typeof(Texts)];
        texts.Choose(texts.Languages.First(known => known.Code == language));
        network.Document = new GameData(GameData.DefaultFolder).Document.ToArray();

        LoadData();

        Assert.DoesNotContain(game.Log, entry => entry.Level != LogLevel.Info);
        var all = scope.Resolve<Catalogues>();
        Assert.Equal((15, 8, 20, 25, 25, 55), (all.Monsters.Count, all.Potions.Count, all.Ingredients.Count, all.Recipes.Count, all.Skills.Count, all.ShopItems.Count));
        Assert.Equal(40, all.Passes.Get(1).PassConditions[PassConditionType.Experience].Count);
        Assert.All(all.Recipes.Records, recipe => Assert.NotNull(recipe.CraftedItem()));
        Assert.All(ItemsOf(all), item =>
        {
            var description = item is DailyQuest daily ? daily.TryApplyTags(item.Description) : item.Description;
            Assert.DoesNotMatch(@"#\d(?![0-9A-F]{5})|\[\d\{|\*\*|\{\[|/[A-Z_]{3,}", item.Name + description);
        });
        Assert.True(scope.Resolve<IGameConfigData>().UseGoogleMaps);
        Assert.Equal(15000, scope.Resolve<IConnectionConfiguration>().DisconnectTimeoutMs);
        Assert.True(scope.Resolve<StoryGraph>().TryGetQuest(104, out _));
    }

    [Fact]
    public void Everything_that_is_shown_has_a_picture()
    {
        network.Document = new GameData(GameData.DefaultFolder).Document.ToArray();
        LoadData();
        var all = scope.Resolve<Catalogues>();
        string[] names =
        [
            .. ItemsOf(all).Where(item => item is not (Head or Recipe or PlayerModifier or Pass or StatsBundle or Herb))
                .Select(item => item.GetSpriteAddress()),
            .. all.Heads.Records.SelectMany(head => new[] { head.GetSpriteAddress(Gender.Male), head.GetSpriteAddress(Gender.Female) }),
            .. all.ShopItems.Records.Where(offer => offer.IsBundle || offer.HasBundleLikeInfo)
                .Select(offer => "icon_" + AssetsPaths.GetBundleIconName(offer.Id)),
        ];

        Assert.Equal("", string.Join(", ", names.Where(name => IconBook.Find(name) is null)));
    }

    [Fact]
    public void What_is_wrong_with_the_data_is_named_and_the_rest_is_there()
    {
        var rows = new GameData(GameData.DefaultFolder).Catalogue;
        rows.Potions.Add(new Rows.Potion { Id = rows.Bombs[0].Id, Slug = "potion_with_the_number_of_a_bomb" });
        rows.Monsters[0].Rarity = 9;
        rows.Monsters[1].FamilyId = 99;
        rows.DailyQuests[0].ContractId = 12345;
        rows.Herbs.Clear();
        network.Pack(rows);

        LoadData();

        var all = scope.Resolve<Catalogues>();
        Assert.Equal((13, rows.DailyQuests.Count - 1, 0), (all.Monsters.Count, all.DailyQuests.Count, all.Herbs.Count));
        Assert.Contains(game.Log, entry => entry.Message.Contains("without Monsters 1"));
        Assert.Contains(game.Log, entry => entry.Message.Contains("without Potions 1001"));
        Assert.Contains(game.Log, entry => entry.Message.Contains("without DailyQuests 1"));
    }

    [Fact]
    public void A_third_try_succeeds_and_a_second_document_changes_nothing()
    {
        network.Pack(new Rows { Seasons = { new Rows.Season { Id = 1 } } });
        network.Failures = 2;

        LoadData();
        scope.Signals.Fire(new StaticDataLoaded(new GameData(GameData.DefaultFolder).Catalogue));
        game.Frames(10);

        Assert.Equal(3, network.Tries);
        Assert.Equal(0, scope.Resolve<Catalogues>().Monsters.Count);
    }

    [Fact]
    public void Where_no_download_succeeds_the_data_come_over_the_connection()
    {
        network.Failures = 3;
        network.Direct = new GameData(GameData.DefaultFolder).Document.ToArray();
        LoadData();
        Assert.Equal((3, 15), (network.Tries, scope.Resolve<Catalogues>().Monsters.Count));
    }

    [Fact]
    public void The_player_is_asked_before_a_download()
    {
        var (popup, isAllowed) = (new PlayedPopup(), false);
        var asking = scope.Create<DataManager>(popup);
        asking.AcquireDownloadPermission(() => isAllowed = !popup.IsShowing);
        Assert.False(isAllowed);
        Assert.Equal("Accept", popup.Shown!.AcceptText);
        popup.Shown.OnAccept();
        Assert.True(isAllowed);
    }

    [Fact]
    public void After_three_failures_somebody_is_told()
    {
        var failures = 0;
        scope.Signals.Subscribe<StaticDataFailed>(() => failures++);
        network.Document = [1, 2, 3];

        manager.InitializeModule();
        WaitFor(() => failures > 0);

        Assert.Equal(3, network.Tries);
        Assert.False(manager.Initialized);
    }

    private static IEnumerable<Item> ItemsOf(Catalogues all) =>
        typeof(Catalogues).GetProperties()
            .Select(catalogue => catalogue.PropertyType.GetProperty("Records", BindingFlags.Public | BindingFlags.Instance)?.GetValue(catalogue.GetValue(all)))
            .OfType<IEnumerable<Item>>()
            .SelectMany(records => records);

    private void LoadData()
    {
        manager.InitializeModule();
        WaitFor(() => manager.Initialized);
    }

    private void WaitFor(Func<bool> done) => Patience.Until(done, () => game.Frame(0.05));

    private sealed class PlayedPopup : IPreGamePopup
    {
        public PreGamePopupContent? Shown { get; private set; }

        public bool IsShowing => Shown is not null;

        public void Show(PreGamePopupContent content) => Shown = content;

        public void Close() => Shown = null;

        public void Close(PreGamePopupContent shown) => Close();
    }

    private sealed class PlayedNetwork : IStaticGameDataClient, IHttpService
    {
        public SignalBus Signals { get; set; } = null!;

        public byte[] Document { get; set; } = [];

        /// <summary>What comes over the game's own connection.</summary>
        public byte[] Direct { get; set; } = [4, 5, 6];

        public int Failures { get; set; }

        public int Tries { get; private set; }

        public void Pack(Rows rows)
        {
            var packed = new MemoryStream();
            StaticDataDocument.WritePacked(rows, packed);
            Document = packed.ToArray();
        }

        public void SendStaticGameDataRequest(StaticGameDataRequest request)
        {
            if (request.MethodId == StaticGameDataMethod.FETCH)
                Signals.Fire(new FetchStaticGameDataResponse(Direct));
            else
                Signals.Fire(new GetStaticDataUrlResponse("http://127.0.0.1/static"));
        }

        public Task<StreamResponse> GetResponseStream(string url, string groupName)
        {
            Tries++;
            return Tries <= Failures
                ? throw (Exception)(Tries == 1 ? new HttpRequestException("The line is dead.") : new TimeoutException("The line is slow."))
                : Task.FromResult(new StreamResponse(new MemoryStream(Document), Document.Length));
        }
    }
}
