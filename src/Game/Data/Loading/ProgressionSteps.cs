/*
 * Turns the rows for skills, statistics, bundles, passes and ranks into catalogue records, stored
 * by row id. Child rows are grouped by their parent's id first, so that each record can pick up
 * its own while it is built. `LoadSkills` also reads the recipes and potions, which must already
 * be loaded for a potion's values to reach the description of the skill that teaches it. Type ids
 * of passes go through `Valid`, which turns an id missing from its table into 0.
 */
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Loads skills, statistics, levels and ranks.</summary>
internal static class ProgressionSteps
{
    public static void LoadSkills(CatalogueLoad load)
    {
        var prerequisites = load.Rows.SkillRequirements.ToLookup(row => row.SkillId, row => row.RequiredSkillId);
        var effects = CatalogueLoad.BuildItemEffectsMap(load.Rows.SkillEffects);
        load.Each(load.Rows.Skills, row =>
        {
            // Both lists are needed before the description, whose placeholders are filled from the
            // combat effects, the utility effects and those of taught potions, in this order.
            // `Concat<Effect>` names the base type because the lists differ in element type.
            var (combat, utility) = load.EffectLists(effects[row.Id]);
            load.Catalogues.Skills.Add(row.Id, new Skill(load.Player, load.Icons)
            {
                Id = row.Id,
                Name = load.Translate("SKILLS/NAME/", row),
                Description = EffectDescriptions.ReplaceEffects(
                    load.Translate("SKILLS/DESCRIPTION/", row), combat.Concat<Effect>(utility).Concat(EffectsOfTaughtPotions(load, utility))),
                Slug = row.Slug,
                Hints = load.ResolveHints(ItemTypeIds.Skill, row.Id),
                IconName = row.Icon,
                Prerequisities = [.. prerequisites[row.Id]],
                Category = (SkillType)row.SkillCategoryId,
                SkillEffects = combat,
                UtilityEffects = utility,
            });
        });
    }

    /// <summary>
    /// The id also serves as the priority, so renumbering a statistic changes both.
    /// </summary>
    public static void LoadBasicStats(CatalogueLoad load) => load.Each(load.Rows.BasicStats, row =>
        load.Catalogues.BasicStats.Add(row.Id, new BasicStat(load.Icons)
        {
            Basics = load.Basics(row, ItemTypeIds.BasicStat, "BASIC_STATS"),
            Priority = row.Id,
        }));

    public static void LoadStatBundles(CatalogueLoad load)
    {
        var amounts = MapStatBundleConfigurations(load);
        // A bundle without amounts gets an empty dictionary instead of null.
        load.Each(load.Rows.BasicStatsBundles, row => load.Catalogues.StatsBundles.Add(row.Id, new StatsBundle(load.Icons)
        {
            Id = row.Id,
            Slug = row.Slug,
            StatValues = amounts.GetValueOrDefault(row.Id) ?? [],
        }));
    }

    public static void LoadPasses(CatalogueLoad load)
    {
        // Passes are built from the inside out: rewards, then conditions, then passes. `ToLookup`
        // runs at once, so the rewards must be complete before the conditions take theirs. A
        // condition without rewards gets an empty sequence.
        var rewards = load.Rows.PassesRewards.ToLookup(row => row.PassConditionId, row => new PassReward(
            row.ItemId, (ItemTypeIds)row.ItemTypeId, row.Amount,
            (PassRewardType)Valid(load.Rows.PassesRewardTypes, row.PassRewardTypeId)));
        var conditions = load.Rows.PassesConditions.ToLookup(row => row.PassId, row => new PassCondition(rewards[row.Id])
        {
            Id = row.Id,
            PassOrder = row.PassOrder,
            ConditionType = (PassConditionType)Valid(load.Rows.PassesConditionsTypes, row.PassConditionTypeId),
            ConditionRequirementsType = (PassConditionsRequirementsType)Valid(
                load.Rows.PassesConditionsRequirementsTypes, row.PassConditionRequirementTypeId),
            ConditionValue = row.PassConditionValue,
        });
        load.Each(load.Rows.Passes, row => load.Catalogues.Passes.Add(row.Id, new Pass(conditions[row.Id], load.Icons)
        {
            Id = row.Id,
            Name = load.Translate("ITEMS/NAMES/PASSES/", row),
            Description = load.FormatDescription(load.Translate("ITEMS/DESCRIPTIONS/PASSES/", row)),
            Slug = row.Slug,
            PassInterval = (PassInterval)Valid(load.Rows.PassesIntervals, row.PassIntervalId),
        }));
    }

    public static void LoadMorvaneRanks(CatalogueLoad load) => load.Each(load.Rows.MorvaneRank, row =>
        load.Catalogues.MorvaneRanks.Add(row.Id, new MorvaneRank(load.Icons)
        {
            Id = row.Id,
            Name = load.Translate("ITEMS/NAMES/RANKS/", row),
            Description = load.FormatDescription(load.Translate("ITEMS/DESCRIPTIONS/RANKS/", row)),
            Slug = row.Slug,
        }));

    /// <summary>The statistics of each bundle, without defence, stamina and adrenaline.</summary>
    private static Dictionary<int, Dictionary<PlayerStatType, int>> MapStatBundleConfigurations(CatalogueLoad load)
    {
        var amounts = new Dictionary<int, Dictionary<PlayerStatType, int>>();
        foreach (var row in load.Rows.BasicStatsBundlesConfigurations)
        {
            // An id outside the enum is counted under `None` rather than dropped.
            var stat = Enum.IsDefined((PlayerStatType)row.BasicStatId) ? (PlayerStatType)row.BasicStatId : PlayerStatType.None;
            if (stat is PlayerStatType.Defense or PlayerStatType.Stamina or PlayerStatType.Adrenaline)
                continue;
            // Runs after the skip above, so a bundle that has only excluded statistics gets no
            // entry at all.
            if (!amounts.TryGetValue(row.BasicStatBundleId, out var bundle))
                amounts[row.BasicStatBundleId] = bundle = [];
            // Repeated rows for one statistic add up: amounts of 5 and 3 give 8.
            bundle[stat] = bundle.GetValueOrDefault(stat) + row.Amount;
        }

        return amounts;
    }

    /// <summary>Descriptions of skills that unlock a potion can contain the potion's values.</summary>
    private static IEnumerable<Effect> EffectsOfTaughtPotions(CatalogueLoad load, IEnumerable<UtilityEffect> effects)
    {
        foreach (var lesson in effects.OfType<IUnlocksRecipe>())
        {
            // Follows the recipe to its output and looks that id up among the potions. A lesson is
            // passed over if its recipe is unknown or its output is not a known potion, and the
            // description then goes without those values.
            if (!load.Catalogues.Recipes.TryGetValue(lesson.RecipeId, out var recipe)
                || !load.Catalogues.Potions.TryGetValue(recipe.OutputId, out var potion))
            {
                continue;
            }

            foreach (var effect in potion.PlayerModifier.Effects)
                yield return effect;
        }
    }

    /// <summary>Returns the value if the table of valid ones contains it, otherwise 0.</summary>
    private static int Valid(List<Rows.StandardItem> known, int value) => known.Exists(row => row.Id == value) ? value : 0;
}
