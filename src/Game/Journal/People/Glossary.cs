/*
 * Tells which pages are open and fires the signals that set or remove their unread marks. After
 * OnGameStarted, each change of the facts compares the open pages with the slugs in known. Pages
 * without a fact are marked by MarkNewPages instead, which remembers them in the saved
 * preferences. Both ways use the default slug as the key.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>Determines which glossary pages are unlocked, and marks new ones as unread, also while the journal is closed.</summary>
public sealed class Glossary
{
    /// <summary>Prefix of a slug. Needed because pages that are unlocked from the start have no fact.</summary>
    private const string AnnouncedKey = "GlossaryAnnounced_";

    private readonly DialogNpcsListing npcs;
    private readonly IFactDatabaseModule facts;
    private readonly IPersistentDataController preferences;
    private readonly SignalBus signalBus;
    private readonly HashSet<string> known = [];

    public Glossary(
        IReadOnlyList<GlossaryLog> pages,
        DialogNpcsListing npcs,
        IFactDatabaseModule facts,
        IPersistentDataController preferences,
        SignalBus signalBus)
    {
        Pages = pages;
        this.npcs = npcs;
        this.facts = facts;
        this.preferences = preferences;
        this.signalBus = signalBus;
        signalBus.Subscribe<OnGameStarted>(TakeFirstLook);
    }

    public IReadOnlyList<GlossaryLog> Pages { get; }

    public bool IsUnlocked(GlossaryLog page) => IsAlwaysOpen(page) || page.Fact.IsTrue(facts);

    public DialogNpcListingData? PersonOf(GlossaryLog page) => npcs.GetDataForSlug(page.Slug.GetValue(facts));

    /// <summary>Called when the journal shows.</summary>
    public void MarkNewPages()
    {
        foreach (var page in Pages.Where(page => IsAlwaysOpen(page) && !preferences.GetKey<bool>(AnnouncedKey + SlugOf(page), out _)))
        {
            preferences.SaveKey(AnnouncedKey + SlugOf(page), true);
            MarkUnread(page);
        }
    }

    public void MarkRead(GlossaryLog page) =>
        signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(Keys.Preset.JournalGlossaryNotifiContainerIds, SlugOf(page)));

    private static bool IsAlwaysOpen(GlossaryLog page) => page.Fact.FactID == FactDatabaseKeys.NONE;

    /// <summary>
    /// Facts can change the slug's value but not its default, so a mark is removed under the key it
    /// was registered with.
    /// </summary>
    private static string SlugOf(GlossaryLog page) => page.Slug.DefaultValue;

    private void TakeFirstLook()
    {
        // Pages already open when the game starts enter known without a mark. The subscription
        // follows, so only later unlocks are announced.
        known.UnionWith(Pages.Where(IsUnlocked).Select(SlugOf));
        signalBus.Subscribe<FactDatabaseUpdatedSignal>(AnnounceUnlockedPages);
    }

    private void AnnounceUnlockedPages()
    {
        foreach (var page in Pages)
        {
            // Add returns false for a known slug, so a page is marked once even if its fact turns
            // false and true again.
            if (IsUnlocked(page) && known.Add(SlugOf(page)))
                MarkUnread(page);
        }
    }

    private void MarkUnread(GlossaryLog page) =>
        signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>(Keys.Preset.JournalGlossaryNotifiContainerIds, SlugOf(page)));
}
