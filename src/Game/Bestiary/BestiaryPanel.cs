/*
 * Shows the monsters on one page per rarity and keeps cards, progress and unread marks up to date
 * while the knowledge changes. Initialize prepares the lists and subscribes to the events; Show
 * then builds the entries, fills the pages and can jump to a requested monster. Cards and pages
 * share the same entry objects, so a change is written to the entry first and the card is redrawn
 * from it afterwards. Hide and Close both go through Leave, which marks monsters of visited pages
 * as read.
 */
using System.Collections;
using MorvaneWorld.Analytics;
using MorvaneWorld.Character;

namespace MorvaneWorld.Bestiary;

/// <summary>The bestiary, with a page per rarity.</summary>
public sealed class BestiaryPanel : GuiPanel, IContainer<UnreadNotification>
{
    private readonly List<BestiaryCard> cards = [];
    [Inject] private BestiaryKnowledge knowledge = null!;
    [Inject] private IIntStorage<Monster> monsters = null!;
    [Inject] private Container container = null!;
    private List<KnowledgeProxy> entries = [];

    public required IReadOnlyList<BeastList> Lists { get; init; }

    public required Label TotalProgress { get; init; }

    public required Template CardTemplate { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Bestiary;

    public override MapState MapState => MapState.Bestiary;

    public IReadOnlyList<string> IDs => BestiaryKnowledge.CONTAINER_IDS;

    /// <summary>The cards that show a monster.</summary>
    public IEnumerable<BestiaryCard> Cards => cards.Where(card => card is { IsDestroyed: false, Data: not null });

    public override void Show(GUIPanelData? data)
    {
        // Built anew at each opening. Monsters without knowledge get an entry too, so they count
        // towards the totals.
        entries = [.. monsters.GetAll().Select(entry => new KnowledgeProxy(entry.Value, knowledge.GetKnowledge(entry.Value)))];
        foreach (var list in Lists)
        {
            list.HasBeenVisited = false;
            list.Fill(entries);
        }

        RefreshProgress();
        Slides!.TransitionToByIndex((data as BestiaryPanelData)?.GetShowTabX() ?? 0);
        OnSlidesPositionChanged();
        SignalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
        base.Show(data);
        // The jump comes last, as it needs filled pages and opens a window over this panel.
        if (data is BestiaryPanelData { Monster: { } monster } && Find(monster) is { } wanted)
            GoTo(wanted);
    }

    public override void Hide()
    {
        // Leave checks IsVisible, so it has to run before the base class hides the panel.
        Leave();
        base.Hide();
    }

    public override void Close()
    {
        Leave();
        base.Close();
    }

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        // The entries get their unread state before the redraw, because cards read it from them.
        foreach (var entry in entries)
            entry.IsUnread = branch.Shows(entry.Monster.Slug);
        foreach (var card in Cards)
            card.Refresh();
    }

    protected override void Initialize()
    {
        foreach (var list in Lists)
            list.BestiaryScrollRect.Initialize(null, _ => CreateCard());
        knowledge.Updated += OnUpdated;
        knowledge.Claimed += OnClaimed;
        Slides!.OnTransitionEnd += ResetListsPosition;
        Slides.OnMoved += OnSlidesPositionChanged;
        StartRoutine(WaitForLists());
    }

    protected override void OnDestroyed()
    {
        knowledge.Updated -= OnUpdated;
        knowledge.Claimed -= OnClaimed;
        base.OnDestroyed();
    }

    private IEnumerator WaitForLists()
    {
        // Loading counts as complete only when the last list is initialized.
        yield return Wait.Until(() => Lists.All(list => list.BestiaryScrollRect.IsInitialized));
        OnLoadingComplete();
    }

    private BestiaryCard CreateCard()
    {
        cards.Add(CardTemplate.Copy(null, container).Require<BestiaryCard>());
        return cards[^1];
    }

    private KnowledgeProxy? Find(Monster monster) => entries.Find(entry => entry.Monster.Id == monster.Id);

    /// <summary>
    /// Scrolls to the entry on the first page that lists it. For a monster without knowledge it
    /// stops there, since there are no details to open.
    /// </summary>
    private void GoTo(KnowledgeProxy entry)
    {
        Lists.FirstOrDefault(list => list.Lists(entry))?.BestiaryScrollRect.GoToPositionOf(entry);
        if (entry.Knowledge is not { } known)
            return;
        SignalBus.SafeFire(new ShowWindow(known, hideCurrentWindow: true));
        SignalBus.SafeFire(BestiaryKnowledge.MarkRead(entry.Monster));
    }

    private void RefreshProgress()
    {
        var counts = Lists.Select(list => list.ShowProgress(entries)).ToList();
        // Pages with 3 of 10 and 1 of 5 give 4 of 15. A monster whose rarity has no page is not
        // counted.
        TotalProgress.SetFormattedProgress(counts.Sum(count => count.Slain), counts.Sum(count => count.All));
    }

    private void ResetListsPosition(int index)
    {
        Lists[index].HasBeenVisited = true;
        foreach (var list in Lists)
        {
            // Also of the pages that are not in view, because the player sees them while they swipe.
            list.BestiaryScrollRect.HasLowCards = Slides!.ShowsAll;
            // The page that was reached keeps its scroll position.
            if (list != Lists[index])
                list.ResetToTop();
        }

        OnSlidesPositionChanged();
    }

    private void OnSlidesPositionChanged()
    {
        // Page i lies at Delta + i * PanelWidth. With a width of 1000 and a Delta of -1300, page 1
        // is at -300 and page 2 at 700, so both are partly in view, while page 0 at -1300 is off.
        // A distance of exactly one width is off as well.
        for (var i = 0; i < Lists.Count; i++)
            Lists[i].ShowCards(Slides!.ShowsAll || MathF.Abs(Slides.Delta + i * Slides.PanelWidth) < Slides.PanelWidth);
    }

    // Monsters on pages that the player has visited are marked as read.
    private void Leave()
    {
        SignalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
        if (!IsVisible)
            return;
        // Goes through the cards, not the entries, so an unread monster that no card holds at this
        // moment stays unread.
        foreach (var entry in Cards.Select(card => card.Data!).Where(entry => entry.IsUnread))
        {
            if (Lists.Any(list => list.HasBeenVisited && list.Lists(entry)))
                SignalBus.SafeFire(BestiaryKnowledge.MarkRead(entry.Monster));
        }
    }

    private void OnUpdated(MonsterKnowledge known)
    {
        // The entry must get the new knowledge first, because CardOf looks for the card whose
        // entry holds it. Before the first Show there are no entries, and nothing is found.
        Find(known.Monster)?.Knowledge = known;
        CardOf(known)?.Refresh();
        RefreshProgress();
    }

    private void OnClaimed(MonsterKnowledge known)
    {
        // Redraws the card before its animation starts.
        OnUpdated(known);
        CardOf(known)?.OnClaimed();
    }

    private BestiaryCard? CardOf(MonsterKnowledge known) => Cards.FirstOrDefault(card => card.Data!.Knowledge == known);
}
