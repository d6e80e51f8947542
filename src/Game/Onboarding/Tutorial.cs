/*
 * Tells the bottom menu, the medallion and the senses by signals whether they are usable.
 * CheckTutorial reads the stored fact and, while the tutorial is unfinished, listens for a forced
 * finish, for changed facts and for opened panels. A forced finish only starts or queues the
 * story's exit. The end is recognised by the TUTORIAL_FINISHED fact alone, which leads to
 * EndTutorial.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Friends;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Onboarding;

/// <summary>Locks parts of the UI until the tutorial is finished.</summary>
public sealed class Tutorial(
    IFactDatabaseModule facts,
    IPoiModule poiModule,
    IBehaviourGraphModule graphs,
    IStoryModule story,
    IFriendsModule friends,
    IRewardsModule rewards,
    IGameConfigData gameConfig,
    SignalBus signalBus) : ITutorialState
{
    private const string ExitGraph = "assets/_bundledassets/story/bgraphs/s00/tutorial/tut_exit.asset";
    private const int ExitQuestNode = 231;

    public bool IsTutorialFinished { get; private set; }

    /// <summary>To be called once, when every module has started.</summary>
    public void CheckTutorial()
    {
        IsTutorialFinished = facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 0;
        if (!IsTutorialFinished)
        {
            signalBus.Subscribe<ForceTutorialFinishedSignal>(OnForced);
            signalBus.Subscribe<FactDatabaseUpdatedSignal>(OnFactsUpdated);
            signalBus.Subscribe<PanelOpenedSignal>(OnPanelOpened);
        }

        ToggleTutorialFeatures();
    }

    /// <summary>
    /// Sends the whole state at once, at the start and again at the end. A finished tutorial
    /// implies the medallion; before that, only the value 1 of its fact counts.
    /// </summary>
    private void ToggleTutorialFeatures()
    {
        var hasMedallion = IsTutorialFinished || facts.GetFact(FactDatabaseKeys.S0_HAS_MEDALLION) == 1;
        signalBus.SafeFire(new ToggleBottomMenuButtons(IsTutorialFinished));
        signalBus.SafeFire(new ToggleTutorialModeSignal(!IsTutorialFinished));
        signalBus.SafeFire(new ToggleMedallionSignal(hasMedallion));
        signalBus.SafeFire(new ToggleMorvaneSensesUsabilitySignal(hasMedallion));
    }

    /// <summary>
    /// Goes through the story's own exit, which sets the fact that ends the introduction. A running step is interrupted, and the exit
    /// starts when the map is back.
    /// </summary>
    private void OnForced()
    {
        if (graphs.IsBusy)
        {
            // Queued before the interruption, so that the exit is already waiting when the running
            // graph stops.
            signalBus.SafeFire(new QueueStoryGraph(ExitQuestNode));
            graphs.InterruptGraph();
            return;
        }

        var node = story.GetQuestNodeInstanceByQuestNodeId(ExitQuestNode);
        // Without an instance of the node, the graph still starts, with 0 for both ids.
        graphs.StartQuestGraph(ExitGraph, Vector3.Zero, node?.QuestNodeId ?? 0, node?.InstanceId ?? 0);
    }

    private void OnFactsUpdated(FactDatabaseUpdatedSignal signal)
    {
        // A missing fact counts as 0, so updates of other facts do not end the tutorial.
        if (signal.Facts.GetValueOrDefault(FactDatabaseKeys.TUTORIAL_FINISHED) != 0)
            EndTutorial();
    }

    private void OnPanelOpened(PanelOpenedSignal signal)
    {
        // Repeats the locked state whenever the map opens during the tutorial.
        if (signal.PanelIdentifier == GUIPanelIdentifier.Map)
            signalBus.SafeFire(new ToggleBottomMenuButtons(IsTutorialFinished));
    }

    private void EndTutorial()
    {
        // The flag is set and the handlers are removed first, so that facts changed by the steps
        // below cannot end the tutorial twice. The final toggle also reads this flag.
        IsTutorialFinished = true;
        signalBus.Unsubscribe<ForceTutorialFinishedSignal>(OnForced);
        signalBus.Unsubscribe<FactDatabaseUpdatedSignal>(OnFactsUpdated);
        signalBus.Unsubscribe<PanelOpenedSignal>(OnPanelOpened);
        signalBus.SafeFire(new AFDedicatedEvent("af_tutorial_completion", new Dictionary<string, string> { ["af_success"] = "true" }));
        signalBus.SafeFire(new TutorialFinishedSignal());
        friends.TryAddFriendByReferral();
        poiModule.UseTutorialSummoningScroll();
        rewards.ShowRewardsAfterTutorial();
        if (gameConfig.UseGoogleMaps)
            signalBus.SafeFire(new ShowWindow(new FtuxOnboardingWindowData(FtuxType.Starting)));
        ToggleTutorialFeatures();
    }
}
