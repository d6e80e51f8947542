using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Tests.Content.Data;

internal sealed partial class DataCheck
{
    private void CheckItems()
    {
        (IEnumerable<Container.StandardItem> Rows, string Kind, string Group)[] kinds =
        [
            (_data.Ingredients, "ingredient", "INGREDIENTS"), (_data.Bombs, "bomb", "BOMBS"), (_data.Potions, "potion", "POTIONS"),
            (_data.Oils, "oil", "OILS"), (_data.Lures, "lure", "LURES"), (_data.SensesPotions, "senses", "SENSES_POTIONS"),
            (_data.Consumables, "consumable", "CONSUMABLES"), (_data.SummoningScrolls, "scroll", "SUMMONING_SCROLLS"),
            (_data.PackTypes, "pack", "PACKS"), (_data.Armors, "armor", "ARMORS"), (_data.Swords, "sword", "SWORDS"),
            (_data.UnlockableBrewers, "station", "BREWERS"), (_data.BasicStats, "stat", "BASIC_STATS"),
            (_data.MorvaneRank, "rank", "RANKS"), (_data.Passes, "pass", "PASSES"),
        ];
        foreach (var (rows, kind, group) in kinds)
        {
            Slugs(rows, kind);
            Texts(rows, $"ITEMS/NAMES/{group}/", $"ITEMS/DESCRIPTIONS/{group}/");
        }
        Slugs(_data.Herbs, "herb");
        Texts(_data.Herbs, "ITEMS/NAMES/HERBS/");
        Slugs(_data.CustomizationHeads, "head");

        var slugs = kinds.SelectMany(kind => kind.Rows).Concat(_data.Skills).Concat(_data.Recipes).Concat(_data.Achievements);
        foreach (var twice in slugs.GroupBy(row => row.Slug).Where(rows => rows.Count() > 1))
            Fault(twice.Last(), $"shares its slug with {_places[twice.First()]}");

        // One list of the game holds all of these by number alone.
        IEnumerable<Container.StandardItem>[] shared =
            [_data.Bombs, _data.Potions, _data.Lures, _data.Oils, _data.SensesPotions, _data.PackTypes];
        foreach (var twice in shared.SelectMany(rows => rows).GroupBy(row => row.Id).Where(rows => rows.Count() > 1))
            Fault(twice.Last(), $"shares its number with {_places[twice.First()]}");

        Items(_data.ItemHints, row => (row.ItemTypeId, row.ItemId));
        foreach (var hint in _data.ItemHints) Text(hint, "HINTS/" + hint.Hint);
        Items(_data.AutoEquips, row => (row.ItemTypeId, row.ItemId));
        Items(_data.ResourcesInventoryItemPrices, row => (row.ItemTypeId, row.ItemId));
        Need(_data.ResourcesInventoryItemPrices, row => row.GoldPrice > 0, "sells for nothing");
        Refer(_data.BombDamageTypes, row => row.BombId, _data.Bombs.Select(row => row.Id), "bomb");
        Refer(_data.BombDamageTypes, row => row.DamageTypeId, _data.DamageTypes.Select(row => row.Id), "damage type");
        Need(_data.Bombs, bomb => _data.BombDamageTypes.Any(row => row.BombId == bomb.Id && row.Amount > 0), "does no damage");
        Texts(_data.DamageTypes, "SKILLS/NAMES/ELEMENT/");
    }

    private void CheckAlchemy()
    {
        Slugs(_data.Recipes, "recipe");
        Texts(_data.Recipes, "ITEMS/NAMES/RECIPES/");
        Items(_data.Recipes, row => (row.ItemTypeId, row.Output));
        Need(_data.Recipes, row => row.ItemTypeId is >= 2 and <= 6, "makes something that cannot be brewed");
        Need(_data.Recipes, row => row.CraftingTime > 0 && row.RequiredDurability > 0 && row.RequiredLevel > 0,
            "needs a time, a wear and a level above 0");
        Need(_data.Recipes, recipe => _data.RecipeIngredients.Any(row => row.RecipeId == recipe.Id), "has no ingredients");
        Refer(_data.Recipes, row => row.TierId, _data.RecipeTiers.Select(row => row.Id), "tier");
        Refer(_data.RecipeIngredients, row => row.RecipeId, _data.Recipes.Select(row => row.Id), "recipe");
        Refer(_data.RecipeIngredients, row => row.IngredientId, _data.Ingredients.Select(row => row.Id), "ingredient");
        Need(_data.RecipeIngredients, row => row.Amount > 0, "asks for nothing");
        foreach (var twice in _data.RecipeIngredients.GroupBy(row => (row.RecipeId, row.IngredientId)).Where(rows => rows.Count() > 1))
            Fault(twice.Last(), "names an ingredient for the second time");

        var weakest = _data.UnlockableBrewers.Min(row => row.Durability);
        Need(_data.Recipes, row => row.RequiredDurability <= weakest, "wears down more than the first station has");
        Need(_data.UnlockableBrewers, row => row.Id == _data.UnlockableBrewers.IndexOf(row) + 1, "leaves a gap in the row of stations");
        if (_data.DecreaseCraftingTimePrices.Count == 0) _faults.Add("There is no price for finishing a brew early.");
    }

    private void CheckEffects()
    {
        var effects = _data.Effects.Select(row => row.Id).ToArray();
        var moments = _data.EffectApplyTypes.Select(row => row.Id).ToArray();
        (List<Container.ItemEffect> Rows, IEnumerable<Container.StandardItem> Owners)[] tables =
        [
            (_data.PotionEffects, _data.Potions), (_data.BombEffects, _data.Bombs), (_data.OilEffects, _data.Oils),
            (_data.SkillEffects, _data.Skills), (_data.SwordEffects, _data.Swords), (_data.ArmorEffects, _data.Armors),
            (_data.PlayerModifierToEffects, _data.PlayerModifiers),
        ];
        foreach (var (rows, owners) in tables)
        {
            Refer(rows, row => row.EffectId, effects, "effect");
            Refer(rows, row => row.EffectApplyTypeId, moments, "moment");
            Refer(rows, row => row.ItemId, owners.Select(owner => owner.Id), "item");
            Need(rows, row => row.Power > 0, "has no power");
        }
        const int firstOil = 29, lastOil = 39;
        Need(_data.PlayerModifierToEffects.Where(row => _data.ItemPlayerModifiers.Any(
                modifier => modifier.ItemTypeId == (int)ItemTypeIds.Oils && modifier.PlayerModifierId == row.ItemId)),
            row => row.EffectId is >= firstOil and <= lastOil, "gives an oil an effect that is for no family");

        var modifiers = _data.PlayerModifiers.Select(row => row.Id).ToArray();
        Texts(_data.PlayerModifiers, "NOTIFICATIONS/EFFECT/");
        Items(_data.ItemPlayerModifiers, row => (row.ItemTypeId, row.ItemId));
        Refer(_data.ItemPlayerModifiers, row => row.PlayerModifierId, modifiers, "modifier");
        Refer(_data.SummoningScrollsPlayerModifiers, row => row.PlayerModifierId, modifiers, "modifier");
        Refer(_data.Consumables, row => row.Id, _data.ItemPlayerModifiers.Select(row => row.ItemId), "the modifier of item");
        Refer(_data.SummoningScrolls, row => row.Id,
            _data.SummoningScrollsPlayerModifiers.Select(row => row.SummoningScrollId), "the modifier of scroll");
    }

    private void CheckMonsters()
    {
        var ranks = _data.MorvaneRank.Count;
        var monsters = _data.Monsters.Select(row => row.Id).ToArray();
        foreach (var family in _data.MonsterFamilies) Text(family, family.Name);
        foreach (var monster in _data.Monsters)
        {
            Text(monster, monster.Name);
            for (var line = 1; line <= 5; line++)
                Text(monster, $"MONSTERS/DESCRIPTIONS/{monster.Slug.ToUpperInvariant()}/INFO_{line}");
            var steps = _data.MonsterDescriptions.Where(row => row.MonsterId == monster.Id).ToArray();
            if (steps.Length == 0 || !steps.Select(row => row.Level).SequenceEqual(Enumerable.Range(1, steps.Length)))
                Fault(monster, "needs knowledge levels that count up from 1");
            if (_data.MonstersDifficultiesConfigurations.Count(row => row.MonsterId == monster.Id) != ranks)
                Fault(monster, "needs a strength for each rank of players");
        }
        Need(_data.Monsters, row => row.Rarity is >= 1 and <= 3, "has an unknown rarity");
        Refer(_data.Monsters, row => row.FamilyId, _data.MonsterFamilies.Select(row => row.Id), "family");
        Refer(_data.Monsters, row => row.Difficulty, _data.Difficulties.Select(row => row.Id), "difficulty");
        Refer(_data.MonsterDescriptions, row => row.MonsterId, monsters, "monster");
        Refer(_data.MonsterVulnerabilities, row => row.MonsterId, monsters, "monster");
        Refer(_data.MonsterVulnerabilities, row => row.DamageTypeId, _data.DamageTypes.Select(row => row.Id), "damage type");
        Refer(_data.MonstersDifficultiesConfigurations, row => row.DifficultyId,
            _data.MonstersDifficulties.Select(row => row.Id), "strength");
        Need(_data.MonstersDifficulties, row => row is { Health: > 0, Attack: > 0, Defense: >= 0 and < 100, MinSpeed: > 0 }
            && row.MinSpeed <= row.MaxSpeed, "has strength that cannot be");
        Need(_data.MonstersDifficulties, row => row.Slug.Split('_') is [_, _, "easy" or "medium" or "large"],
            "needs a slug of three parts, the last one a size");
        foreach (var row in _data.MonstersDifficulties)
            Text(row, "UI/PANELS/PREPARATION/DIFFICULTY_" + row.Slug.Split('_')[0].ToUpperInvariant());
    }

    private void CheckProgression()
    {
        Slugs(_data.Skills, "skill");
        Texts(_data.Skills, "SKILLS/NAME/", "SKILLS/DESCRIPTION/");
        Refer(_data.SkillRequirements, row => row.SkillId, _data.Skills.Select(row => row.Id), "skill");
        Refer(_data.SkillRequirements, row => row.RequiredSkillId, _data.Skills.Select(row => row.Id), "skill");
        Refer(_data.StartingSkills, row => row.Id, _data.Skills.Select(row => row.Id), "skill");

        var levels = _data.PassesConditions.Where(row => row.PassId == 1).ToArray();
        Need(levels, row => row.PassOrder == Array.IndexOf(levels, row) + 1, "leaves a gap between levels");
        foreach (var (lower, higher) in levels.Zip(levels.Skip(1)))
            if (higher.PassConditionValue <= lower.PassConditionValue) Fault(higher, "is easier to reach than the level before");
        Refer(_data.PassesConditions, row => row.PassId, _data.Passes.Select(row => row.Id), "pass");
        Refer(_data.PassesConditions, row => row.PassConditionTypeId, _data.PassesConditionsTypes.Select(row => row.Id), "type");
        Refer(_data.PassesConditions, row => row.PassConditionRequirementTypeId,
            _data.PassesConditionsRequirementsTypes.Select(row => row.Id), "comparison");
        Refer(_data.PassesRewards, row => row.PassConditionId, _data.PassesConditions.Select(row => row.Id), "level");
        Refer(_data.PassesRewards, row => row.PassRewardTypeId, _data.PassesRewardTypes.Select(row => row.Id), "type");
        Items(_data.PassesRewards, row => (row.ItemTypeId, row.ItemId));
        Need(_data.PassesRewards, row => row.Amount > 0, "gives nothing");
        Refer(_data.Skills, row => row.Id, _data.PassesRewards.Where(row => row.ItemTypeId == (int)ItemTypeIds.Skill)
            .Select(row => row.ItemId), "the level of skill");

        Refer(_data.BasicStatsBundlesConfigurations, row => row.BasicStatId, _data.BasicStats.Select(row => row.Id), "statistic");
        Refer(_data.BasicStatsBundlesConfigurations, row => row.BasicStatBundleId,
            _data.BasicStatsBundles.Select(row => row.Id), "bundle");
    }

    private void CheckContracts()
    {
        var contracts = _data.Contracts.Select(row => row.Id).ToArray();
        Texts(_data.DailyQuests, "CONTRACTS/NAMES/DAILY_CONTRACTS/", "CONTRACTS/DESCRIPTIONS/DAILY_CONTRACTS/");
        Texts(_data.Achievements, "ACHIEVEMENTS/NAMES/", "ACHIEVEMENTS/DESCRIPTIONS/");
        Slugs(_data.Achievements, "trophy");
        Refer(_data.DailyQuests, row => row.ContractId, contracts, "contract");
        Refer(_data.Achievements, row => row.ContractId, contracts, "contract");
        Refer(_data.ContractMonsters, row => row.ContractId, contracts, "contract");
        Refer(_data.ContractMonsters, row => row.MonsterId, _data.Monsters.Select(row => row.Id), "monster");
        Refer(_data.ContractActions, row => row.ContractId, contracts, "contract");
        Need(_data.ContractActions, row => row.ActionType is >= 1 and <= 13, "counts an unknown action");
        Refer(_data.ContractIngredients, row => row.ItemId, _data.Ingredients.Select(row => row.Id), "ingredient");
        Refer(_data.ContractBombs, row => row.BombId, _data.Bombs.Select(row => row.Id), "bomb");
        Refer(_data.ContractSkills, row => row.SkillId, _data.Skills.Select(row => row.Id), "skill");
        Refer(_data.ContractSwordUsages, row => row.SwordId, _data.Swords.Select(row => row.Id), "sword");
        Need(_data.Contracts, row => row.ContractTypeId is (>= 1 and <= 4) or (>= 6 and <= 12), "is of a kind that nothing counts");
        Need(_data.Contracts, row => row.Value1 > 0 || row is { ContractTypeId: 4, Value2: > 0 }, "is fulfilled by doing nothing");

        Refer(_data.DailyQuestRewards, row => row.DailyQuestId, _data.DailyQuests.Select(row => row.Id), "daily contract");
        Items(_data.DailyQuestRewards, row => (row.RewardTypeId, row.RewardId));
        foreach (var daily in _data.DailyQuests)
            if (_data.DailyQuestRewards.Where(row => row.DailyQuestId == daily.Id).Select(row => row.MorvaneRankId).Distinct().Count()
                != _data.MorvaneRank.Count) Fault(daily, "needs a reward for each rank of players");
        Items(_data.AchievementRewards, row => (row.RewardTypeId, row.RewardId));
        Items(_data.WeeklyQuestRewards, row => (row.ItemTypeId, row.ItemId));
        Items(_data.EventRewards, row => (row.RewardTypeId, row.RewardId));
        Refer(_data.EventRewards, row => row.EventId, _data.Events.Select(row => row.Id), "event");
        Need(_data.Events, row => row.AvailableToTimestamp == -1 || row.AvailableSinceTimestamp < row.AvailableToTimestamp,
            "ends before it begins");
    }

    private void CheckShop()
    {
        var offers = _data.ShopBundles.Select(row => row.Id).ToArray();
        var selling = _data.ResourcesInventoryItemPrices.ToDictionary(row => row.ItemId, row => row.GoldPrice);
        foreach (var offer in _data.ShopBundles)
        {
            var content = _data.ShopBundleItems.Where(row => row.ShopBundleId == offer.Id).ToArray();
            if (content.Length == 0) Fault(offer, "contains nothing");
            if (content.Length > 1 || content is [{ ItemTypeId: (int)ItemTypeIds.Currencies or (int)ItemTypeIds.Bag }])
            {
                Text(offer, "ITEMS/NAMES/BUNDLES/BUNDLE_" + offer.Id);
                Text(offer, "ITEMS/DESCRIPTIONS/BUNDLES/BUNDLE_" + offer.Id);
            }
            if (_data.ShopBundleLayoutGroupNameCategories.All(row => row.ShopBundleId != offer.Id)) Fault(offer, "stands under no tab");
            if (offer is { InAppPriceId: null, Price: <= 0 }) Fault(offer, "costs nothing");
            if (offer.InAppPriceId is { } point && _data.InAppPricePerShops.All(row => row.InAppPriceId != point))
                Fault(offer, $"refers to price point {point}, which no store knows");

            var worth = content.Where(row => row.ItemTypeId == (int)ItemTypeIds.Ingredients)
                .Sum(row => row.Amount * selling.GetValueOrDefault(row.ItemId));
            var dearest = offer.Price * (100 - Math.Max(offer.Discount, offer.DailyDiscount)) / 100;
            if (offer.CurrencyTypeId == (int)CurrencyType.SoftCurrency && worth >= dearest)
                Fault(offer, "can be sold again for more than it costs");
        }
        Refer(_data.ShopBundleItems, row => row.ShopBundleId, offers, "offer");
        Items(_data.ShopBundleItems, row => (row.ItemTypeId, row.ItemId));
        Need(_data.ShopBundleItems, row => row.Amount > 0, "holds none of it");
        string[] tabs = ["Basic", "Alchemy", "Equipment"];
        Need(_data.ShopBundleLayoutGroupNameCategories, row => tabs.Contains(row.LayoutGroupNameMainCategory), "names an unknown tab");
        foreach (var row in _data.ShopBundleLayoutGroupNameCategories)
            Text(row, "UI/PANELS/SHOP/GROUPS/" + row.LayoutGroupNameSubCategory.ToUpperInvariant());
        Items(_data.AutoEquipItemsPrices, row => (row.ItemTypeId, row.ItemId));
        Need(_data.AutoEquipItemsPrices, row => row.GoldPrice > 0, "costs nothing");
    }

    private void CheckStory()
    {
        var quests = _data.Quests.Select(row => row.Id).ToArray();
        Refer(_data.Quests, row => row.SeasonId, _data.Seasons.Select(row => row.Id), "season");
        Refer(_data.QuestEdges, row => row.FromQuestId, quests, "quest");
        Refer(_data.QuestEdges, row => row.ToQuestId, quests, "quest");
        Refer(_data.QuestNodes, row => row.QuestId, quests, "quest");
        Refer(_data.QuestNodeOutputs, row => row.QuestNodeId, _data.QuestNodes.Select(row => row.Id), "step");
        Refer(_data.QuestNodeEdges, row => row.FromQuestNodeOutputId, _data.QuestNodeOutputs.Select(row => row.Id), "exit");
        Refer(_data.QuestNodeEdges, row => row.ToQuestNodeId, _data.QuestNodes.Select(row => row.Id), "step");
    }
}
