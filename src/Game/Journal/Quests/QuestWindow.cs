/*
 * Shows one quest and keeps the page in step with the story while it is open. LoadData fills the
 * page through Refresh, registers for claim marks and subscribes to fact changes and relocation
 * responses; CleanUp undoes these registrations. A fact change runs Refresh again, which rebuilds
 * entries, items and the relocation button from the current facts. The latest claims branch is
 * stored, so rebuilt item slots can be marked without waiting for another OnUpdate.
 */
using System.Globalization;
using MorvaneWorld.Items;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>A quest's page: entries, items, tracking and relocation. Updated when facts change.</summary>
public sealed class QuestWindow : ScrollableWindow<QuestWindowData>, IContainer<ClaimNotification>
{
    private readonly List<QuestItemSlot> items = [];
    [Inject] private IStoryModule story = null!;
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private StoryTexts texts = null!;
    [Inject] private QuestItemGraphs graphs = null!;
    [Inject] private ICutsceneReplay replay = null!;
    private ObjectPool<QuestItemSlot, ActionSlotData> itemPool = null!;
    private Branch<ClaimNotification>? claims;

    public required Label NameText { get; init; }

    public required SceneObject TrackingRoot { get; init; }

    public required Toggle TrackingToggle { get; init; }

    public required Button RelocationButton { get; init; }

    public required Label RelocationText { get; init; }

    public required SceneObject JournalRoot { get; init; }

    public required PageEntries Entries { get; init; }

    public required SceneObject ItemsRoot { get; init; }

    public required Transform ItemsContent { get; init; }

    public required Template ItemTemplate { get; init; }

    public IReadOnlyList<string> IDs => Keys.Preset.JournalQuestNotifiContainerIds;

    /// <summary>
    /// First part of the path to this quest's claim marks, followed by the item's key.
    /// </summary>
    private string Slug => Data!.QuestLog.Slug.DefaultValue;

    public void OnUpdate(Branch<ClaimNotification> branch)
    {
        claims = branch;
        ShowItemMarks();
    }

    protected override void OnInitialized()
    {
        TrackingToggle.OnChange(isOn =>
        {
            // Data is read when the toggle changes, so this one handler serves whichever quest is
            // loaded. Switching off tracks NONE instead of another quest.
            story.SetTrackedQuest(isOn ? Data!.QuestId : TrackQuestRequest.NONE, manualToggle: true);
            // The relocation status is asked again, because it can depend on the tracking that was
            // just changed.
            UpdateRelocation();
        });
        RelocationButton.OnClick(story.RelocateQuest);
        base.OnInitialized();
    }

    protected override void LoadData(QuestWindowData data)
    {
        TrackingRoot.ActiveSelf = RelocationButton.Object.ActiveSelf = !data.IsFinished;
        Refresh();
        SignalBus.SafeFire(new RegisterNotificationContainer(this));
        // Reads the claims branch, so it comes after the registration. While there is no branch,
        // it does nothing.
        ClearMarksOfLostItems();
        SignalBus.Subscribe<FactDatabaseUpdatedSignal>(OnStoryChanged);
        SignalBus.Subscribe<MethodMessage<RelocateQuestResponse>>(OnRelocated);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        SignalBus.SafeFire(new UnregisterClaimNotificationContainer(this));
        SignalBus.Unsubscribe<FactDatabaseUpdatedSignal>(OnStoryChanged);
        SignalBus.Unsubscribe<MethodMessage<RelocateQuestResponse>>(OnRelocated);
    }

    private void Construct(Container container) => itemPool = new(container, new PoolPlan(ItemTemplate, Root: Transform));

    private void OnStoryChanged()
    {
        Refresh();
        // Items and entries may have appeared or gone, so the layout is redone, but the reader
        // keeps the scroll position.
        ScrollableWindowScaler.ScaleAndRefreshWindowContents(resetScroll: false);
    }

    /// <summary>Updated after the layout, because the story module must have handled the response first.</summary>
    private void OnRelocated() => ScrollableWindowScaler.RefreshWindowContents(resetScroll: false, UpdateRelocation);

    private void Refresh()
    {
        var log = Data!.QuestLog;
        NameText.ShowOrHide(texts.Of(log.Name));
        // Set quietly because this only displays the state: the handler in OnInitialized would
        // take a reported change for a manual one and set the tracked quest.
        TrackingToggle.SetQuietly(Data.QuestId == story.TrackedQuestId);
        // A log with an empty slug shows neither entries nor items. The window closes itself once
        // a replayed comic reports that it is covered.
        Entries.Show(Slug.Length > 0 ? log.Entries : [], comic => replay.Play(comic, log, onCovered: ForceClose));
        JournalRoot.ActiveSelf = Entries.Count > 0;
        ShowItems(Slug.Length > 0 ? log.QuestItems : []);
        UpdateRelocation();
    }

    private void ShowItems(IEnumerable<QuestItem> all)
    {
        items.ForEach(slot => slot.Despawn());
        items.Clear();
        // An item is listed while its fact is true, so a fact change can add it or take it away.
        foreach (var item in all.Where(item => item.Fact.IsTrue(facts)))
        {
            items.Add(itemPool.Spawn(new ActionSlotData(() => Use(item), texts.Of(item.Name), item.ImagePath), ItemsContent));
            items[^1].AssignQuestItem(item);
        }

        ItemsRoot.ActiveSelf = items.Count > 0;
        ShowItemMarks();
    }

    private void ShowItemMarks()
    {
        // Without a branch for the item the counter receives null, which also replaces whatever a
        // reused slot had before.
        foreach (var slot in items)
            slot.Counter.OnUpdate(claims?.TryGetBranch(Slug, KeyOf(slot.AssignedQuestItem)));
    }

    /// <summary>A quest may take an item before the player has used it. Nothing else would remove its marks.</summary>
    private void ClearMarksOfLostItems()
    {
        foreach (var item in Data!.QuestLog.QuestItems.Where(item => !item.Fact.IsTrue(facts)))
        {
            // Copied to a list first, so that the loop does not walk the tree while its own events
            // remove marks from it.
            var marks = claims?.TryGetBranch(Slug, KeyOf(item))?.GetAllChildren().Where(mark => mark.IsVisible).ToList() ?? [];
            // The path consists of the container ids, the slug and the item's key; the mark's own
            // value is passed separately.
            foreach (var mark in marks)
                SignalBus.SafeFire(new UnregisterClaimNotificationEvent<string>([.. IDs, Slug, KeyOf(item)], mark.Value));
        }
    }

    private void Use(QuestItem item)
    {
        // Arranged before the start, so that a graph which ends at once is covered too. For slug
        // "mill" and item 12 the path begins with "mill/12/".
        graphs.ClearMarkWhenEnded(item.InteractionGraph, $"{Slug}/{KeyOf(item)}/{Keys.Helpers.ON_CLICK}");
        graphs.Start(item.InteractionGraph.ToLowerInvariant(), item.QuestNodeId);
    }

    private void UpdateRelocation()
    {
        // Asks about the quest on this page, whether or not it is the tracked one. The button is
        // enabled for Available alone; a status without its own text falls back to the locked one.
        var status = story.CheckTrackedQuestForRelocation(Data!.QuestId);
        RelocationButton.Interactable = status == RelocationStatus.Available;
        RelocationText.Text = Texts.Translate(status switch
        {
            RelocationStatus.Available => "UI/PANELS/JOURNAL/RELOCATE_QUEST",
            RelocationStatus.TooClose => "UI/PANELS/JOURNAL/RELOCATE_TOO_CLOSE",
            RelocationStatus.NoPoi => "UI/PANELS/JOURNAL/RELOCATE_NO_POI",
            _ => "UI/PANELS/JOURNAL/RELOCATE_LOCKED",
        });
    }

    /// <summary>
    /// The invariant culture keeps the key the same in all languages, since it has to match the
    /// keys in the claims tree.
    /// </summary>
    private static string KeyOf(QuestItem item) => item.Id.ToString(CultureInfo.InvariantCulture);
}
