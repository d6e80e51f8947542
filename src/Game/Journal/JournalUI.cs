/*
 * Loads the quest logs on initialisation and again on SetQuestsLogsSignal, and passes them with
 * the tracked quest's id to the quests panel. The loader is made in Construct and released when
 * the panel is destroyed.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>The journal panel, with a tab for quests and one for people.</summary>
public sealed class JournalUI : GuiPanel
{
    [Inject] private IStoryModule story = null!;
    private QuestLogLoader questLogs = null!;

    public required JournalQuestsPanel QuestsPanel { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Journal;

    public override MapState MapState => MapState.Journal;

    public override void Show(GUIPanelData? data)
    {
        // No data means slide 0. Data made for a quest leaves ShowTab at 0 too, which is the
        // Quests tab.
        Slides!.TransitionToByIndex(data?.GetShowTabX() ?? 0);
        base.Show(data);
    }

    protected override void Initialize()
    {
        Slides!.OnArranged += Slides.ResetAllPanelsToTop;
        SignalBus.Subscribe<SetQuestsLogsSignal>(SetQuestLogs);
        SetQuestLogs();
    }

    protected override void OnDestroyed()
    {
        questLogs.Release();
        base.OnDestroyed();
    }

    private void Construct(UnifiedLinkFactory links) => questLogs = new(links);

    private void SetQuestLogs() => questLogs.Load(story, quests =>
    {
        QuestsPanel.LoadQuests(quests, story.TrackedQuestId);
        // Later reloads run this callback too, when loading has already been reported.
        if (!Initialized)
            OnLoadingComplete();
    });
}
