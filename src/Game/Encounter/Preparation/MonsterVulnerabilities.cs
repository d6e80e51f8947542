/*
 * Fills a fixed row of slots from the monster's vulnerabilities and looks up their icons, which
 * the controller also uses for equipment outlines. The controller calls RefreshGlows with the
 * current hits whenever the equipment changes, and Explain builds its text from the bomb catalogue
 * and the player's stock.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>
/// Lists the monster's vulnerabilities. Entries that the selected equipment exploits are highlighted.
/// </summary>
public sealed class MonsterVulnerabilities : Component
{
    private const string Terms = "UI/PANELS/COMBAT_PREPARATION/";

    [Inject] private Catalogues catalogues = null!;
    [Inject] private IPlayerInventory inventory = null!;

    public required IReadOnlyDictionary<Vulnerability.Type, Sprite> Icons { get; init; }
    public required IReadOnlyList<PreparationVulnerabilitySlot> Slots { get; init; }
    public required SceneObject NoVulnerabilities { get; init; }

    public void LoadVulnerabilities(IReadOnlyList<Vulnerability> vulnerabilities)
    {
        // Slots past the end of the list receive null and so lose their previous entry, while
        // vulnerabilities beyond the last slot are not shown.
        foreach (var (index, slot) in Slots.Index())
        {
            var vulnerability = vulnerabilities.ElementAtOrDefault(index);
            slot.Initialize(vulnerability, GetVulnerabillityIcon(vulnerability));
        }

        NoVulnerabilities.ActiveSelf = vulnerabilities.Count == 0;
    }

    public Sprite? GetVulnerabillityIcon(Vulnerability? vulnerability) =>
        vulnerability is null ? null : Icons.GetValueOrDefault(vulnerability.DamageType);

    public void RefreshGlows(IReadOnlyList<Vulnerability?> fulfilled)
    {
        // The list holds null for equipment that hits nothing, so an empty slot must be ruled out
        // first or it would match that null and glow.
        foreach (var slot in Slots)
            slot.ToggleGlow(slot.Vulnerability is { } shown && fulfilled.Contains(shown));
    }

    /// <summary>How to exploit a vulnerability, and with which bombs.</summary>
    public string Explain(Vulnerability weakness)
    {
        var bombs = catalogues.Bombs.Records.Where(bomb => weakness.Matches(bomb.BombData.DmgByType)).Select(DescribeStock);
        // A damage type named Fire would give the key ending in WEAK_TO_FIRE, whatever the system
        // language.
        var term = $"{Terms}WEAK_TO_{weakness.DamageType.ToString().ToUpperInvariant()}";
        return LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, string.Join(", ", bombs));
    }

    private string DescribeStock(Bomb bomb)
    {
        var owned = inventory.GetItemAmount(ItemTypeIds.Bombs, bomb.Id);
        var text = LocalizationHelper.ReplaceTag(Texts.Translate(Terms + (owned > 0 ? "IN_BAG" : "NOT_IN_BAG")), 0, bomb.Name);
        return LocalizationHelper.ReplaceTag(text, 1, owned);
    }
}
