using MorvaneWorld.Items;
using MorvaneWorld.Protocol;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Journal;

/// <summary>Lists the quests in three groups: the tracked one, the open and locked ones, and the completed ones.</summary>
public sealed class JournalQuestsPanel : SlidingSubPanel, IContainer<UnreadNotification>, IContainer<ClaimNotification>
{
    private readonly List<QuestSlot> slots = [];
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private StoryTexts texts = null!;
    [Inject] private QuestDirections directions = null!;
    [Inject] private SignalBus signalBus = null!;
    private ObjectPool<QuestSlot, ActionSlotData> pool = null!;
    private IReadOnlyList<QuestLogInstance> quests = [];
    private int trackedQuestId = TrackQuestRequest.NONE;
    private Branch<UnreadNotification>? unread;
    private Branch<ClaimNotification>? claims;

    /// <summary>The first child of each group is its header.</summary>
    public required Component ActiveGroup { get; init; }

    public required Component InactiveGroup { get; init; }

    public required Component CompletedGroup { get; init; }

    public required SceneObject NoQuests { get; init; }

    public required Template SlotTemplate { get; init; }

    public IReadOnlyList<string> IDs => Keys.Preset.JournalQuestNotifiContainerIds;

    public override void OnInitialize()
    {
        signalBus.SafeFire(new RegisterNotificationContainer(this));
        signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
        signalBus.Subscribe<MethodMessage<TrackQuestResponse>>(answer => LoadQuests(quests, answer.Data.Param));
    }

    public override void OnShow(object? data)
    {
        // Titles and icons depend on facts, which may have changed.
        List();
        if (data is JournalPanelData wanted
            && slots.Find(slot => slot.AssignedQuestLogInstance is var quest
                && (quest.QuestId == wanted.QuestId || quest.QuestLog.Slug.DefaultValue == wanted.QuestPath)) is { } found)
        {
            Open(found);
        }
    }

    public override void OnClose()
    {
        signalBus.SafeFire(new UnregisterClaimNotificationContainer(this));
        signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
    }

    public void LoadQuests(IReadOnlyList<QuestLogInstance> loaded, int trackedId)
    {
        quests = [.. loaded.OrderBy(quest => quest.Locked).ThenByDescending(quest => quest.QuestLog.OrderNumber)];
        trackedQuestId = trackedId;
        List();
    }

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        unread = branch;
        ShowMarks();
    }

    public void OnUpdate(Branch<ClaimNotification> branch)
    {
        claims = branch;
        ShowMarks();
    }

    private void Construct(Container container) => pool = new(container, new PoolPlan(SlotTemplate, Root: Transform));

    private void List()
    {
        slots.ForEach(slot => slot.Despawn());
        slots.Clear();
        foreach (var (index, quest) in quests.Index())
        {
            var isTracked = quest.QuestId == trackedQuestId;
            var group = isTracked ? ActiveGroup : quest.Finished ? CompletedGroup : InactiveGroup;
            var data = new ActionSlotData(() => Open(slots[index]), texts.Of(quest.QuestLog.Name), quest.QuestLog.IconPath.GetValue(facts));
            slots.Add(pool.Spawn(data, group.Transform));
            slots[^1].Assign(quest, isTracked, quest.Locked ? directions.ToBeginning(quest.QuestId) : null);
        }

        foreach (var group in (Component[])[ActiveGroup, InactiveGroup, CompletedGroup])
            group.Object.ActiveSelf = slots.Exists(slot => slot.Transform.Parent == group.Transform);
        NoQuests.ActiveSelf = quests.All(quest => quest.Finished);
        ShowMarks();
    }

    private void ShowMarks()
    {
        foreach (var slot in slots)
        {
            slot.UnreadIcon.ActiveSelf = unread?.Shows(slot.ID) ?? false;
            slot.Counter.OnUpdate(claims?.TryGetBranch(slot.AssignedQuestLogInstance.QuestLog.Slug.DefaultValue));
        }
    }

    private void Open(QuestSlot slot)
    {
        var quest = slot.AssignedQuestLogInstance;
        var page = new QuestWindowData(quest.QuestLog, quest.Finished, quest.QuestId);
        signalBus.SafeFire(new ShowWindow(page, ignoreShowDelay: false, hideCurrentWindow: true));
        signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(IDs, slot.ID));
    }
}
