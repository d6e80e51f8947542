using System.Collections;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Content.ShopKeeper;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Graphs.TransitionEffects;
using static MorvaneWorld.Story.FactDatabaseKeys;

namespace MorvaneWorld.Content.Story;

/// <summary>
/// Common steps of quests. Steps within the enviro start and end with a black screen and without a mechanic, so they can be combined in any
/// order.
/// </summary>
public static class StoryVerbs
{
    private const float CalmSeconds = 1, TurnSeconds = 0.6f;

    /// <summary>After which the map appears if no window has opened.</summary>
    private const float WindowSeconds = 5;

    extension(GraphBuilder g)
    {
        public GraphBuilder Scene(TalkScript talk) => g.Talk(talk).FadeOutMechanic();

        /// <summary>Enters an investigation from the map and plays it. In AR, the subject's footprints lead to it.</summary>
        /// <param name="isBare">Whether to remove the background's plants, which could hide a clue.</param>
        public GraphBuilder Search(SceneScript scene, Out<IPresentationData> subject, bool isBare = false) =>
            g.Enter(scene, subject).SetupFootprint(subject).SetBackgroundDetailsActive(!isBare).Investigate(scene).FadeOutMechanic();

        /// <summary>For steps that start automatically: waits until the map is visible without windows.</summary>
        public GraphBuilder AwaitBareMap() => g.Stage(new TransitionEffect(
            node => UntilBareMap(node.Graph.Resolve<GuiModule>(), node.Graph.Resolve<StoryStart>())));

        /// <summary>
        /// For somebody whom nobody expects: waits until the player stands still and has seen nothing but the map for a moment, and turns the map
        /// towards the nearest quest point.
        /// </summary>
        /// <param name="doneFact">Set afterwards. If it is set already, the graph continues immediately.</param>
        public GraphBuilder DrawAttention(int doneFact) => g.Stage(new TransitionEffect(node => DrawAttention(node.Graph, doneFact)));

        /// <summary>Fades out and removes the mechanic.</summary>
        public GraphBuilder FadeOutMechanic() => g.Stage(FadeOutEffect()).CleanUpEnviroMechanic();

        /// <summary>
        /// Continues after a win with the monster's death. After a defeat, returns to the map, where the step can be played again.
        /// </summary>
        /// <param name="wonFact">Saved first, so that a player who leaves before the end of the step does not fight again.</param>
        /// <param name="guardians">All monsters, if the fight is part of a nest.</param>
        public GraphBuilder WinOrLeave(FightStep fight, int? wonFact, IEnumerable<Out<MonsterInstance>>? guardians = null)
        {
            g.LeaveIfLost(fight, guardians);
            fight.Won();
            if (wonFact is { } fact)
                g.SetFactImmediately(fact, 1);
            return g.Victory(fight).CleanUpEnviroMechanic();
        }

        /// <summary>After a defeat, returns to the map, where the step can be played again.</summary>
        /// <param name="guardians">All monsters, if the fight is part of a nest.</param>
        public void LeaveIfLost(FightStep fight, IEnumerable<Out<MonsterInstance>>? guardians = null) =>
            fight.Lost(() => g.Defeat().ExplainDefeat(fight, guardians).BackToMap().End("Lose"));

        /// <summary>Ends the step with this exit, and leaves the enviro.</summary>
        public void Finish(string exit) => g.EndQuestStep(exit).ToMap().End(exit);

        /// <summary>
        /// For the end of a quest: continues with another one if the player has accepted it. If that is finished, Orvik has work for them.
        /// </summary>
        /// <param name="accepted">The fact that is set when the player accepts the other quest.</param>
        /// <param name="outcome">The fact that is set when it ends.</param>
        public GraphBuilder ContinueWith(int questId, int accepted, int outcome) => g.If(
            Fact(outcome) >= 1,
            () => g.SetFact(ORVIK_IN_SHOP_LINES_ID, ShopKeeperTalks.AfterQuests),
            () => g.If(Fact(accepted) >= 1, () => g.SetTrackedQuest(questId)));

        public GraphBuilder ToMap() => g.Leave().Stage(FadeInEffect());

        /// <summary>
        /// Returns to the map for a queued step that starts with a window. The screen stays black until that is open, so that the map does not
        /// appear for a moment.
        /// </summary>
        public GraphBuilder ToNextWindow() => g.Leave().Stage(new TransitionEffect(
            node => ShowNextWindow(node.Graph.Resolve<FadeController>(), node.Graph.Resolve<GuiModule>()),
            new(Clears: StageState.OnBlack)));

        /// <summary>Shows a notification that opens the quest's page.</summary>
        public GraphBuilder Notify(StoryText text, QuestPage page) => g.ShowCustomNotification(text.Term, NotificationType.Diary, page.Slug);
    }

    /// <summary>Does not wait, because the next step starts only after this one has ended.</summary>
    private static IEnumerator ShowNextWindow(FadeController fade, GuiModule gui)
    {
        fade.FadeBackWhen(() => gui.OpenedPopUpCount() > 0, WindowSeconds);
        yield break;
    }

    private static IEnumerator UntilBareMap(GuiModule gui, StoryStart start)
    {
        yield return Wait.Until(() => !Host.Current.RenderScene.IsCovered);
        // After the reminder at the start, a slow machine would show the empty map for many seconds more.
        for (var frame = 0; frame < start.MapFrames && gui.OpenedPopUpCount() == 0; frame++)
            yield return null;
        yield return Wait.Until(() => gui.OpenedPopUpCount() == 0);
    }

    private static IEnumerator DrawAttention(BaseGraph graph, int doneFact)
    {
        var facts = graph.Resolve<IFactDatabaseModule>();
        if (facts.GetFact(doneFact) > 0)
            yield break;

        var gui = graph.Resolve<GuiModule>();
        var location = graph.Resolve<LocationModule>();
        var place = location.PlayerLocation;
        for (var seconds = 0f; seconds < CalmSeconds; seconds += Host.Current.Clock.UnscaledFrameTime)
        {
            yield return null;
            // Between two windows, or a window and a panel, the map is bare for only some frames.
            if (gui.GetCurrentPanel() != GUIPanelIdentifier.Map || gui.IsWindowManagerBusy() || place != location.PlayerLocation)
                seconds = 0;
            place = location.PlayerLocation;
        }

        graph.Resolve<MapHeading>().FaceQuestPoint(within: 150);
        yield return Wait.Seconds(TurnSeconds);
        facts.ApplyFact(doneFact, 1);
    }
}
