/*
 * Fills the catalogues of armour, swords, herbs and heads, and prepares the weights and prices for
 * automatic equipment. Armour and swords have their effects split into combat and utility lists,
 * which serve both the description and the finished item. Weights are grouped by item type, and
 * each group becomes one AutoEquipPriorities object. Apart from those weights, rows pass through
 * CatalogueLoad.Each, so a faulty one is logged and omitted.
 */
using Situation = MorvaneWorld.Protocol.StaticData.Container.AutoEquip.Type;

namespace MorvaneWorld.Data;

/// <summary>Loads the player's equipment and the weights for automatic selection.</summary>
internal static class EquipmentSteps
{
    public static void LoadEquipment(CatalogueLoad load)
    {
        var armorEffects = CatalogueLoad.BuildItemEffectsMap(load.Rows.ArmorEffects);
        load.Each(load.Rows.Armors, row =>
        {
            // An item without effect rows gets an empty sequence from the lookup. The two lists
            // are made once and used for both the text and the properties, so the values shown
            // match those of the item.
            var (combat, utility) = load.EffectLists(armorEffects[row.Id]);
            // The gender is passed as a function, so it is read when the armour asks for it and
            // not fixed while loading.
            load.Catalogues.Armors.Add(row.Id, new Armor(() => load.Player().Gender, load.Icons)
            {
                Basics = load.Basics(row, ItemTypeIds.Armors, "ARMORS", text => EffectDescriptions.ReplaceEffects(text, combat, utility)),
                Effects = combat,
                UtilityEffects = utility,
            });
        });

        var swordEffects = CatalogueLoad.BuildItemEffectsMap(load.Rows.SwordEffects);
        load.Each(load.Rows.Swords, row =>
        {
            var (combat, utility) = load.EffectLists(swordEffects[row.Id]);
            load.Catalogues.Swords.Add(row.Id, new Sword(load.Icons)
            {
                Basics = load.Basics(row, ItemTypeIds.Swords, "SWORDS", text => EffectDescriptions.ReplaceEffects(text, combat, utility)),
                Effects = combat,
                UtilityEffects = utility,
                SwordType = (SwordType)row.SwordType,
                AutoEquipPriority = row.AutoEquipPriority,
            });
        });
    }

    /// <summary>
    /// Herbs set their properties directly instead of through Basics, so no description, hints or
    /// priority are loaded for them.
    /// </summary>
    public static void LoadHerbs(CatalogueLoad load) => load.Each(load.Rows.Herbs, row =>
        load.Catalogues.Herbs.Add(row.Id, new Herb(load.Icons)
        {
            Id = row.Id,
            Name = load.Translate("ITEMS/NAMES/HERBS/", row),
            Slug = row.Slug,
        }));

    public static void LoadCustomizations(CatalogueLoad load) => load.Each(load.Rows.CustomizationHeads, row =>
        load.Catalogues.Heads.Add(row.Id, new Head(load.Icons) { Id = row.Id, Slug = row.Slug }));

    public static void LoadAutoEquip(CatalogueLoad load)
    {
        foreach (var type in load.Rows.AutoEquips.GroupBy(row => (ItemTypeIds)row.ItemTypeId))
        {
            // Item ids are unique only within a type, so each type has its own dictionary. A
            // repeated item id replaces the earlier weights.
            var weights = new Dictionary<int, IReadOnlyDictionary<Situation, int>>();
            foreach (var row in type)
            {
                // The second argument of Range is a count, not an end. The range ends at
                // Difficulty45 because the situations are taken to start at 1: from 1, a count of
                // 3 gives 1, 2, 3. Keep the numbering without gaps when adding a situation.
                weights[row.ItemId] = Enumerable.Range((int)Situation.AttackFast, (int)Situation.Difficulty45)
                    .ToDictionary(situation => (Situation)situation, situation => row[(Situation)situation]);
            }

            var priorities = new AutoEquipPriorities();
            priorities.BuildAutoEquip(weights);
            load.Catalogues.AutoEquipPriorities.Add(type.Key, priorities);
        }
    }

    /// <summary>
    /// Keyed by the id of the price row. The item is identified by its id and type together, both
    /// kept in the record.
    /// </summary>
    public static void LoadAutoEquipItemPrices(CatalogueLoad load) => load.Each(load.Rows.AutoEquipItemsPrices, row =>
        load.Catalogues.AutoEquipItemPrices.Add(row.Id, new AutoEquipItemPrice(row.ItemId, (ItemTypeIds)row.ItemTypeId, row.GoldPrice)));
}
