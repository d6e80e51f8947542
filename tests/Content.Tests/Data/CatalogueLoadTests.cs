/*
 * Loads the static data through the real DataManager and checks the catalogues that result. The
 * constructor builds the container with PlayedNetwork in place of both the game server and the
 * download, but does not start loading. A test first sets the document or the number of failures,
 * then calls LoadData, which runs frames until the manager is initialized. Omitted rows are
 * recognised by the counts in Catalogues and by the messages in the log of the game.
 */
using System.Reflection;
using MorvaneWorld.Content.Data;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Tables;
using MorvaneWorld.Shop;
using MorvaneWorld.Story;
using SkiaSharp;
using Container = MorvaneWorld.Engine.Container;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Content.Data;

/// <summary>Loads the static data and builds the catalogues as in the game, with a simulated network.</summary>
public sealed class CatalogueLoadTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly PlayedNetwork network = new();
    private readonly Container scope;
    private readonly DataManager manager;

    public CatalogueLoadTests()
    {
        var texts = Texts.Read(Path.Combine(GameData.DefaultFolder, "texts"));
        // The texts are stored under their type in the host, where the language test fetches the
        // same object to switch the language.
        game.Host.KeptOnRestart[typeof(Texts)] = texts;
        var assets = new AssetTable();
        CatalogueAssets.AddTo(assets);
        scope = new Container();
        scope.BindInstance(game.Host.MainThread);
        // One object serves both interfaces, so the answer with the address and the download share
        // the same state.
        scope.BindInstance<IStaticGameDataClient>(network);
        scope.BindInstance<IHttpService>(network);
        scope.Bind<DelayedActionsRunner>().AndInterfaces();
        new AddressablesInstaller(assets).Install(scope);
        DataFeature.Installer.Install(scope);
        scope.Complete();
        // The network answers through signals, so it needs the bus of the container before a test
        // calls InitializeModule.
        network.Signals = scope.Signals;
        manager = scope.Resolve<DataManager>();
    }

    private Storage<ShopItem> Offers => scope.Resolve<Storage<ShopItem>>();

    public void Dispose()
    {
        // The scope goes first, because it works with the main thread of the game's host.
        scope.Dispose();
        game.Dispose();
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void All_catalogues_load_without_unresolved_texts(string language)
    {
        var texts = (Texts)game.Host.KeptOnRestart[typeof(Texts)];
        // The language is chosen before loading, so that the names and descriptions are read in
        // it.
        texts.Choose(texts.Languages.First(known => known.Code == language));
        var data = new GameData(GameData.DefaultFolder);
        var rows = data.Catalogue;
        network.Document = data.Document.ToArray();

        LoadData();

        // Omitted rows are logged. Any entry above or below Info therefore fails the test, even if
        // the counts were right.
        Assert.DoesNotContain(game.Log, entry => entry.Level != LogLevel.Info);
        var all = scope.Resolve<Catalogues>();
        // No row is left out.
        Assert.Equal(
            (rows.Monsters.Count, rows.Potions.Count, rows.Ingredients.Count, rows.Recipes.Count, rows.Skills.Count, rows.ShopBundles.Count),
            (all.Monsters.Count, all.Potions.Count, all.Ingredients.Count, all.Recipes.Count, all.Skills.Count, Offers.Count));
        // Pass 1 holds the levels of the player, and its experience conditions are one per level.
        Assert.Equal(40, all.Passes.Get(1).PassConditions[PassConditionType.Experience].Count);
        Assert.All(all.Recipes.Records, recipe => Assert.NotNull(recipe.CraftedItem()));
        Assert.All(ItemsOf(all), item =>
        {
            // A daily quest carries tags in its description that are filled in only on request, so
            // they are applied before the search for leftovers.
            var description = item is DailyQuest daily ? daily.TryApplyTags(item.Description) : item.Description;
            // Finds leftovers of formatting: a placeholder such as #1, the openings [1{ and {[,
            // two asterisks, or a piece of a text key such as /NAMES. A colour such as #1A2B3C is
            // allowed, as five more hexadecimal digits follow the first.
            Assert.DoesNotMatch(@"#\d(?![0-9A-F]{5})|\[\d\{|\*\*|\{\[|/[A-Z_]{3,}", item.Name + description);
            // The power 1 belongs to effects without a percentage.
            Assert.DoesNotMatch(@"(?<!\d)1[\u00A0 ]?%", description);
            // English writes 5% and German writes 5 %, so each language rejects the form of the
            // other. A colon between two digits is rejected in both.
            Assert.DoesNotMatch(language == "en" ? @"\d[\u00A0 ]%|\d:\d" : @"\d%|\d:\d", description);
        });
        Assert.True(scope.Resolve<IGameConfigData>().UseGoogleMaps);
        Assert.Equal(15000, scope.Resolve<IConnectionConfiguration>().DisconnectTimeoutMs);
        Assert.True(scope.Resolve<StoryGraph>().TryGetQuest(104, out _));
    }

    [Fact]
    public void Every_displayed_record_has_a_picture()
    {
        network.Document = new GameData(GameData.DefaultFolder).Document.ToArray();
        LoadData();
        var all = scope.Resolve<Catalogues>();
        // Heads are left out of the first group because their picture depends on the gender, and
        // both are added below. Of the offers only those shown as bundles need an icon, which is
        // named after their id.
        string[] names =
        [
            .. ItemsOf(all).Where(item => item is not (Head or Recipe or PlayerModifier or Pass or StatsBundle or Herb))
                .Select(item => item.GetSpriteAddress()),
            .. all.Heads.Records.SelectMany(head => new[] { head.GetSpriteAddress(Gender.Male), head.GetSpriteAddress(Gender.Female) }),
            .. Offers.Records.Where(offer => offer.IsBundle || offer.HasBundleLikeInfo)
                .Select(offer => "icon_" + AssetsPaths.GetBundleIconName(offer.Id)),
        ];

        // The names are joined and compared with an empty text, so that a failure shows which
        // pictures are missing.
        Assert.Equal("", string.Join(", ", names.Where(name => IconBook.Find(name) is null)));
    }

    [Fact]
    public void Each_sword_bomb_and_armour_has_a_picture_of_its_own()
    {
        network.Document = new GameData(GameData.DefaultFolder).Document.ToArray();
        LoadData();
        var all = scope.Resolve<Catalogues>();

        // Items are grouped by the pixels of their picture, so two different addresses that lead
        // to the same drawing are found as well.
        var alike = ((IEnumerable<Item>)[.. all.Swords.Records, .. all.Bombs.Records, .. all.Armors.Records])
            .GroupBy(Pixels, item => item.Slug)
            .Where(items => items.Count() > 1);

        Assert.Equal("", string.Join("; ", alike.Select(items => string.Join(" = ", items))));

        static string Pixels(Item item)
        {
            using var bitmap = SKBitmap.FromImage(IconBook.Get(item.GetSpriteAddress()).ImageFor(48, 48));
            // The bytes become a string because strings are compared by content. Arrays as keys
            // would all count as different.
            return Convert.ToHexString(bitmap.Bytes);
        }
    }

    [Fact]
    public void Invalid_rows_are_reported_and_all_others_loaded()
    {
        var rows = new GameData(GameData.DefaultFolder).Catalogue;
        // Potions and bombs share one list of ids, so the potion that takes the number of a bomb
        // is the one left out.
        rows.Potions.Add(new Rows.Potion { Id = rows.Bombs[0].Id, Slug = "potion_with_the_number_of_a_bomb" });
        rows.Monsters[0].Rarity = 9;
        rows.Monsters[1].FamilyId = 99;
        rows.DailyQuests[0].ContractId = 12345;
        // An empty table is valid: the count of herbs is 0 and the other tables still load.
        rows.Herbs.Clear();
        var price = rows.InAppPricePerShops[0].InAppPriceId;
        // Every store row of this price point gets an unknown shop name, so the offer that uses it
        // has no price left and must be missing from the storage.
        rows.InAppPricePerShops.Where(row => row.InAppPriceId == price).ToList().ForEach(row => row.ShopName = "Harbour");
        var offer = rows.ShopBundles.First(row => row.InAppPriceId == price);
        // Pack writes the rows into bytes at once, so it must follow the last change.
        network.Pack(rows);

        LoadData();

        var all = scope.Resolve<Catalogues>();
        // Two monsters are broken in different ways, by rarity and by family, hence the 2. The
        // other expected counts come from the changed rows as well.
        Assert.Equal((rows.Monsters.Count - 2, rows.DailyQuests.Count - 1, 0), (all.Monsters.Count, all.DailyQuests.Count, all.Herbs.Count));
        Assert.Contains(game.Log, entry => entry.Message.Contains("omits Monsters 1"));
        Assert.Contains(game.Log, entry => entry.Message.Contains("omits Potions 1001"));
        Assert.Contains(game.Log, entry => entry.Message.Contains("omits DailyQuests 1"));
        Assert.False(Offers.ContainsKey(offer.Id));
    }

    [Fact]
    public void Numbers_that_would_fill_the_memory_are_reported()
    {
        var rows = new GameData(GameData.DefaultFolder).Catalogue;
        // Memory reserved up to this level would not fit. The level must be refused, and only the
        // monster it belongs to is lost.
        rows.MonsterDescriptions[0].Level = 2_000_000_000;
        var kills = rows.Contracts.First(row => row.ContractTypeId == (int)GoalKind.MonsterSlayingType);
        kills.Value1 = 2_000_000_000;
        network.Pack(rows);

        LoadData();

        Assert.Equal(rows.Monsters.Count - 1, scope.Resolve<Catalogues>().Monsters.Count);
        Assert.Contains(game.Log, entry => entry.Message.Contains("knowledge level 2000000000"));
        Assert.Contains(game.Log, entry => entry.Message.Contains($"its contract {kills.Id} is missing or cannot be counted"));
    }

    [Fact]
    public void Third_attempt_succeeds_and_a_second_document_is_ignored()
    {
        // This document holds a single monster with nothing but an id. It can be read, but the row
        // is not complete enough for the catalogue.
        network.Pack(new Rows { Monsters = { new Rows.Monster { Id = 1 } } });
        network.Failures = 2;

        LoadData();
        // The second document is complete. Had it been accepted, the count of monsters below would
        // not be 0.
        scope.Signals.Fire(new StaticDataLoaded(new GameData(GameData.DefaultFolder).Catalogue));
        game.Frames(10);

        Assert.Equal(3, network.Tries);
        Assert.Equal(0, scope.Resolve<Catalogues>().Monsters.Count);
    }

    [Fact]
    public void Data_is_requested_from_the_game_server_if_the_download_fails()
    {
        var data = new GameData(GameData.DefaultFolder);
        // The three failures use up the download attempts. The data can then only come from
        // Direct, which is sent in answer to a FETCH request.
        network.Failures = 3;
        network.Direct = data.Document.ToArray();
        LoadData();
        Assert.Equal((3, data.Catalogue.Monsters.Count), (network.Tries, scope.Resolve<Catalogues>().Monsters.Count));
    }

    [Fact]
    public void Download_needs_the_players_consent()
    {
        var popup = new PlayedPopup();
        var isAllowed = false;
        var asking = scope.Create<DataManager>(popup);
        // The callback records whether the popup was already closed when it ran. Permission that
        // is granted while the popup still shows leaves isAllowed false.
        asking.AcquireDownloadPermission(() => isAllowed = !popup.IsShowing);
        Assert.False(isAllowed);
        Assert.Equal("Accept", popup.Shown!.AcceptText);
        popup.Shown.OnAccept();
        Assert.True(isAllowed);
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("empty")]
    public void Three_failures_are_reported(string document)
    {
        var failures = 0;
        scope.Signals.Subscribe<StaticDataFailed>(() => failures++);
        // The empty document is well formed but has no rows, while the damaged one cannot be
        // unpacked. Both must count as a failed attempt.
        if (document == "empty")
            network.Pack(new Rows());
        else
            network.Document = [1, 2, 3];

        // LoadData cannot be used here, since it waits for a manager that never becomes
        // initialized in this test. The signal of the failure ends the wait instead.
        manager.InitializeModule();
        WaitFor(() => failures > 0);

        Assert.Equal(3, network.Tries);
        Assert.False(manager.Initialized);
    }

    /// <summary>
    /// Reads each catalogue through reflection, so a new one is included without a change here.
    /// Properties without a Records list of items give null or another type and are dropped by
    /// OfType.
    /// </summary>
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

    /// <summary>
    /// Each check that fails runs another frame of 0.05 s. Loading continues on those frames, so
    /// waiting without them would not end.
    /// </summary>
    private void WaitFor(Func<bool> done) => TestWait.Until(done, () => game.Frame(0.05));

    private sealed class PlayedPopup : IPreGamePopup
    {
        public PreGamePopupContent? Shown { get; private set; }

        public bool IsShowing => Shown is not null;

        public void Show(PreGamePopupContent content) => Shown = content;

        public void Close() => Shown = null;

        /// <summary>
        /// The argument is ignored, because this popup holds only one content at a time.
        /// </summary>
        public void Close(PreGamePopupContent shown) => Close();
    }

    private sealed class PlayedNetwork : IStaticGameDataClient, IHttpService
    {
        public SignalBus Signals { get; set; } = null!;

        public byte[] Document { get; set; } = [];

        /// <summary>The response of the game server.</summary>
        public byte[] Direct { get; set; } = [4, 5, 6];

        public int Failures { get; set; }

        public int Tries { get; private set; }

        public void Pack(Rows rows)
        {
            var packed = new MemoryStream();
            StaticDataDocument.WritePacked(rows, packed);
            Document = packed.ToArray();
        }

        /// <summary>
        /// Answers from within the call: a FETCH gets the document itself, any other method the
        /// address for the download. The address is never opened, as GetResponseStream answers for
        /// it.
        /// </summary>
        public void SendStaticGameDataRequest(StaticGameDataRequest request)
        {
            if (request.MethodId == StaticGameDataMethod.FETCH)
                Signals.Fire(new FetchStaticGameDataResponse(Direct));
            else
                Signals.Fire(new GetStaticDataUrlResponse("http://127.0.0.1/static"));
        }

        public string ToReachable(string address) => address;

        public Task<StreamResponse> GetResponseStream(string url, string groupName, int maxSize)
        {
            Tries++;
            // The attempt is counted first, so the first Failures attempts fail. With 2, the first
            // throws an HttpRequestException, the second a TimeoutException, and the third returns
            // the document. Both kinds of error must lead to another attempt.
            return Tries <= Failures
                ? throw (Exception)(Tries == 1 ? new HttpRequestException("The line is dead.") : new TimeoutException("The line is slow."))
                : Task.FromResult(new StreamResponse(new MemoryStream(Document), Document.Length));
        }
    }
}
