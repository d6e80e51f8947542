using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

/// <summary>Lists the monster's vulnerabilities. Entries that the selected equipment exploits are highlighted.</summary>
public sealed class MonsterVulnerabilities : Component
{
    public required IReadOnlyDictionary<Vulnerability.Type, Sprite> Icons { get; init; }
    public required IReadOnlyList<PreparationVulnerabilitySlot> Slots { get; init; }
    public required SceneObject NoVulnerabilities { get; init; }

    public void LoadVulnerabilities(IReadOnlyList<Vulnerability> vulnerabilities)
    {
        foreach (var (index, slot) in Slots.Index())
        {
            var vulnerability = vulnerabilities.ElementAtOrDefault(index);
            slot.Initialize(vulnerability, GetIcon(vulnerability));
        }

        NoVulnerabilities.ActiveSelf = vulnerabilities.Count == 0;
    }

    public Sprite? GetIcon(Vulnerability? vulnerability) => vulnerability is null ? null : Icons.GetValueOrDefault(vulnerability.DamageType);

    public void RefreshGlows(IReadOnlyList<Vulnerability?> fulfilled)
    {
        foreach (var slot in Slots)
            slot.ToggleGlow(slot.Vulnerability is { } shown && fulfilled.Contains(shown));
    }
}
