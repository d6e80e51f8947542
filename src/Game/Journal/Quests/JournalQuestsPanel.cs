/*
 * Keeps a sorted copy of the quests and the id of the tracked one, and rebuilds all slots from
 * them in List. LoadQuests, OnShow and a tracking response lead there. The two OnUpdate methods
 * store their branch and refresh the marks on the existing slots; List ends with the same refresh,
 * so new slots are marked from the stored branches. Pressing a slot, or showing the panel with
 * data that names a quest, opens the quest's window through Open.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>Lists the quests in three groups: the tracked one, the open and locked ones, and the completed ones.</summary>
public sealed class JournalQuestsPanel : SlidingSubPanel, IContainer<UnreadNotification>, IContainer<ClaimNotification>
{
    private readonly List<QuestSlot> questSlots = [];
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private IStoryModule story = null!;
    [Inject] private StoryTexts texts = null!;
    [Inject] private QuestDirections directions = null!;
    [Inject] private SignalBus signalBus = null!;
    private ObjectPool<QuestSlot, ActionSlotData> pool = null!;
    private IReadOnlyList<QuestLogInstance> quests = [];
    private int trackedQuestId = TrackQuestRequest.NONE;
    private Branch<UnreadNotification>? unreadNotifications;
    private Branch<ClaimNotification>? unclaimedNotifications;

    /// <summary>The first child of each group is its header.</summary>
    public required Component ActiveQuestRoot { get; init; }

    public required Component InactiveQuestsRoot { get; init; }

    public required Component CompletedQuestsRoot { get; init; }

    public required SceneObject NoQuests { get; init; }

    public required Label NoQuestsHint { get; init; }

    public required Template SlotTemplate { get; init; }

    public IReadOnlyList<string> IDs => Keys.Preset.JournalQuestNotifiContainerIds;

    public override void OnInitialize()
    {
        signalBus.SafeFire(new RegisterNotificationContainer(this));
        signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
        // The quests stay the same here; the new tracked id moves slots between the groups.
        signalBus.Subscribe<MethodMessage<TrackQuestResponse>>(answer => LoadQuests(quests, answer.Data.Param));
    }

    public override void OnShow(object? data)
    {
        // Titles and icons depend on facts, which may have changed.
        List();
        // Takes the first match in list order, by id or by slug. Without a match the list is
        // simply shown.
        if (data is JournalPanelData wanted && questSlots.Find(slot => IsWanted(slot.AssignedQuestLogInstance, wanted)) is { } found)
            Open(found);

        static bool IsWanted(QuestLogInstance quest, JournalPanelData wanted) =>
            quest.QuestId == wanted.QuestId || quest.QuestLog.Slug.DefaultValue == wanted.QuestPath;
    }

    public override void OnClose()
    {
        signalBus.SafeFire(new UnregisterClaimNotificationContainer(this));
        signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
    }

    public void LoadQuests(IReadOnlyList<QuestLogInstance> loaded, int trackedId)
    {
        // False sorts before true, so locked quests come last, and within both parts the higher
        // OrderNumber comes first. Open 3, locked 9 and open 5 become 5, 3, 9.
        quests = [.. loaded.OrderBy(quest => quest.Locked).ThenByDescending(quest => quest.QuestLog.OrderNumber)];
        trackedQuestId = trackedId;
        List();
    }

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        unreadNotifications = branch;
        ShowMarks();
    }

    public void OnUpdate(Branch<ClaimNotification> branch)
    {
        unclaimedNotifications = branch;
        ShowMarks();
    }

    private void Construct(Container container) => pool = new(container, new PoolPlan(SlotTemplate, Root: Transform));

    private void List()
    {
        questSlots.ForEach(slot => slot.Despawn());
        questSlots.Clear();
        foreach (var (index, quest) in quests.Index())
        {
            var isTracked = quest.QuestId == trackedQuestId;
            // Tracking is checked before completion, so a tracked quest stands in the active group
            // even if it is finished. Locked quests fall through to the inactive group.
            var group = isTracked ? ActiveQuestRoot : quest.Finished ? CompletedQuestsRoot : InactiveQuestsRoot;
            var icon = quest.QuestLog.IconPath.GetValue(facts);
            // The slot does not exist yet when its data is created, so the callback looks it up
            // when pressed. This needs questSlots to have the same order and length as quests:
            // adding or skipping a slot in this loop would open the wrong quest.
            var data = new ActionSlotData(() => Open(questSlots[index]), texts.Of(quest.QuestLog.Name), icon);
            questSlots.Add(pool.Spawn(data, group.Transform));
            questSlots[^1].Assign(quest, isTracked, quest.Locked ? directions.ToBeginning(quest.QuestId) : null);
        }

        foreach (var group in (Component[])[ActiveQuestRoot, InactiveQuestsRoot, CompletedQuestsRoot])
            group.Object.ActiveSelf = questSlots.Exists(slot => slot.Transform.Parent == group.Transform);
        // All is also true for an empty list, so this shows both without quests and when the
        // remaining ones are finished.
        NoQuests.ActiveSelf = quests.All(quest => quest.Finished);
        NoQuestsHint.Text = Texts.Translate($"UI/PANELS/JOURNAL/{(story.HasFinishedAll ? "ALL_DONE_HINT" : "NO_QUESTS_HINT")}");
        ShowMarks();
    }

    private void ShowMarks()
    {
        foreach (var slot in questSlots)
        {
            // Unread marks are found by quest id, unclaimed ones by the quest's slug. Before the
            // first OnUpdate a branch is null, which hides the icon and passes null to the
            // counter.
            slot.UnreadIcon.ActiveSelf = unreadNotifications?.Shows(slot.ID) ?? false;
            slot.Counter.OnUpdate(unclaimedNotifications?.TryGetBranch(slot.AssignedQuestLogInstance.QuestLog.Slug.DefaultValue));
        }
    }

    private void Open(QuestSlot slot)
    {
        var quest = slot.AssignedQuestLogInstance;
        var page = new QuestWindowData(quest.QuestLog, quest.Finished, quest.QuestId);
        signalBus.SafeFire(new ShowWindow(page, ignoreShowDelay: false, hideCurrentWindow: true));
        // Opening the page is what removes the quest's unread mark; its unclaimed marks are not
        // touched here.
        signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(IDs, slot.ID));
    }
}
