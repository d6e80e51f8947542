using MorvaneWorld.Character;

namespace MorvaneWorld.Bestiary;

/// <summary>One page of the bestiary: the cards of one rarity.</summary>
public sealed class BeastList : SlidingPanel
{
    public required RaritySettings Rarity { get; init; }

    public required BestiaryCardScroll BestiaryScrollRect { get; init; }

    /// <summary>In the page's tab: the number of monster types that the player has killed.</summary>
    public required Label ProgressText { get; init; }

    public required Bar ProgressFill { get; init; }

    /// <summary>Whether the player has opened this page since the panel was opened.</summary>
    public bool HasBeenVisited { get; set; }

    /// <summary>Order: claimable rewards, unlocked monsters, then by name. Monsters without an entry are last.</summary>
    public static IEnumerable<KnowledgeProxy> Sort(IEnumerable<KnowledgeProxy> entries) => entries
        .OrderBy(entry => entry.Knowledge is null)
        .ThenByDescending(entry => entry.Knowledge?.CanClaim)
        .ThenByDescending(entry => entry.Knowledge?.IsUnlocked())
        .ThenBy(entry => entry.Knowledge?.Monster.Name, StringComparer.Ordinal);

    public bool Lists(KnowledgeProxy entry) => entry.Monster.IsWithinRarity(Rarity);

    public void Fill(IEnumerable<KnowledgeProxy> all)
    {
        BestiaryScrollRect.ClearData();
        BestiaryScrollRect.AddData(Sort(all.Where(Lists)));
    }

    public (int Slain, int All) ShowProgress(IEnumerable<KnowledgeProxy> all)
    {
        var own = all.Where(Lists).ToList();
        var slain = own.Count(entry => entry.Knowledge is { Kills: > 0 });
        ProgressText.SetFormattedProgress(slain, own.Count);
        ProgressFill.Value = own.Count == 0 ? 0 : (float)slain / own.Count;
        return (slain, own.Count);
    }

    /// <summary>Disables the cards of a page that is off the screen.</summary>
    public void ShowCards(bool isOnScreen) => BestiaryScrollRect.ForEachSlot<BestiaryCard>((card, entry) =>
    {
        card.Enable(isOnScreen && entry is not null);
        return true;
    });

    public override void ResetToTop() => BestiaryScrollRect.ResetPosition();
}
