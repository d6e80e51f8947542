using System.Runtime.CompilerServices;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Shared data of the loading steps: rows, target catalogues and dependencies of records.</summary>
public sealed class CatalogueLoad(
    Rows rows,
    Catalogues catalogues,
    ItemIcons icons,
    UnifiedLinkFactory links,
    IReadOnlyList<BracketFormatter> formatters,
    IEffectFactory effectFactory,
    Func<ICataloguePlayer> player)
{
    private readonly Dictionary<int, int> effectTypes = EffectTypes(rows);

    public Rows Rows => rows;

    public Catalogues Catalogues => catalogues;

    public ItemIcons Icons => icons;

    public UnifiedLinkFactory Links => links;

    public Func<ICataloguePlayer> Player => player;

    /// <summary>Text keys that describe where to get items.</summary>
    public Dictionary<(int ItemType, int ItemId), List<string>> ItemHints { get; } = [];

    /// <summary>The modifier that an item applies, with its duration in seconds.</summary>
    public Dictionary<(ItemTypeIds ItemType, int ItemId), (int ModifierId, int Duration)> ItemModifiers { get; } = [];

    /// <summary>Processes all rows. Rows that throw are logged and skipped.</summary>
    public void Each<TRow>(IEnumerable<TRow> table, Action<TRow> make, [CallerArgumentExpression(nameof(table))] string name = "")
        where TRow : notnull
    {
        foreach (var row in table)
        {
            try
            {
                make(row);
            }
            catch (Exception exception)
            {
                var id = typeof(TRow).GetField("Id")?.GetValue(row);
                Log.Error($"The catalogue omits {name[(name.LastIndexOf('.') + 1)..]} {id}: {exception.Message}");
            }
        }
    }

    public IReadOnlyList<string> ResolveHints(ItemTypeIds itemType, int itemId) =>
        ItemHints.TryGetValue(((int)itemType, itemId), out var hints) ? hints : [];

    /// <summary>Returns the properties that most items have in common.</summary>
    /// <param name="texts">The group of the item's texts: "BOMBS" in "ITEMS/NAMES/BOMBS/…".</param>
    /// <param name="insertValues">Inserts values into the description.</param>
    /// <param name="uses">Number of uses, for descriptions that mention it.</param>
    public ItemBasics Basics(
        Rows.StandardItem row, ItemTypeIds type, string texts, Func<string, string>? insertValues = null, int? uses = null)
    {
        var description = Translate($"ITEMS/DESCRIPTIONS/{texts}/", row);
        return new(
            row.Id,
            Translate($"ITEMS/NAMES/{texts}/", row),
            FormatDescription(insertValues?.Invoke(description) ?? description, uses),
            row.Slug,
            (row as Rows.PrioritizedItem)?.Priority ?? 0,
            ResolveHints(type, row.Id));
    }

    /// <summary>Returns the localised text whose key is the prefix and the slug in upper case.</summary>
    public string Translate(string prefix, Rows.StandardItem row) => Texts.Translate(prefix + row.Slug.ToUpperInvariant());

    /// <summary>Applies the formatting of a description whose values have been inserted.</summary>
    /// <param name="uses">Number of uses, for descriptions that mention it.</param>
    public string FormatDescription(string text, int? uses = null)
    {
        text = LocalizationHelper.TranslateNestedTerms(LocalizationHelper.ReplaceFormatters(text, formatters), resolvePlurals: true);
        return uses is { } amount ? LocalizationHelper.TryReplaceAmountTag(text, amount.ToString(Texts.Culture)) : text;
    }

    /// <summary>Returns the effects of each item, in the order of the table.</summary>
    public static ILookup<int, Rows.ItemEffect> BuildItemEffectsMap(IEnumerable<Rows.ItemEffect> effects) =>
        effects.ToLookup(effect => effect.ItemId);

    public List<CombatEffect> CombatEffects(IEnumerable<Rows.ItemEffect> effects) => [.. effects.Select(effectFactory.GetEffect)];

    public (List<CombatEffect> Combat, List<UtilityEffect> Utility) EffectLists(IEnumerable<Rows.ItemEffect> effects) =>
        effectFactory.GetEffectLists(effects, effectTypes);

    private static Dictionary<int, int> EffectTypes(Rows rows)
    {
        var types = new Dictionary<int, int>();
        foreach (var effect in rows.Effects)
            types[effect.Id] = effect.EffectTypeId;
        return types;
    }
}
