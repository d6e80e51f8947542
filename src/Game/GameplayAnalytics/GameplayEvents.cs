/*
 * Maps signals about fights, items, currency and progress to analytics events. Initialize
 * subscribes in three groups, and most signals go through On, which builds the parameters when the
 * signal arrives and hands them to the sender. Signals that need a condition, a lookup or memory
 * of earlier signals have their own handlers. Two pieces of state live between signals: the fights
 * counted per enemy and the mark that the next purchase report is to be dropped.
 */
using System.Globalization;
using System.Text.Json;
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;
using static MorvaneWorld.Analytics.EarnVirtualCurrencyAnalyticsEventModel;
using static MorvaneWorld.Analytics.SpendVirtualCurrencyAnalyticsEventModel;
using Parameter = (string Key, object? Value);

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>The table of gameplay events: which signal becomes which event, with which parameters.</summary>
public sealed class GameplayEvents(
    EventSender sender,
    IPlayerInventory inventory,
    PlayerModifiersModule modifiers,
    IIntStorage<ShopItem> offers,
    ISystemInformation system,
    SignalBus signalBus) : IInitializable
{
    /// <summary>
    /// Combat info has 5 other parameters and no core ones, so 20 items fill the sender's limit of
    /// 25 exactly.
    /// </summary>
    private const int MaxAlchemyItems = 20;
    /// <summary>
    /// With "source" these make 13 parameters, and the 12 core ones bring the event to the limit of
    /// 25.
    /// </summary>
    private const int MaxSummonedMonsters = 12;

    /// <summary>
    /// An item type without an entry makes OnUsed throw, so a new kind of usable item needs one
    /// here.
    /// </summary>
    private static readonly Dictionary<ItemTypeIds, string> Categories = new()
    {
        [ItemTypeIds.Ingredients] = "ingredient",
        [ItemTypeIds.Bombs] = "bomb",
        [ItemTypeIds.Potions] = "potions",
        [ItemTypeIds.Oils] = "oils",
        [ItemTypeIds.Lures] = "lures",
        [ItemTypeIds.SensesPotions] = "sense_potion",
        [ItemTypeIds.Consumables] = "consumable",
        [ItemTypeIds.Armors] = "armor",
        [ItemTypeIds.Swords] = "sword",
        [ItemTypeIds.Bag] = "bag",
        [ItemTypeIds.Brewer] = "brewer",
        [ItemTypeIds.Pack] = "friend_pack",
        [ItemTypeIds.SummoningScroll] = "summoning_scroll",
    };

    /// <summary>Number of fights per monster type since the last win.</summary>
    private readonly Dictionary<int, int> enemyTries = [];
    /// <summary>
    /// Set when a spend begins in the fight preparation, and cleared by the report it drops or by a
    /// beginning of another type.
    /// </summary>
    private bool dropsNextSpend;

    public void Initialize()
    {
        Encounters();
        Economy();
        Progression();
    }

    private void Encounters()
    {
        // Needs a handler of its own because the result also changes the count of tries.
        signalBus.Subscribe<CombatConcludedAnalyticsEvent>(e => OnCombatConcluded(e.Data));
        On<CombatInfoConcludedAnalyticsEvent>(EventNames.CombatInfoConcluded, e =>
        [
            ("encounter_guid", e.Data.EncounterGuid), .. Numbered("alchemy", ActiveAlchemy(), MaxAlchemyItems), ("bomb", e.Data.Bomb),
            ("final_health", e.Data.FinalHealth), ("start_health", e.Data.StartHealth), ("monster_level", e.Data.MonsterLevel),
        ], CoreParameters.None);
        On<ExperienceEarnedAnalyticsEvent>(EventNames.ExperienceEarned, e =>
            [("encounter_guid", e.Data.EncounterGuid), ("amount", e.Data.Amount)]);
        On<MonsterInInteractionRangeAnalyticsEvent>(EventNames.MonsterInInteractionRange, e =>
            [("monster_slug", e.MonsterSlug), ("source", e.Source)]);
        On<MonsterSummonedAnalyticsEvent>(EventNames.MonsterSummoned, e =>
            [("source", e.Source), .. Numbered("monster", e.MonsterList, MaxSummonedMonsters)]);
        On<FalconUsedAnalyticsEvent>(EventNames.FalconUsed, e =>
            [("common_count", e.CommonCount), ("rare_count", e.RareCount), ("legendary_count", e.LegendaryCount)]);
        On<HerbGatheredAnalyticsEvent>(EventNames.HerbGathered, e => [("encounter_guid", e.EncounterGuid), ("herb_slug", e.HerbSlug)]);
    }

    private void Economy()
    {
        // MorvanePath is spelled out because Text would put an underscore between its two words.
        On<EarnVirtualCurrencyAnalyticsEvent>(EventNames.EarnVirtualCurrency, e =>
        [
            ("source_guid", e.Data.SourceGuid), ("virtual_currency_name", e.Data.VirtualCurrencyName),
            ("source", e.Data.EventSource == EventSourceType.MorvanePath ? "morvanepath" : Text(e.Data.EventSource)), ("value", e.Data.Value),
        ]);
        // This signal must come before the spend it belongs to, since OnSpent looks at the mark
        // only when the report arrives.
        signalBus.Subscribe<SpendVirtualCurrencyAnalyticsBeginEvent>(e => dropsNextSpend = e.Type == ActionType.FightPrep);
        signalBus.Subscribe<SpendVirtualCurrencyAnalyticsEvent>(e => OnSpent(e.Data));
        On<ItemEarnedAnalyticsEvent>(EventNames.ItemEarned, e =>
            [("item_slug", e.Data.ItemSlug), ("source", Text(e.Data.Source)), ("parent_guid", e.Data.ParentGuid), ("amount", e.Data.Amount)]);
        signalBus.Subscribe<ItemUsedAnalyticsEvent>(e => OnUsed(e.Data));
        // One signal lists several modifiers, and each whose item is found becomes its own event,
        // with amount 0.
        signalBus.Subscribe<ItemUsedPlayerModifiersAnalyticsEvent>(e =>
        {
            foreach (var (type, slug) in ItemsOf(e.Modifiers))
                OnUsed(new(slug, type, e.Source, Amount: 0));
        });
        signalBus.Subscribe<TransactionCompletedSignal>(OnTransactionCompleted);
        // This guid comes with the signal, as it does for the finished craft, so it is not
        // generated here.
        On<CraftingStartAnalyticsEvent>(EventNames.CraftingStart, e =>
            [("guid", e.Data.Guid), ("recipe_slug", e.Data.RecipeSlug), ("brewer_id", e.Data.BrewerSlotId)]);
        On<CraftingDoneAnalyticsEvent>(EventNames.CraftingDone, e =>
        [
            ("guid", e.Data.Guid), ("item_slug", e.Data.ItemSlug),
            ("brewer_id", e.Data.BrewerSlotId), ("unblocked_brewers", e.Data.UnlockedBrewersCount),
        ]);
    }

    private void Progression()
    {
        // Three signals lead to the same event. It has no parameters of its own, as the core ones
        // already describe the character.
        On<CharacterInfoAnalyticsEvent>(EventNames.CharacterInfo, _ => []);
        On<OnGameStarted>(EventNames.CharacterInfo, _ => []);
        On<PlayerEquippedItemSignal>(EventNames.CharacterInfo, _ => []);
        // Created once, so the level-ups of one run of the game share it.
        var levelUps = Guid.NewGuid().ToString();
        On<PlayerLevelUpAnalyticsEvent>(EventNames.LevelUp, e => [("guid", levelUps), ("new_level", e.NewLevel)]);
        // The same signal also feeds a second event, fired directly on the bus. Its map holds only
        // texts, so the level is written out in the invariant culture.
        signalBus.Subscribe<PlayerLevelUpAnalyticsEvent>(e => signalBus.SafeFire(new AFDedicatedEvent(
            "af_level_achieved", new Dictionary<string, string> { ["af_level"] = e.NewLevel.ToString(CultureInfo.InvariantCulture) })));
        On<TrophyUnlockedAnalyticsEvent>(EventNames.TrophyUnlocked, e => [("slug", e.Slug), ("rarity", e.Rarity), ("trophy_level", e.Level)]);
        On<StoryStepAnalyticsEvent>(EventNames.StoryStep, e =>
            [("guid", e.Data.Guid), ("exit_slug", e.Data.ExitSlug), ("type", e.Data.Type.ToString())]);
    }

    /// <summary>
    /// Events whose own parameters need the room of the core ones pass CoreParameters.None.
    /// </summary>
    private void On<TSignal>(string name, Func<TSignal, Parameter[]> parameters, CoreParameters core = CoreParameters.All) =>
        signalBus.Subscribe<TSignal>(signal => sender.SendEvent(name, core, parameters(signal)));

    private void OnCombatConcluded(CombatConcludedAnalyticsEventModel fight)
    {
        // The value sent is the count before this fight. Two defeats and then a win send 0, 1 and
        // 2, and the next fight sends 0 again. Any result but a win raises the count, which is
        // held in memory and starts anew with the game.
        var repeat = enemyTries.GetValueOrDefault(fight.EnemyInstanceId);
        enemyTries[fight.EnemyInstanceId] = fight.Result == CombatConcludedAnalyticsEventModel.ResultType.Win ? 0 : repeat + 1;
        // These are 13 parameters, the most that fit beside the 12 core ones. Another one would
        // make the sender throw.
        sender.SendEvent(
            EventNames.CombatConcluded,
            ("encounter_guid", fight.EncounterGuid), ("enemy", fight.Enemy), ("type", fight.Type), ("result", Text(fight.Result)),
            ("ar", fight.Ar), ("difficulty", fight.Difficulty), ("rarity", fight.Rarirty), ("repeat", repeat),
            ("bomb_used", fight.BombUsed), ("parrying_used", fight.ParryingUsed), ("crytics_used", fight.CryticsUsed),
            ("sign_used", fight.SignUsed), ("duration", fight.Duration));
    }

    /// <summary>The shop and the fight preparation both report a purchase made there; the first report is ignored.</summary>
    private void OnSpent(SpendVirtualCurrencyAnalyticsEventModel spent)
    {
        // Only one report is dropped per mark, and it is dropped before its action is checked.
        if (dropsNextSpend)
        {
            dropsNextSpend = false;
            return;
        }

        // A spend without an action is refused, not sent as "none".
        if (spent.CurrentAction == ActionType.None)
            throw new ArgumentException($"SourceType {spent.CurrentAction} doesn't exist.");
        sender.SendEvent(
            EventNames.SpendVirtualCurrency,
            ("source_guid", spent.SourceGuid), ("virtual_currency_name", spent.VirtualCurrencyName), ("item_name", spent.ItemName),
            ("action", Text(spent.CurrentAction)), ("value", spent.Value));
    }

    private void OnUsed(ItemUsedAnalyticsEventModel used)
    {
        // The lookup comes before the sender, so an unmapped type throws even while collection is
        // off.
        if (!Categories.TryGetValue(used.Category, out var category))
            throw new ArgumentException($"CategoryTypeMapValue {used.Category} doesn't exist.");
        sender.SendEvent(
            EventNames.ItemUsed, ("item_slug", used.ItemSlug), ("category", category), ("source", Text(used.Source)), ("amount", used.Amount));
    }

    private void OnTransactionCompleted(TransactionCompletedSignal completed)
    {
        // Only an accepted purchase of a known offer in the starter pack group, priced in real
        // money, is reported. The group is compared by the enum member's name, so renaming
        // Starter_Pack would end the match.
        if (completed.TransactionResult == TransactionStatus.SuccessAcceptedByUser
            && offers.TryGetValue(completed.ItemId, out var offer)
            && offer.LayoutInfo.GroupsDictionary.ContainsValue(nameof(GroupType.Starter_Pack))
            && offer.Price is RealMoneyPrice price)
            sender.SendEvent(EventNames.StarterPack, CoreParameters.None, ("product_id", price.GetStoreProductId(system)));
    }

    /// <summary>
    /// Latest expiry comes first, so if more than 20 are active, the limit cuts off those that run
    /// out soonest.
    /// </summary>
    private IEnumerable<string> ActiveAlchemy() =>
        ItemsOf(modifiers.Modifiers.OrderByDescending(modifier => modifier.ExpireTimestamp)).Select(item => item.Slug);

    /// <summary>
    /// A modifier whose item the inventory can't find is skipped, so the result may be shorter than
    /// the input.
    /// </summary>
    private IEnumerable<(ItemTypeIds Type, string Slug)> ItemsOf(IEnumerable<ExpiringPlayerModifier> active)
    {
        foreach (var modifier in active)
        {
            if (inventory.TryGetItem(modifier.UsedItemTypeId, out var item, modifier.UsedItemId))
                yield return (modifier.UsedItemTypeId, item.Slug);
        }
    }

    /// <summary>
    /// Numbers start at 1: two values under "alchemy" become alchemy_1 and alchemy_2. An empty list
    /// adds no parameters.
    /// </summary>
    private static IEnumerable<Parameter> Numbered<T>(string key, IEnumerable<T> values, int limit) =>
        values.Take(limit).Select((value, i) => ($"{key}_{i + 1}", (object?)value));

    /// <summary>The names of enum members are part of the file format.</summary>
    private static string Text(Enum value) => JsonNamingPolicy.SnakeCaseLower.ConvertName(value.ToString());
}
