using System.Globalization;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Story;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server;

/// <summary>The game's tables, indexed for the request handlers.</summary>
internal sealed class Rulebook
{
    private const int PathPass = 1;

    private readonly Dictionary<int, Container.Recipe> recipes;
    private readonly ILookup<int, Container.RecipeIngredient> ingredients;
    private readonly Dictionary<int, Container.UnlockableBrewer> stations;
    private readonly Dictionary<(ItemTypeIds, int), int> salePrices;
    private readonly Dictionary<(ItemTypeIds, int), int> equipmentPrices = [];
    private readonly Dictionary<(ItemTypeIds, int), Container.ItemPlayerModifier> modifiers;
    private readonly Dictionary<int, LevelGifts> levels;
    private readonly Dictionary<int, Container.Monster> monsters;
    private readonly ILookup<int, Container.MonsterDescription> knowledge;
    private readonly ILookup<int, Container.BasicStatBundleConfiguration> statBundles;
    private readonly ILookup<int, Container.ItemEffect> skillEffects, swordEffects, armorEffects, modifierEffects;
    private readonly Dictionary<int, int> skillsForStations;

    public Rulebook(GameData tables, bool isDeveloper = false)
    {
        Tables = tables;
        IsDeveloper = isDeveloper;
        var data = tables.Catalogue;
        var config = Index(data.GameConfigurations, row => row.ParamName, row => row.ParamValue);
        AutoEquipDiscount = Config("autoEquipDiscountPercentage");
        BagIncrement = Config("inventoryIncrement");
        DailySaleLimit = Config("resourcesInventorySellingDailyGoldLimit");
        NestDailyLimit = Config("nestDailyLimit");
        NestMinLevel = Config("nestPlayerMinimalLevel");
        StampsPerCard = Config("weeklyStampsMaxCount");
        recipes = Index(data.Recipes, row => row.Id, row => row);
        ingredients = data.RecipeIngredients.ToLookup(row => row.RecipeId);
        stations = Index(data.UnlockableBrewers, row => row.Id, row => row);
        salePrices = Index(data.ResourcesInventoryItemPrices, row => ((ItemTypeIds)row.ItemTypeId, row.ItemId), row => row.GoldPrice);
        foreach (var sword in data.ShopSwords)
            equipmentPrices[(ItemTypeIds.Swords, sword.ItemId)] = sword.Price;
        foreach (var armor in data.ShopArmors)
            equipmentPrices[(ItemTypeIds.Armors, armor.ItemId)] = armor.Price;
        modifiers = Index(data.ItemPlayerModifiers, row => ((ItemTypeIds)row.ItemTypeId, row.ItemId), row => row);
        monsters = Index(data.Monsters, row => row.Id, row => row);
        knowledge = data.MonsterDescriptions.OrderBy(row => row.Level).ToLookup(row => row.MonsterId);
        statBundles = data.BasicStatsBundlesConfigurations.ToLookup(row => row.BasicStatBundleId);
        skillEffects = data.SkillEffects.ToLookup(row => row.ItemId);
        swordEffects = data.SwordEffects.ToLookup(row => row.ItemId);
        armorEffects = data.ArmorEffects.ToLookup(row => row.ItemId);
        modifierEffects = data.PlayerModifierToEffects.ToLookup(row => row.ItemId);
        skillsForStations = Index(data.SkillEffects.Where(row => row.EffectId == (int)Effect.UnlockBrewer), row => row.Power, row => row.ItemId);
        Contracts = new ContractTable(data);
        Story = new StoryGraph(data);
        FinishEarlyPrices = [.. data.DecreaseCraftingTimePrices.OrderBy(row => row.TimeLeftInSeconds)];

        var gifts = data.PassesRewards.ToLookup(row => row.PassConditionId);
        levels = Index(
            data.PassesConditions.Where(row => row.PassId == PathPass && row.PassConditionTypeId == (int)PassConditionType.Experience),
            row => row.PassOrder,
            row => new LevelGifts(Gifts(row.Id, type: 1), Gifts(row.Id, type: 2)));

        List<ItemAmount> Gifts(int condition, int type) =>
            [.. gifts[condition].Where(row => row.PassRewardTypeId == type)
                .Select(row => new ItemAmount((ItemTypeIds)row.ItemTypeId, row.ItemId, row.Amount))];

        int Config(string name) => config.TryGetValue(name, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new IOException($"The table game_configuration in configuration.json has no number \"{name}\".");
    }

    public GameData Tables { get; }

    public Container Static => Tables.Catalogue;

    public ExperiencePath Path => Tables.Levels;

    public ContractTable Contracts { get; }

    public StoryGraph Story { get; }

    /// <summary>Allows developer requests, which create items, currency and monsters.</summary>
    public bool IsDeveloper { get; }

    public IReadOnlyList<Container.DecreaseCraftingTimePrice> FinishEarlyPrices { get; }

    /// <summary>In percent of the price, for items that are bought while preparing for a fight.</summary>
    public int AutoEquipDiscount { get; }

    /// <summary>By how much one bag enlarges the inventory.</summary>
    public int BagIncrement { get; }

    /// <summary>The gold that a player can earn by selling items in a day.</summary>
    public int DailySaleLimit { get; }

    /// <summary>The number of nests a day that pay gold.</summary>
    public int NestDailyLimit { get; }

    /// <summary>The level from which players can fight in nests.</summary>
    public int NestMinLevel { get; }

    public int StampsPerCard { get; }

    public Container.Recipe? Recipe(int id) => recipes.GetValueOrDefault(id);

    public IEnumerable<Container.RecipeIngredient> Ingredients(int recipe) => ingredients[recipe];

    public Container.UnlockableBrewer? Station(int slot) => stations.GetValueOrDefault(slot);

    /// <summary>The skill that is required to buy a station, if any.</summary>
    public int? SkillForStation(int slot) => skillsForStations.TryGetValue(slot, out var skill) ? skill : null;

    public int? SalePrice(ItemTypeIds kind, int id) => salePrices.TryGetValue((kind, id), out var price) ? price : null;

    /// <summary>The price of a sword or armour in gold; 0 for other items.</summary>
    public int EquipmentPrice(ItemTypeIds kind, int id) => equipmentPrices.GetValueOrDefault((kind, id));

    public Container.ItemPlayerModifier? ModifierOf(ItemTypeIds kind, int id) => modifiers.GetValueOrDefault((kind, id));

    /// <summary>Whether an item's only use is more experience, which the last level has no use for.</summary>
    public bool IsOnlyForExperience(ItemTypeIds kind, int id) => ModifierOf(kind, id) is { } works
        && modifierEffects[works.PlayerModifierId].All(row =>
            (Effect)row.EffectId is Effect.IncreaseExperience or Effect.IncreaseMonsterDefeatedExperience);

    public Container.Monster? Monster(int id) => monsters.GetValueOrDefault(id);

    public IReadOnlyList<Container.MonsterDescription> KnowledgeTiers(int monster) => [.. knowledge[monster]];

    public LevelGifts LevelRewards(int level) => levels.GetValueOrDefault(level) ?? LevelGifts.None;

    /// <summary>The rank that a player reaches with a level.</summary>
    public int RankAt(int level) => levels.Where(step => step.Key <= level)
        .SelectMany(step => step.Value.Passive)
        .Where(gift => gift.Type == ItemTypeIds.MorvaneRank)
        .Select(gift => gift.Id)
        .DefaultIfEmpty()
        .Max();

    public IEnumerable<(PlayerStatType Stat, int Amount)> StatBundle(int id) =>
        statBundles[id].Select(row => ((PlayerStatType)row.BasicStatId, row.Amount));

    /// <summary>The sum of a bonus from skills, equipment and active modifiers, in percent.</summary>
    public int Boost(Player player, Effect effect, int now) =>
        player.Progress.Skills.SelectMany(skill => skillEffects[skill])
            .Concat(swordEffects[player.Gear.Sword])
            .Concat(armorEffects[player.Gear.Armor])
            .Concat(player.Gear.Running(now).SelectMany(modifier => modifierEffects[modifier.Id]))
            .Where(row => row.EffectId == (int)effect)
            .Sum(row => row.Power);

    /// <summary>The power of one effect of a skill; 0 if it has none.</summary>
    public int SkillPower(int skill, Effect effect) => skillEffects[skill].Where(row => row.EffectId == (int)effect).Sum(row => row.Power);

    /// <summary>Of rows with the same key, the first applies.</summary>
    private static Dictionary<TKey, TValue> Index<TRow, TKey, TValue>(IEnumerable<TRow> rows, Func<TRow, TKey> key, Func<TRow, TValue> value)
        where TKey : notnull
    {
        var index = new Dictionary<TKey, TValue>();
        foreach (var row in rows)
            index.TryAdd(key(row), value(row));
        return index;
    }
}

/// <summary>The rewards of a level: those granted automatically, and those to be claimed.</summary>
internal sealed record LevelGifts(IReadOnlyList<ItemAmount> Passive, IReadOnlyList<ItemAmount> Claimable)
{
    public static LevelGifts None { get; } = new([], []);
}

/// <summary>The effects that the server evaluates. All others apply only in the client.</summary>
internal enum Effect
{
    IncreaseExperience = 65,
    ExtraIngredientChance = 66,
    ShortenCraftingTime = 70,
    IncreaseIngredientsGathering = 71,
    MorvaneAuraInterval = 77,
    ExtraCraftingItem = 79,
    IncreaseMonsterDefeatedExperience = 81,
    IncreaseGoldGathering = 83,
    UnlockBrewer = 85,
}
