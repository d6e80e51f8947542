/*
 * Rebuilds a pooled slot for each glossary page when it is shown, and gives the slots to the
 * search bar. Unread marks arrive separately: the panel registers as a container in OnInitialize,
 * OnUpdate keeps the branch it receives, and ShowMarks applies it to the current slots. OnClose
 * ends the registration.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>The journal's grid of people. Leaving it marks all of them as read.</summary>
public sealed class JournalGlossaryPanel : SlidingSubPanel, IContainer<UnreadNotification>
{
    private readonly List<GlossarySlot> glossarySlots = [];
    [Inject] private Glossary glossary = null!;
    [Inject] private StoryTexts texts = null!;
    [Inject] private SignalBus signalBus = null!;
    private ObjectPool<GlossarySlot, ActionSlotData> pool = null!;
    private Branch<UnreadNotification>? unreadNotifications;

    public required Transform ContentRoot { get; init; }

    public required SearchBar SearchBar { get; init; }

    public required SceneObject NothingFound { get; init; }

    public required Template SlotTemplate { get; init; }

    public IReadOnlyList<string> IDs => Keys.Preset.JournalGlossaryNotifiContainerIds;

    public override void OnInitialize()
    {
        SearchBar.OnFoundResults = OnSearch;
        signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
    }

    public override void OnShow(object? data)
    {
        glossary.MarkNewPages();
        // The old slots are despawned before the list is cleared, as the list is how the panel
        // finds them.
        glossarySlots.ForEach(slot => slot.Despawn());
        glossarySlots.Clear();
        foreach (var page in glossary.Pages)
        {
            var entry = new ActionSlotData(() => Open(page), texts.Of(page.Name));
            glossarySlots.Add(pool.Spawn(entry, ContentRoot));
            glossarySlots[^1].Assign(page, glossary.IsUnlocked(page), texts.FirstParagraphOf(page));
        }

        SearchBar.SetupSource([.. glossarySlots]);
        SearchBar.ClearSearchBar();
        // Resets the active state that an earlier search may have left on pooled slots.
        OnSearch(null);
        ShowMarks();
    }

    /// <summary>
    /// Hiding the panel counts as leaving the tab.
    /// </summary>
    public override void OnHide() => OnSlide(false);

    /// <summary>Leaving the tab marks its pages as read.</summary>
    public override void OnSlide(bool isInView)
    {
        // IsInView is read before the base call, while it still holds the state being left.
        if (IsInView && !isInView)
        {
            foreach (var slot in glossarySlots.Where(slot => slot.Unread.ActiveSelf))
                glossary.MarkRead(slot.Page);
        }

        base.OnSlide(isInView);
    }

    public override void OnClose() => signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        // Kept because a branch can arrive before there are slots; OnShow then applies it.
        unreadNotifications = branch;
        ShowMarks();
    }

    private void Construct(Container container) => pool = new(container, new PoolPlan(SlotTemplate, Root: Transform));

    private void ShowMarks()
    {
        // Until the first branch arrives, no slot shows a mark.
        foreach (var slot in glossarySlots)
            slot.Unread.ActiveSelf = unreadNotifications?.Shows(slot.Page.Slug.DefaultValue) ?? false;
    }

    /// <summary>
    /// Null means no search and shows every slot; an empty array hides them all and shows
    /// NothingFound.
    /// </summary>
    private void OnSearch(ISearchable[]? found)
    {
        foreach (var slot in glossarySlots)
            slot.Object.ActiveSelf = found?.Contains(slot) ?? true;
        NothingFound.ActiveSelf = found is [];
    }

    private void Open(GlossaryLog page)
    {
        signalBus.SafeFire(new ShowWindow(new GlossaryCharacterData(page), ignoreShowDelay: false, hideCurrentWindow: true));
        glossary.MarkRead(page);
    }
}
