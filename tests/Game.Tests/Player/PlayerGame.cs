/*
 * Installs the game's modules in one container and puts itself behind IClientWorker and
 * ISynchronizer, so that requests are recorded instead of sent. The constructor binds the
 * services, fills the catalogues and prepares the start-up sections. A test may replace sections
 * with Say, and then calls Start, which lets the modules fetch them through Synchronize. From then
 * on Answer fires server responses as signals, Hear collects signals and Asked lists the requests
 * made since the start. Say has to come before Start, because the sections are read while the
 * modules initialize.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;
using MorvaneWorld.Story;
using Container = MorvaneWorld.Engine.Container;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Game.Player;

/// <summary>
/// The player's state with a small catalogue and a fake server. There are five levels of 100, 200, 300, 400 and 500 experience; skill 11
/// comes at level 2, a station at 3, the rank Seasoned at 4.
/// </summary>
internal sealed class PlayerGame : IClientWorker, ISynchronizer, IDisposable
{
    /// <summary>
    /// Ids of entries made in Fill. Root and TeaRecipe are both 1 without a clash, as ingredients
    /// and recipes are kept in separate catalogues.
    /// </summary>
    public const int Root = 1;
    public const int Tea = 2001;
    public const int TeaRecipe = 1;

    /// <summary>
    /// The latest request id of each method. SendApiRequest writes it, and Answer puts it into the
    /// response so that the two match.
    /// </summary>
    private readonly Dictionary<Method, long> lastRequestIds = [];
    private readonly TestGame game = new();
    private readonly Container scope = new();

    /// <param name="time">Continues the clock of an earlier game.</param>
    /// <param name="preferences">What an earlier game has stored on the device.</param>
    public PlayerGame(SettableTime? time = null, IPersistentDataController? preferences = null)
    {
        Time = time ?? new SettableTime();
        // Without preferences nothing is bound here and the container supplies its own, which a
        // test can resolve and hand to the next game.
        if (preferences is not null)
            scope.BindInstance(preferences);
        var table = new AssetTable();
        table.Add(PlayerModifiersSettings.Address, () => new PlayerModifiersSettings { DefaultGUIPreset = new ModifierGUIPreset(-1, null, null) });
        scope.BindInstance<IClientWorker>(this);
        scope.BindInstance<ISynchronizer>(this);
        scope.BindInstance<ISyncedTimeSource>(Time);
        scope.BindInstance(new SynchronizationStatus());
        scope.Install(new AddressablesInstaller(table));
        scope.Install(new DataManagerInstaller());
        scope.Install(new EffectsInstaller());
        scope.Install(new ShopCatalogueInstaller());
        scope.Install(new FactDatabaseModuleInstaller());
        scope.Install(new PlayerDataInstaller());
        scope.Install(new AlchemyInstaller(new AlchemySlotSettings(new AlchemySlotType("", ""), [])));
        scope.Install(new StubFeatures());
        // Needs the catalogues that the installers register, and has to run before Start
        // initializes modules that look items up in them.
        Fill(Get<Catalogues>());
        // Default sections for a new player at level 1. A later Say with the same method id
        // replaces one of them entirely. SoftCurrency is what the wallet reports for currency 2.
        Say(new GetPlayerInfoResponse { Success = true, Name = "Anna", SoftCurrency = 500, HardCurrency = 10 });
        Say(new GetInventoryResponse
        {
            BagSize = 10,
            IngredientMap = new Dictionary<int, int> { [Root] = 4 },
            PotionMap = new Dictionary<int, int> { [Tea] = 1 },
        });
        Say(new GetEquipmentResponse { Swords = [1], EquippedSword = 1 });
        Say(new GetAchievementsResponse { Success = true });
        Say(new GetSkillsResponse());
        Say(new GetKilledMonstersResponse());
        Say(new GetBrewersResponse { Success = true, Brewers = new Dictionary<int, AlchemyBrewer> { [1] = new(1, 5) } });
        Say(new GetKnownRecipesResponse { KnownRecipes = new Dictionary<int, IReadOnlySet<int>> { [3] = new HashSet<int> { TeaRecipe } } });
        Say(Path(1, 0));
    }

    /// <summary>
    /// Sections by method. Removing an entry imitates one that never arrived.
    /// </summary>
    public Dictionary<Method, IMethodMessageResponse> StartUp { get; } = [];

    /// <summary>
    /// Emptied at the end of Start, so tests count just the requests they cause themselves.
    /// </summary>
    public List<IMethodMessageRequest> Asked { get; } = [];

    public List<LogEntry> Log => game.Log;

    public SettableTime Time { get; }

    public SignalBus Signals => scope.Signals;

    public T Get<T>() => scope.Resolve<T>();

    /// <summary>Starts the game with the prepared responses.</summary>
    public PlayerGame Start()
    {
        scope.Complete();
        // Initialization runs in this order and before OnGameStarted. Synchronize answers at once,
        // so a section asked for in InitializeModule is there before the next module begins.
        foreach (var module in (IModule[])[Get<PlayerData>(), Get<ServerFactDatabaseModule>(), Get<RewardsModule>(), Get<PlayerModifiersModule>()])
            module.InitializeModule();
        Signals.Fire(new OnGameStarted());
        // Requests made during the start would otherwise disturb checks such as an empty Asked.
        Asked.Clear();
        return this;
    }

    /// <summary>Prepares a section of the initial batch.</summary>
    public void Say(MethodMessageResponseBase section) => StartUp[section.GetMethodId()] = section;

    /// <summary>
    /// The signal's type is MethodMessage of T, so the argument needs its concrete type at compile
    /// time; a variable typed as the interface would reach no listener of the concrete message. If
    /// the method was never requested, the id is 1, which allows messages the server sends on its
    /// own.
    /// </summary>
    public void Answer<T>(T answer)
        where T : IMethodMessageResponse => Signals.Fire(
        new MethodMessage<T>(lastRequestIds.GetValueOrDefault(answer.GetMethodId(), 1), (int)answer.GetMethodId(), answer));

    /// <summary>
    /// Moves the frames of TestGame but does not touch Time, which tests advance separately. Sixty
    /// frames of 0.1 make six seconds.
    /// </summary>
    public void Frames(int count = 1, double seconds = 1 / 60.0) => game.Frames(count, seconds);

    /// <summary>
    /// The returned list keeps growing with each later signal, and earlier ones are not delivered
    /// again.
    /// </summary>
    public List<T> Hear<T>()
    {
        var heard = new List<T>();
        Signals.Subscribe<T>(heard.Add);
        return heard;
    }

    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true)
    {
        // A repeated request overwrites the id, so Answer replies to the newest one.
        lastRequestIds[request.GetMethodId()] = requestId;
        Asked.Add(request);
    }

    /// <summary>
    /// Calls back before it returns, with null when no section was prepared. The cast throws if T
    /// does not fit the section stored for the method.
    /// </summary>
    public void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse =>
        onResponse(StartUp.TryGetValue(methodId, out var answer) ? new MethodMessage<T>(-1, (int)methodId, (T)answer) : null);

    public void Dispose()
    {
        // The scope goes first, while the TestGame around its services still exists.
        scope.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// Progress on pass 1, where experience counts from the start of the current level and
    /// unclaimed lists the levels whose rewards are still waiting.
    /// </summary>
    public static GetPassProgressResponse Path(int level, int experience, params int[] unclaimed) => new()
    {
        Result = true,
        PassId = 1,
        AchievedSlots = Only(level),
        ConditionTypeCurrentProgress = Only(experience),
        ConditionTypeNotAcquiredConsumables = new Dictionary<PassConditionType, IReadOnlySet<int>>
        {
            [PassConditionType.Experience] = unclaimed.ToHashSet(),
        },
    };

    /// <summary>The server omits zeros.</summary>
    private static Dictionary<PassConditionType, int> Only(int value) =>
        value > 0 ? new() { [PassConditionType.Experience] = value } : [];

    /// <summary>
    /// Tests refer to these ids and amounts by number, so a change here alters their expectations.
    /// No entry has the id 99 or 999, which they use for unknown items.
    /// </summary>
    private void Fill(Catalogues all)
    {
        all.Currencies.Add(2, new Currency(ItemTypeIds.Currencies, 2));
        all.Currencies.Add(3, new Currency(ItemTypeIds.Currencies, 3));
        all.CurrencyItems.Add(2, new CurrencyItem { Id = 2, Slug = "currency_soft" });
        all.CurrencyItems.Add(3, new CurrencyItem { Id = 3, Slug = "currency_hard" });
        all.Ingredients.Add(Root, new Ingredient { Id = Root, Slug = "root" });
        all.Ingredients.Add(2, new Ingredient { Id = 2, Slug = "salt" });
        // Lasts sixty seconds, like both oils. Each has its own modifier id, by which tests tell
        // which one is active.
        all.Potions.Add(Tea, new Potion { Id = Tea, Slug = "tea", Duration = 60, PlayerModifier = new PlayerModifier { Id = 101, Slug = "tea" } });
        all.Oils.Add(3001, new Oil { Id = 3001, Slug = "grease", Duration = 60, PlayerModifier = new PlayerModifier { Id = 201 } });
        all.Oils.Add(3002, new Oil { Id = 3002, Slug = "rot", Duration = 60, PlayerModifier = new PlayerModifier { Id = 202 } });
        all.Swords.Add(1, new Sword { Id = 1, Slug = "sword_a" });
        // Has the slug that RewardsModule names as a constant; the reward tests expect this sword
        // to be shown and equipped.
        all.Swords.Add(2, new Sword { Id = 2, Slug = RewardsModule.SOFT_LAUNCH_REWARD });
        all.Packs.Add(Pack.DefaultPackId, new Pack { Id = Pack.DefaultPackId });
        all.Trophies.Add(1, new Trophy { Id = 1, Slug = "first_blood" });
        all.Heads.Add(1, new Head { Id = 1 });
        all.Heads.Add(2, new Head { Id = 2 });
        // Uses three of the four roots owned at the start, so the recipe can be crafted once.
        all.Recipes.Add(TeaRecipe, new PotionRecipe(
            all.Potions,
            new Rows.Recipe { Id = TeaRecipe, Slug = "recipe_tea", Output = Tea, CraftingTime = 120, RequiredDurability = 2, RequiredLevel = 1 },
            "Tea",
            new Dictionary<int, int> { [Root] = 3 }));
        all.Brewers.Add(1, new Brewer { Id = 1, MaxDurability = 5, UnlockCurrencyTypeId = 2, RepairPrice = 100, RepairCurrencyTypeId = 2 });
        all.Brewers.Add(2, new Brewer { Id = 2, MaxDurability = 9, UnlockPrice = 300, UnlockCurrencyTypeId = 2, RepairCurrencyTypeId = 2 });
        foreach (var (seconds, price) in (ReadOnlySpan<(int, int)>)[(60, 1), (300, 3), (3600, 5)])
            all.DecreaseCraftingTimePrices.Add(seconds, new DecreaseCraftingTimePriceModel(seconds, price, 3));
        all.StatsBundles.Add(1, new StatsBundle { Id = 1, StatValues = new Dictionary<PlayerStatType, int> { [PlayerStatType.Power] = 2 } });
        all.BasicStats.Add((int)PlayerStatType.Power, new BasicStat { Id = (int)PlayerStatType.Power });
        all.MorvaneRanks.Add(1, new MorvaneRank { Id = 1 });
        all.MorvaneRanks.Add(2, new MorvaneRank { Id = 2 });
        // Skills 11 and 12 are rewards of levels 2 and 3. Skill 13 belongs to no level and comes
        // only from server responses.
        AddSkill(all, 11, new UtilityUnlockFeature((int)FeatureType.Nests, ApplyTime.OnAdded));
        AddSkill(all, 12, new UnlockBrewer(2, ApplyTime.None));
        AddSkill(all, 13, new UnlockPotionRecipe(TeaRecipe, ApplyTime.OnSkillUnlock));
        // Passive rewards arrive with the level, while the tea of level 3 has to be claimed. Level
        // 5 is the last, so experience beyond it only adds up.
        all.Passes.Add(1, new Pass(
        [
            Level(1, Passive(ItemTypeIds.MorvaneRank, 1)),
            Level(2, Passive(ItemTypeIds.Skill, 11), Passive(ItemTypeIds.StatBundle, 1)),
            Level(3, Passive(ItemTypeIds.Skill, 12), new PassReward(Tea, ItemTypeIds.Potions, 2, PassRewardType.Claimable)),
            Level(4, Passive(ItemTypeIds.MorvaneRank, 2)),
            Level(5),
        ])
        { Id = 1 });
    }

    /// <summary>
    /// The player is passed as a method to call later, so it is not resolved while the catalogues
    /// are still being filled.
    /// </summary>
    private void AddSkill(Catalogues all, int id, UtilityEffect effect) => all.Skills.Add(
        id, new Skill(Get<ICataloguePlayer>) { Id = id, UtilityEffects = [effect] });

    /// <summary>
    /// ConditionValue is the experience needed to get from the level before to this one: 200 leads
    /// from 1 to 2, and 300 more to 3.
    /// </summary>
    private static PassCondition Level(int level, params PassReward[] rewards) => new(rewards)
    {
        PassOrder = level,
        ConditionType = PassConditionType.Experience,
        ConditionValue = level * 100,
    };

    private static PassReward Passive(ItemTypeIds type, int id) => new(id, type, 1, PassRewardType.Passive);
}
