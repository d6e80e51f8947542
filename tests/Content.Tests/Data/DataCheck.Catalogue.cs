/*
 * Checks the rows of the static catalogue against each other and against the texts, models and
 * sounds that the game finds through them. Each method covers one area and can run without the
 * others, as they only read the shared data. Refer looks for an id in another table, Need states a
 * condition that rows must meet, Require asks for a matching row elsewhere, and Items checks pairs
 * of item type and id. Faults are worded to follow the name of a row, so the message says what is
 * wrong with it.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Content.World;
using MorvaneWorld.Protocol.Contracts;
using Container = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Content.Data;

internal sealed partial class DataCheck
{
    /// <summary>
    /// Compared with DamageTypeId in CheckMonsters, so it must change together with the id in the
    /// table of damage types.
    /// </summary>
    private const int StrongBlows = 6;

    private void CheckItems()
    {
        (IEnumerable<Container.StandardItem> Rows, string Kind, string Group)[] kinds =
        [
            (data.Ingredients, "ingredient", "INGREDIENTS"), (data.Bombs, "bomb", "BOMBS"), (data.Potions, "potion", "POTIONS"),
            (data.Oils, "oil", "OILS"), (data.Lures, "lure", "LURES"), (data.SensesPotions, "senses", "SENSES_POTIONS"),
            (data.Consumables, "consumable", "CONSUMABLES"), (data.SummoningScrolls, "scroll", "SUMMONING_SCROLLS"),
            (data.PackTypes, "pack", "PACKS"), (data.Armors, "armor", "ARMORS"), (data.Swords, "sword", "SWORDS"),
            (data.UnlockableBrewers, "station", "BREWERS"), (data.BasicStats, "stat", "BASIC_STATS"),
            (data.MorvaneRank, "rank", "RANKS"), (data.Passes, "pass", "PASSES"),
        ];
        // The group completes the text keys: bombs have their names below ITEMS/NAMES/BOMBS/ and
        // their descriptions below ITEMS/DESCRIPTIONS/BOMBS/. A new kind of item needs only a row
        // in the list above.
        foreach (var (rows, kind, group) in kinds)
        {
            Slugs(rows, kind);
            Texts(rows, $"ITEMS/NAMES/{group}/", $"ITEMS/DESCRIPTIONS/{group}/");
        }

        Slugs(data.Herbs, "herb");
        // Herbs have a name but no description, and heads have neither, so they are not in the
        // list of kinds.
        Texts(data.Herbs, "ITEMS/NAMES/HERBS/");
        Slugs(data.CustomizationHeads, "head");

        // Slugs must differ across these tables, not only within one. A potion and a skill with
        // the same slug are a fault.
        var slugs = kinds.SelectMany(kind => kind.Rows).Concat(data.Skills).Concat(data.Recipes).Concat(data.Achievements);
        // One fault is reported for each repeated slug. It stands at the last row and names the
        // first, even if there are more between them.
        foreach (var twice in slugs.GroupBy(row => row.Slug).Where(rows => rows.Count() > 1))
            Fault(twice.Last(), $"shares its slug with {places[twice.First()]}");

        // These share one list in the game, so their ids must be unique.
        IEnumerable<Container.StandardItem>[] shared =
            [data.Bombs, data.Potions, data.Lures, data.Oils, data.SensesPotions, data.PackTypes];
        foreach (var twice in shared.SelectMany(rows => rows).GroupBy(row => row.Id).Where(rows => rows.Count() > 1))
            Fault(twice.Last(), $"shares its number with {places[twice.First()]}");

        // An id says little without its type, since different kinds of items may use the same
        // number. Both are therefore checked as a pair.
        Items(data.ItemHints, row => (row.ItemTypeId, row.ItemId));
        foreach (var hint in data.ItemHints)
            Text(hint, "HINTS/" + hint.Hint);
        Items(data.AutoEquips, row => (row.ItemTypeId, row.ItemId));
        Items(data.ResourcesInventoryItemPrices, row => (row.ItemTypeId, row.ItemId));
        Need(data.ResourcesInventoryItemPrices, row => row.GoldPrice > 0, "sells for nothing");
        // The check runs from the ingredients to the prices, so it finds an ingredient that has no
        // price row at all. The line above only sees the rows that exist.
        Require(data.Ingredients, row => row.Id, data.ResourcesInventoryItemPrices.Select(row => row.ItemId), "resources_inventory_item_prices");
        Refer(data.BombDamageTypes, row => row.BombId, data.Bombs.Select(row => row.Id), "bomb");
        Refer(data.BombDamageTypes, row => row.DamageTypeId, data.DamageTypes.Select(row => row.Id), "damage type");
        // One damage row above 0 is enough, so a bomb may also have rows with an amount of 0.
        Need(data.Bombs, bomb => data.BombDamageTypes.Any(row => row.BombId == bomb.Id && row.Amount > 0), "does no damage");
        Texts(data.DamageTypes, "SKILLS/NAMES/ELEMENT/");
    }

    private void CheckAlchemy()
    {
        Slugs(data.Recipes, "recipe");
        Texts(data.Recipes, "ITEMS/NAMES/RECIPES/");
        Items(data.Recipes, row => (row.ItemTypeId, row.Output));
        // Only item types 2 to 6 can be the result of a recipe.
        Need(data.Recipes, row => row.ItemTypeId is >= 2 and <= 6, "makes something that cannot be brewed");
        Need(data.Recipes, row => row.CraftingTime > 0 && row.RequiredDurability > 0 && row.RequiredLevel > 0,
            "needs a time, a wear and a level above 0");
        Need(data.Recipes, recipe => data.RecipeIngredients.Any(row => row.RecipeId == recipe.Id), "has no ingredients");
        Refer(data.Recipes, row => row.TierId, data.RecipeTiers.Select(row => row.Id), "tier");
        Refer(data.RecipeIngredients, row => row.RecipeId, data.Recipes.Select(row => row.Id), "recipe");
        Refer(data.RecipeIngredients, row => row.IngredientId, data.Ingredients.Select(row => row.Id), "ingredient");
        Need(data.RecipeIngredients, row => row.Amount > 0, "asks for nothing");
        // The key is the pair of recipe and ingredient, so two recipes may use the same
        // ingredient, but one recipe may not list it twice.
        foreach (var twice in data.RecipeIngredients.GroupBy(row => (row.RecipeId, row.IngredientId)).Where(rows => rows.Count() > 1))
            Fault(twice.Last(), "names an ingredient for the second time");

        // Recipes are measured by the station with the least durability, so that each can be
        // brewed on any of them. With stations of 10, 20 and 30, a recipe that needs 12 is a fault
        // although two stations could bear it.
        var weakest = data.UnlockableBrewers.Min(row => row.Durability);
        Need(data.Recipes, row => row.RequiredDurability <= weakest, "wears down more than the first station has");
        // The ids must count up from 1 in the order of the table. With the ids 1, 2 and 4, the
        // third row is reported.
        Need(data.UnlockableBrewers, row => row.Id == data.UnlockableBrewers.IndexOf(row) + 1, "leaves a gap in the row of stations");
        var currencies = IdsOf((int)ItemTypeIds.Currencies).ToArray();
        Refer(data.UnlockableBrewers, row => row.UnlockCurrencyTypeId, currencies, "currency");
        Refer(data.UnlockableBrewers, row => row.RepairCurrencyTypeId, currencies, "currency");
        Refer(data.DecreaseCraftingTimePrices, row => row.CurrencyTypeId, currencies, "currency");
        // There is no row to blame when the table is empty, so the message goes straight into the
        // list of faults.
        if (data.DecreaseCraftingTimePrices.Count == 0)
            faults.Add("There is no price for finishing a brew early.");
    }

    /// <summary>Players see attack and health in the character panel. They must not fall with a piece that the player has saved for.</summary>
    private void CheckEquipment()
    {
        // Swords are compared only with others of the same type, while all armour forms a single
        // line.
        foreach (var metal in data.Swords.GroupBy(sword => sword.SwordType))
            Rises(metal, data.ShopSwords, data.SwordEffects, EffectBehaviourType.ImproveAttackPower, "attack");
        Rises(data.Armors, data.ShopArmors, data.ArmorEffects, EffectBehaviourType.ImproveHealth, "health");

        void Rises(
            IEnumerable<Container.StandardItem> pieces, List<Container.ShopItem> prices, List<Container.ItemEffect> effects,
            EffectBehaviourType effect, string what)
        {
            var best = 0;
            // Goes from the cheapest piece to the dearest. A piece without a price row sorts
            // first, because null comes before any number, so it sets the least that the pieces on
            // sale must reach.
            foreach (var piece in pieces.OrderBy(piece => prices.Find(row => row.ItemId == piece.Id)?.Price))
            {
                // A piece can have several rows of the same effect, and their powers add up.
                // Without any the gain is 0.
                var gain = effects.Where(row => row.ItemId == piece.Id && row.EffectId == (int)effect).Sum(row => row.Power);
                // An equal gain is allowed. The best value so far is kept after a fault: with
                // gains of 10, 8 and 9 the second and the third piece are both reported.
                if (gain < best)
                    Fault(piece, $"shows less {what} than a cheaper one");
                best = Math.Max(best, gain);
            }
        }
    }

    private void CheckEffects()
    {
        var effects = data.Effects.Select(row => row.Id).ToArray();
        var moments = data.EffectApplyTypes.Select(row => row.Id).ToArray();
        (List<Container.ItemEffect> Rows, IEnumerable<Container.StandardItem> Owners)[] tables =
        [
            (data.PotionEffects, data.Potions), (data.BombEffects, data.Bombs), (data.OilEffects, data.Oils),
            (data.SkillEffects, data.Skills), (data.SwordEffects, data.Swords), (data.ArmorEffects, data.Armors),
            (data.PlayerModifierToEffects, data.PlayerModifiers),
        ];
        // All tables of effects have the same kind of row, in which ItemId points to the owner
        // listed beside the table. For PlayerModifierToEffects that owner is a modifier, not an
        // item.
        foreach (var (rows, owners) in tables)
        {
            Refer(rows, row => row.EffectId, effects, "effect");
            Refer(rows, row => row.EffectApplyTypeId, moments, "moment");
            Refer(rows, row => row.ItemId, owners.Select(owner => owner.Id), "item");
            Need(rows, row => row.Power > 0, "has no power");
        }

        // The effects with these ids, both ends included, are those against a family of monsters.
        // An effect added for a new family must lie in this range, or the range must grow.
        const int firstOil = 29, lastOil = 39;
        // Follows the link from the oil to its modifier and on to the effects: ItemPlayerModifiers
        // names the modifier, and ItemId in the effect row is the id of that modifier.
        Need(data.PlayerModifierToEffects.Where(row => data.ItemPlayerModifiers.Any(
                modifier => modifier.ItemTypeId == (int)ItemTypeIds.Oils && modifier.PlayerModifierId == row.ItemId)),
            row => row.EffectId is >= firstOil and <= lastOil, "gives an oil an effect that is for no family");

        var modifiers = data.PlayerModifiers.Select(row => row.Id).ToArray();
        Texts(data.PlayerModifiers, "NOTIFICATIONS/EFFECT/");
        Items(data.ItemPlayerModifiers, row => (row.ItemTypeId, row.ItemId));
        Refer(data.ItemPlayerModifiers, row => row.PlayerModifierId, modifiers, "modifier");
        Refer(data.SummoningScrollsPlayerModifiers, row => row.PlayerModifierId, modifiers, "modifier");
        // The three tables have different row types, so their common base is named for the joined
        // list. Each of these items works only through a modifier and must have a link to one.
        Require<Container.StandardItem>([.. data.Consumables, .. data.Potions, .. data.Oils], row => row.Id,
            data.ItemPlayerModifiers.Select(row => row.ItemId), "item_player_modifiers");
        // Scrolls have a link table of their own and are therefore not part of the list above.
        Require(data.SummoningScrolls, row => row.Id,
            data.SummoningScrollsPlayerModifiers.Select(row => row.SummoningScrollId), "summoning_scrolls_player_modifiers");
    }

    private void CheckMonsters()
    {
        // The number of ranks is the number of strength rows that each monster needs below. A new
        // rank thus asks for a new row for each monster.
        var ranks = data.MorvaneRank.Count;
        var monsters = data.Monsters.Select(row => row.Id).ToArray();
        foreach (var family in data.MonsterFamilies)
            Text(family, family.Name);
        foreach (var monster in data.Monsters)
        {
            Text(monster, monster.Name);
            // The book, the bodies and the voices are all found by the slug. Renaming a monster
            // means renaming it in each of them.
            if (!MonsterBook.Settings.ContainsKey(monster.Slug))
                Fault(monster, "needs a row in MonsterBook");
            if (!CreatureLibrary.Names.Contains(monster.Slug))
                Fault(monster, "needs a body in Creatures/Bodies");
            if (SoundAssets.Find($"{monster.Slug}_attack") is null)
                Fault(monster, "needs a voice in MonsterVoices");
            // Five lines of description are required. For the slug ditch_hound the first key is
            // MONSTERS/DESCRIPTIONS/DITCH_HOUND/INFO_1.
            for (var line = 1; line <= 5; line++)
                Text(monster, $"MONSTERS/DESCRIPTIONS/{monster.Slug.ToUpperInvariant()}/INFO_{line}");
            if (!data.MonsterVulnerabilities.Any(row => row.MonsterId == monster.Id && row.DamageTypeId == StrongBlows))
                Fault(monster, "needs to be weak to strong blows, or six of them do not start the finisher");
            var steps = data.MonsterDescriptions.Where(row => row.MonsterId == monster.Id).ToArray();
            // The levels must stand in the table in the order 1, 2, 3. Both 1, 3 and 2, 1 are
            // faults. The test for an empty list is needed, because no levels would equal an empty
            // range and pass.
            if (steps.Length == 0 || !steps.Select(row => row.Level).SequenceEqual(Enumerable.Range(1, steps.Length)))
                Fault(monster, "needs knowledge levels that count up from 1");
            if (data.MonstersDifficultiesConfigurations.Count(row => row.MonsterId == monster.Id) != ranks)
                Fault(monster, "needs a strength for each rank of players, and one without a rank");
        }

        Need(data.Monsters, row => row.Rarity is >= 1 and <= 3, "has an unknown rarity");
        Refer(data.Monsters, row => row.FamilyId, data.MonsterFamilies.Select(row => row.Id), "family");
        Refer(data.Monsters, row => row.Difficulty, data.Difficulties.Select(row => row.Id), "difficulty");
        Refer(data.MonsterDescriptions, row => row.MonsterId, monsters, "monster");
        Refer(data.MonsterVulnerabilities, row => row.MonsterId, monsters, "monster");
        Refer(data.MonsterVulnerabilities, row => row.DamageTypeId, data.DamageTypes.Select(row => row.Id), "damage type");
        Refer(data.MonstersDifficultiesConfigurations, row => row.DifficultyId,
            data.MonstersDifficulties.Select(row => row.Id), "strength");
        // Defense stays below 100, and the lowest speed must be above 0 and may equal the highest.
        Need(data.MonstersDifficulties, row => row is { Health: > 0, Attack: > 0, Defense: >= 0 and < 100, MinSpeed: > 0 }
            && row.MinSpeed <= row.MaxSpeed, "has strength that cannot be");
        // The slug must split into exactly three parts, and the comparison of the last one is
        // exact, so "Easy" would fail.
        Need(data.MonstersDifficulties, row => row.Slug.Split('_') is [_, _, "easy" or "medium" or "large"],
            "needs a slug of three parts, the last one a size");
        // Only the first part of the slug selects the text, so rows that differ in the other two
        // share one.
        foreach (var row in data.MonstersDifficulties)
            Text(row, "UI/PANELS/PREPARATION/DIFFICULTY_" + row.Slug.Split('_')[0].ToUpperInvariant());
    }

    private void CheckProgression()
    {
        Slugs(data.Skills, "skill");
        Texts(data.Skills, "SKILLS/NAME/", "SKILLS/DESCRIPTION/");
        Refer(data.SkillRequirements, row => row.SkillId, data.Skills.Select(row => row.Id), "skill");
        Refer(data.SkillRequirements, row => row.RequiredSkillId, data.Skills.Select(row => row.Id), "skill");
        // A starting skill has no separate reference: its own id is the id of the skill.
        Refer(data.StartingSkills, row => row.Id, data.Skills.Select(row => row.Id), "skill");
        // The list of skills leaves out the category "Feature".
        var unlocking = data.SkillEffects.Where(row => row.EffectId == (int)EffectBehaviourType.UnlockFeature).Select(row => row.ItemId).ToHashSet();
        // The first comparison gives true or false, and the second compares that with whether the
        // skill unlocks something. Both must be true or both false, so a feature that unlocks
        // nothing is a fault too.
        Need(data.Skills, row => row.SkillCategoryId == (int)SkillType.Feature == unlocking.Contains(row.Id),
            "must belong to the features if it unlocks one, and only then");

        var levels = data.PassesConditions.Where(row => row.PassId == 1).ToArray();
        // The order must match the position among the rows of pass 1, starting at 1. Rows of other
        // passes in between do not matter.
        Need(levels, row => row.PassOrder == Array.IndexOf(levels, row) + 1, "leaves a gap between levels");
        // Pairs each level with the next one. The values must truly rise: with 100, 250 and 250
        // the third level is reported. A single level gives no pair and passes.
        foreach (var (lower, higher) in levels.Zip(levels.Skip(1)))
            if (higher.PassConditionValue <= lower.PassConditionValue)
                Fault(higher, "is easier to reach than the level before");
        Refer(data.PassesConditions, row => row.PassId, data.Passes.Select(row => row.Id), "pass");
        Refer(data.PassesConditions, row => row.PassConditionTypeId, data.PassesConditionsTypes.Select(row => row.Id), "type");
        Refer(data.PassesConditions, row => row.PassConditionRequirementTypeId,
            data.PassesConditionsRequirementsTypes.Select(row => row.Id), "comparison");
        Refer(data.PassesRewards, row => row.PassConditionId, data.PassesConditions.Select(row => row.Id), "level");
        Refer(data.PassesRewards, row => row.PassRewardTypeId, data.PassesRewardTypes.Select(row => row.Id), "type");
        Items(data.PassesRewards, row => (row.ItemTypeId, row.ItemId));
        Need(data.PassesRewards, row => row.Amount > 0, "gives nothing");
        // Each skill must be a reward of some pass, or no level would hand it out. The rewards are
        // filtered by type first, since another kind of item may have the same id as a skill.
        Require(data.Skills, row => row.Id, data.PassesRewards.Where(row => row.ItemTypeId == (int)ItemTypeIds.Skill)
            .Select(row => row.ItemId), "passes_rewards");

        Refer(data.BasicStatsBundlesConfigurations, row => row.BasicStatId, data.BasicStats.Select(row => row.Id), "statistic");
        Refer(data.BasicStatsBundlesConfigurations, row => row.BasicStatBundleId,
            data.BasicStatsBundles.Select(row => row.Id), "bundle");
    }

    private void CheckContracts()
    {
        // The tables of quests, achievements and goals below all point to these ids, so the list
        // is built once.
        var contracts = data.Contracts.Select(row => row.Id).ToArray();
        Texts(data.DailyQuests, "CONTRACTS/NAMES/DAILY_CONTRACTS/", "CONTRACTS/DESCRIPTIONS/DAILY_CONTRACTS/");
        Texts(data.Achievements, "ACHIEVEMENTS/NAMES/", "ACHIEVEMENTS/DESCRIPTIONS/");
        Slugs(data.Achievements, "trophy");
        Refer(data.DailyQuests, row => row.ContractId, contracts, "contract");
        Refer(data.Achievements, row => row.ContractId, contracts, "contract");
        Refer(data.ContractMonsters, row => row.ContractId, contracts, "contract");
        Refer(data.ContractMonsters, row => row.MonsterId, data.Monsters.Select(row => row.Id), "monster");
        Refer(data.ContractActions, row => row.ContractId, contracts, "contract");
        // The contract tables each describe one kind of goal by what it counts: monsters, actions,
        // ingredients, bombs, skills or swords. Actions have no table to refer to, so their
        // numbers are limited here.
        Need(data.ContractActions, row => row.ActionType is >= 1 and <= 13, "counts an unknown action");
        Refer(data.ContractIngredients, row => row.ItemId, data.Ingredients.Select(row => row.Id), "ingredient");
        Refer(data.ContractBombs, row => row.BombId, data.Bombs.Select(row => row.Id), "bomb");
        Refer(data.ContractSkills, row => row.SkillId, data.Skills.Select(row => row.Id), "skill");
        Refer(data.ContractSwordUsages, row => row.SwordId, data.Swords.Select(row => row.Id), "sword");
        // The cast accepts any number, so IsDefined has to find out whether GoalKind has a member
        // for it.
        Need(data.Contracts, row => Enum.IsDefined((GoalKind)row.ContractTypeId), "is of a kind that nothing counts");
        Refer(data.DailyQuestContracts, row => row.ContractId, contracts, "contract");
        Refer(data.DailyQuestContracts, row => row.DailyQuestId, data.DailyQuests.Select(row => row.Id), "daily contract");
        Need(data.DailyQuests, row => row.DailyQuestTypeId is >= 1 and <= 4, "is neither a daily contract nor a season task");
        // In a linked contract a target of 0 means that the action must not occur.
        var conditions = data.DailyQuestContracts.Select(row => row.ContractId).ToHashSet();
        // Only a goal that is found and has a target of exactly 0 is a fault. If Goal.Of returns
        // null, the comparison with 0 is true and the row passes here.
        Need(data.Contracts, row => conditions.Contains(row.Id) || Goal.Of(data, row.Id)?.Target != 0, "is fulfilled by doing nothing");

        Refer(data.DailyQuestRewards, row => row.DailyQuestId, data.DailyQuests.Select(row => row.Id), "daily contract");
        Items(data.DailyQuestRewards, row => (row.RewardTypeId, row.RewardId));
        foreach (var daily in data.DailyQuests)
        {
            // Several rewards for the same rank count once. Rewards for the ranks 1, 1 and 2 cover
            // two ranks, and a missing rank cannot be hidden by a second reward for another.
            var ranks = data.DailyQuestRewards.Where(row => row.DailyQuestId == daily.Id).Select(row => row.MorvaneRankId).Distinct();
            if (ranks.Count() != data.MorvaneRank.Count)
                Fault(daily, "needs a reward for each rank of players, and one without a rank");
        }

        Items(data.AchievementRewards, row => (row.RewardTypeId, row.RewardId));
        Items(data.WeeklyQuestRewards, row => (row.ItemTypeId, row.ItemId));
        Items(data.EventRewards, row => (row.RewardTypeId, row.RewardId));
        Refer(data.EventRewards, row => row.EventId, data.Events.Select(row => row.Id), "event");
        // An end of -1 means that the event does not end, so its start is not compared. Otherwise
        // the start must come before the end, and equal times are a fault.
        Need(data.Events, row => row.AvailableToTimestamp == -1 || row.AvailableSinceTimestamp < row.AvailableToTimestamp,
            "ends before it begins");
    }

    private void CheckShop()
    {
        var offers = data.ShopBundles.Select(row => row.Id).ToArray();
        var currencies = IdsOf((int)ItemTypeIds.Currencies).ToArray();
        // ToDictionary throws if an id occurs twice, so an item may have only one price here.
        var selling = data.ResourcesInventoryItemPrices.ToDictionary(row => row.ItemId, row => row.GoldPrice);
        foreach (var offer in data.ShopBundles)
        {
            var content = data.ShopBundleItems.Where(row => row.ShopBundleId == offer.Id).ToArray();
            if (content.Length == 0)
                Fault(offer, "contains nothing");
            // An offer of one ordinary item is shown with the texts of that item. Several items
            // together, or a single row of currency or a bag, need texts under the id of the
            // offer.
            if (content.Length > 1 || content is [{ ItemTypeId: (int)ItemTypeIds.Currencies or (int)ItemTypeIds.Bag }])
            {
                Text(offer, "ITEMS/NAMES/BUNDLES/BUNDLE_" + offer.Id);
                Text(offer, "ITEMS/DESCRIPTIONS/BUNDLES/BUNDLE_" + offer.Id);
            }

            if (data.ShopBundleLayoutGroupNameCategories.All(row => row.ShopBundleId != offer.Id))
                Fault(offer, "stands under no tab");
            // An offer is paid either through a price point or with a currency in the game. Only
            // the second kind needs a price above 0.
            if (offer is { InAppPriceId: null, Price: <= 0 })
                Fault(offer, "costs nothing");
            if (offer.InAppPriceId is { } point && data.InAppPricePerShops.All(row => row.InAppPriceId != point))
                Fault(offer, $"refers to price point {point}, which no store knows");

            // What the ingredients in the offer bring when sold. Other contents, and ingredients
            // without a selling price, count as 0.
            var worth = content.Where(row => row.ItemTypeId == (int)ItemTypeIds.Ingredients)
                .Sum(row => row.Amount * selling.GetValueOrDefault(row.ItemId));
            // The price with the larger of the two discounts, which is the least a player can pay.
            // A price of 200 with discounts of 10 and 25 gives 150.
            var dearest = offer.Price * (100 - Math.Max(offer.Discount, offer.DailyDiscount)) / 100;
            // Equal values are reported too. Only soft currency is compared, because selling pays
            // in gold and the other currencies have no common measure with it.
            if (offer.CurrencyTypeId == (int)CurrencyType.SoftCurrency && worth >= dearest)
                Fault(offer, "can be sold again for more than it costs");

            // The daily discount applies to offers that are not permanent, the ordinary one to
            // those that are.
            var discount = offer.Permanent == 0 ? offer.DailyDiscount : offer.Discount;
            // The price of each item if bought alone. It is null where no such price is known, and
            // then the promise cannot be checked.
            var apart = content.Select(row => row.Amount * PriceOfOne(row, offer.CurrencyTypeId)).ToArray();
            // The saving in percent against buying the items one by one. At a price of 200 with a
            // discount of 25 the player pays 150. If the items cost 200 alone, 100 - 100 * 150 /
            // 200 gives 25, as promised.
            var saved = 100 - 100 * (offer.Price * (100 - discount) / 100) / apart.Sum();
            // Sum skips null, so a saving with an unknown price would be too small. Such offers
            // are left out. A difference of up to one point is accepted, since prices are whole
            // numbers.
            if (discount > 0 && !apart.Contains(null) && Math.Abs(saved!.Value - discount) > 1)
                Fault(offer, $"promises {discount} % and saves {saved:0}");
        }

        // The two ways of paying are checked apart: CurrencyTypeId counts only where there is no
        // price point.
        Refer(data.ShopBundles.Where(row => row.InAppPriceId is null), row => row.CurrencyTypeId, currencies, "currency");
        Refer(data.ShopBundles.Where(row => row.InAppPriceId is not null), row => row.InAppPriceId!.Value,
            data.InAppPrices.Select(row => row.Id), "price point");
        Refer(data.ShopBundleItems, row => row.ShopBundleId, offers, "offer");
        Items(data.ShopBundleItems, row => (row.ItemTypeId, row.ItemId));
        Need(data.ShopBundleItems, row => row.Amount > 0, "holds none of it");
        foreach (var row in data.InAppPricePerShops)
            Text(row, "UI/STORE/PRODUCTS/" + row.ShopPriceId.ToUpperInvariant());
        string[] tabs = ["Basic", "Alchemy", "Equipment"];
        // The comparison is exact, so "basic" would be an unknown tab. The subcategory is free,
        // but needs a text for its heading.
        Need(data.ShopBundleLayoutGroupNameCategories, row => tabs.Contains(row.LayoutGroupNameMainCategory), "names an unknown tab");
        foreach (var row in data.ShopBundleLayoutGroupNameCategories)
            Text(row, "UI/PANELS/SHOP/GROUPS/" + row.LayoutGroupNameSubCategory.ToUpperInvariant());
        Items(data.AutoEquipItemsPrices, row => (row.ItemTypeId, row.ItemId));
        Need(data.AutoEquipItemsPrices, row => row.GoldPrice > 0, "costs nothing");

        // Swords are exempt from the price for automatic equipment. For all other types both the
        // type and the id must match a price row.
        Need(data.AutoEquips, row => row.ItemTypeId == (int)ItemTypeIds.Swords
            || data.AutoEquipItemsPrices.Exists(price => price.ItemTypeId == row.ItemTypeId && price.ItemId == row.ItemId),
            "needs a row in auto_equip_items_prices");
        // Swords and bombs are only recommended to players who have them.
        Need(data.AutoEquips, row => (ItemTypeIds)row.ItemTypeId is ItemTypeIds.Swords or ItemTypeIds.Bombs
            || LastingOffers(row.ItemTypeId, row.ItemId).Any(), "needs a lasting offer of its own in shop_bundles");
    }

    /// <summary>Those that contain only this item.</summary>
    private IEnumerable<(Container.ShopBundle Offer, int Amount)> LastingOffers(int itemType, int itemId) =>
        from offer in data.ShopBundles
        where offer.Permanent == 1
        let content = data.ShopBundleItems.Where(row => row.ShopBundleId == offer.Id).ToArray()
        where content is [var only] && only.ItemTypeId == itemType && only.ItemId == itemId
        select (offer, content[0].Amount);

    /// <summary>The cheapest lasting offer of the item alone, or else its list price. Null if it has neither.</summary>
    private double? PriceOfOne(Container.ShopBundleItemStack item, int currency)
    {
        // The price of one piece in an offer of several. The conversion to double keeps fractions:
        // 3 pieces for 100 cost 33.3 each. Reduced offers are left out, as they would make the
        // saving look smaller than it is.
        var prices = LastingOffers(item.ItemTypeId, item.ItemId)
            .Where(row => row.Offer is { Discount: 0, Price: > 0 } && row.Offer.CurrencyTypeId == currency)
            .Select(row => (double?)row.Offer.Price / row.Amount);
        // Min of an empty list of nullable numbers is null and does not throw, so the list price
        // takes over. Only these four types have one, and the rest give null.
        return prices.Min() ?? (ItemTypeIds)item.ItemTypeId switch
        {
            ItemTypeIds.Ingredients => data.ResourcesInventoryItemPrices.Find(row => row.ItemId == item.ItemId)?.GoldPrice,
            ItemTypeIds.Bombs => data.ShopBombs.Find(row => row.ItemId == item.ItemId)?.Price,
            ItemTypeIds.Lures => data.ShopLures.Find(row => row.ItemId == item.ItemId)?.Price,
            ItemTypeIds.SensesPotions => data.ShopSensesPotions.Find(row => row.ItemId == item.ItemId)?.Price,
            _ => null,
        };
    }

    /// <summary>
    /// Follows the links of the story: quests join through edges, and within a quest a step has
    /// exits from which edges lead to further steps. Each end of a link must exist.
    /// </summary>
    private void CheckStory()
    {
        var quests = data.Quests.Select(row => row.Id).ToArray();
        Refer(data.Quests, row => row.SeasonId, data.Seasons.Select(row => row.Id), "season");
        Refer(data.QuestEdges, row => row.FromQuestId, quests, "quest");
        Refer(data.QuestEdges, row => row.ToQuestId, quests, "quest");
        Refer(data.QuestNodes, row => row.QuestId, quests, "quest");
        Refer(data.QuestNodeOutputs, row => row.QuestNodeId, data.QuestNodes.Select(row => row.Id), "step");
        // An edge between steps starts at an exit and not at a step, so its two ends are looked up
        // in different tables.
        Refer(data.QuestNodeEdges, row => row.FromQuestNodeOutputId, data.QuestNodeOutputs.Select(row => row.Id), "exit");
        Refer(data.QuestNodeEdges, row => row.ToQuestNodeId, data.QuestNodes.Select(row => row.Id), "step");
    }
}
