/*
 * Loads the items that belong to no other group, and fills two tables in CatalogueLoad that other
 * steps read: ItemHints and ItemModifiers. Hints must be loaded before any item that uses Basics,
 * and player modifiers before potions, oils, consumables and scrolls. ModifierOf is the common way
 * to read a modifier, and AlchemySteps calls it too. Consumables and scrolls are filtered by
 * WithModifier first, while potions and oils are kept with a dummy modifier.
 */
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Loads hints, currencies, modifiers, consumables and packs.</summary>
internal static class ItemSteps
{
    private const string DefaultPackIcon = "pack_lootbox_big";

    /// <summary>Default modifier of items without an effect on the player.</summary>
    private static readonly PlayerModifier NoModifier = new() { Name = "dummy", Description = "dummy", Slug = "dummy" };

    /// <summary>
    /// An item can have several hints, which keep the order of the table. Basics reads them while
    /// an item is built, so hints added later would be missed by items that had none at that time.
    /// </summary>
    public static void LoadItemHints(CatalogueLoad load)
    {
        foreach (var row in load.Rows.ItemHints)
        {
            var key = (row.ItemTypeId, row.ItemId);
            if (!load.ItemHints.TryGetValue(key, out var hints))
                load.ItemHints[key] = hints = [];
            hints.Add(row.Hint);
        }
    }

    public static void LoadDamageTypes(CatalogueLoad load) => load.Each(load.Rows.DamageTypes, row =>
        load.Catalogues.Vulnerabilities.Add(row.Id, new Vulnerability(load.Icons)
        {
            Id = row.Id,
            Name = load.Translate("SKILLS/NAMES/ELEMENT/", row),
            Slug = row.Slug,
            Power = row.Power,
        }));

    /// <summary>Real money is not included.</summary>
    public static void LoadCurrencyItems(CatalogueLoad load) =>
        load.Each(load.Rows.CurrencyTypes.Where(row => row.Id != (int)CurrencyType.RealMoney), row =>
        {
            // Names and slugs of currencies are fixed here instead of being derived from the row.
            // A new currency needs its own case; otherwise it gets "-1" for all three values.
            var (name, description, slug) = (CurrencyType)row.Id switch
            {
                CurrencyType.SoftCurrency => ("UI/PANELS/SHOP/GROUPS/GOLD", "ITEMS/DESCRIPTIONS/GOLD_COINS", "currency_soft"),
                CurrencyType.HardCurrency => ("UI/PANELS/SHOP/GROUPS/HARD_CURRENCY", "ITEMS/DESCRIPTIONS/DIAMOND_ORE", "currency_hard"),
                _ => ("-1", "-1", "-1"),
            };
            // Logs one error per missing value, three in all. The item is still added afterwards,
            // so lookups by its id succeed.
            if (slug == "-1")
            {
                foreach (var part in (string[])["name", "description", "slug"])
                    Log.Error($"Getting {part} for currency item with ID: {row.Id} not supported.");
            }

            load.Catalogues.CurrencyItems.Add(row.Id, new CurrencyItem(load.Icons)
            {
                Id = row.Id,
                Name = Texts.Translate(name),
                Description = Texts.Translate(description),
                Slug = slug,
            });
        });

    /// <summary>
    /// Uses the same filter as LoadCurrencyItems, so both catalogues cover the same ids. These
    /// records hold only the item type and the id, without texts.
    /// </summary>
    public static void LoadCurrencies(CatalogueLoad load) =>
        load.Each(load.Rows.CurrencyTypes.Where(row => row.Id != (int)CurrencyType.RealMoney), row =>
            load.Catalogues.Currencies.Add(row.Id, new Currency(ItemTypeIds.Currencies, row.Id)));

    public static void LoadPlayerModifiers(CatalogueLoad load)
    {
        // Grouped by modifier id here, although the rows have the same shape as those of item
        // effects. A modifier without rows gets an empty list.
        var effects = CatalogueLoad.BuildItemEffectsMap(load.Rows.PlayerModifierToEffects);
        load.Each(load.Rows.PlayerModifiers, row => load.Catalogues.PlayerModifiers.Add(row.Id, new PlayerModifier(load.Icons)
        {
            Id = row.Id,
            Name = load.Translate("NOTIFICATIONS/EFFECT/", row),
            Slug = row.Slug,
            Effects = load.CombatEffects(effects[row.Id]),
        }));

        // The key includes the item type, because a potion and an oil may share an id. If an item
        // is listed twice, the last row counts.
        foreach (var row in load.Rows.ItemPlayerModifiers)
            load.ItemModifiers[((ItemTypeIds)row.ItemTypeId, row.ItemId)] = (row.PlayerModifierId, row.Duration);
        // This table has no duration, so 0 is stored. LoadSummoningScrolls ignores it and takes
        // the duration from the scroll's own row.
        foreach (var row in load.Rows.SummoningScrollsPlayerModifiers)
            load.ItemModifiers[(ItemTypeIds.SummoningScroll, row.SummoningScrollId)] = (row.PlayerModifierId, 0);
    }

    /// <summary>Returns the modifier of a potion or oil. Items without one are still loaded.</summary>
    public static (PlayerModifier Modifier, int Duration) ModifierOf(CatalogueLoad load, ItemTypeIds type, int id) =>
        load.ItemModifiers.TryGetValue((type, id), out var entry)
            ? (load.Catalogues.PlayerModifiers.Get(entry.ModifierId), entry.Duration)
            : (NoModifier, -1);

    /// <summary>Rows without a modifier are skipped, because using them would have no effect. The same applies to scrolls.</summary>
    public static void LoadMiscConsumables(CatalogueLoad load) =>
        load.Each(WithModifier(load, load.Rows.Consumables, ItemTypeIds.Consumables), row =>
        {
            // WithModifier has already removed rows without an entry, so the dummy modifier is not
            // returned here. This duration belongs to the modifier and appears in the text, while
            // the Duration property below comes from the consumable's row.
            var (modifier, duration) = ModifierOf(load, ItemTypeIds.Consumables, row.Id);
            load.Catalogues.Consumables.Add(row.Id, new Consumable(load.Icons)
            {
                Basics = load.Basics(
                    row, ItemTypeIds.Consumables, "CONSUMABLES",
                    text => InsertValues(text, modifier.Effects, TimeUtilities.SecondsToTimeLong(duration))),
                Duration = row.Duration,
                PlayerModifier = modifier,
            });
        });

    public static void LoadSummoningScrolls(CatalogueLoad load) =>
        load.Each(WithModifier(load, load.Rows.SummoningScrolls, ItemTypeIds.SummoningScroll), row =>
        {
            // The stored duration is discarded. The text shows the row's duration in minutes, so
            // 600 seconds become "10", while the property keeps the seconds.
            var (modifier, _) = ModifierOf(load, ItemTypeIds.SummoningScroll, row.Id);
            load.Catalogues.SummoningScrolls.Add(row.Id, new SummoningScroll(load.Icons)
            {
                Basics = load.Basics(
                    row, ItemTypeIds.SummoningScroll, "SUMMONING_SCROLLS",
                    text => InsertValues(text, modifier.Effects, $"{row.Duration / TimeUtilities.SECONDS_IN_MINUTE}")),
                Duration = row.Duration,
                PlayerModifier = modifier,
            });
        });

    public static void LoadFriendPacks(CatalogueLoad load)
    {
        load.Each(load.Rows.PackTypes, row =>
        {
            var pack = new Pack(load.Icons)
            {
                Basics = load.Basics(row, ItemTypeIds.Pack, "PACKS"),
                PrefabPath = row.PrefabPath,
            };
            // An empty icon name leaves the pack with its usual icon.
            if (row.Icon.Length > 0)
                pack.OverrideIcon(row.Icon);
            load.Catalogues.Packs.Add(row.Id, pack);
            // Packs from the table are also added to the catalogue of all items; the default pack
            // below is not.
            load.Catalogues.Items.Add(row.Id, pack);
        });
        LoadDefaultPack(load);
    }

    /// <summary>
    /// This pack has no row in the table, so its id, slug and icon are set by hand and it has no
    /// translated texts. It is added after the others under the reserved id Pack.DefaultPackId.
    /// </summary>
    private static void LoadDefaultPack(CatalogueLoad load)
    {
        var pack = new Pack(load.Icons) { Id = Pack.DefaultPackId, Slug = "pack_default" };
        pack.OverrideIcon(DefaultPackIcon);
        load.Catalogues.Packs.Add(pack.Id, pack);
    }

    /// <summary>
    /// Where is evaluated lazily, while Each goes through the rows. ItemModifiers must be complete
    /// by then, so LoadPlayerModifiers has to run earlier; with an empty table, all rows would be
    /// dropped without a message.
    /// </summary>
    private static IEnumerable<Rows.Consumable> WithModifier(CatalogueLoad load, IEnumerable<Rows.Consumable> table, ItemTypeIds type) =>
        table.Where(row => load.ItemModifiers.ContainsKey((type, row.Id)));

    /// <summary>Inserts the effects' values first, then the duration, with non-breaking spaces.</summary>
    private static string InsertValues(string description, IReadOnlyList<CombatEffect> effects, string time) =>
        LocalizationHelper.TryReplaceNextTag(EffectDescriptions.ReplaceEffects(description, effects), time.Replace(' ', '\u00A0'));
}
