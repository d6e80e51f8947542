/*
 * Fills a circular selector with the rarities and announces the selected one whenever the
 * selection changes.
 */
namespace MorvaneWorld.Poi;

/// <summary>The rarity filter in senses mode. The centred entry is active.</summary>
public sealed class MorvaneSensesFilterListBank : Component
{
    public required CircularSelector Selector { get; init; }

    public required IReadOnlyList<RaritySettings> Rarities { get; init; }

    /// <summary>
    /// Entries are created in the order of Rarities, so the selector's index is valid for both.
    /// </summary>
    public RaritySettings Selected => Rarities[Selector.SelectedIndex];

    public void Reset() => Selector.Reset();

    private void Construct(SignalBus signalBus)
    {
        Selector.SetEntries(Rarities.Select(rarity => (Texts.Translate(rarity.Name), rarity.TierIcon)));
        Selector.Changed += _ => signalBus.SafeFire(new SetMorvaneSensesFilterSignal(Selected));
    }
}
