using System.Collections;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Poi;
using MorvaneWorld.Ui;
using static MorvaneWorld.Graphs.TransitionEffects;

namespace MorvaneWorld.Content.Story;

/// <summary>Steps that every quest repeats. Inside the enviro each begins and ends on black with the slot free, so they follow in any order.</summary>
public static class StoryVerbs
{
    /// <summary>Frames, not seconds: "--at playing" takes its picture of the map after 60, however slow they are.</summary>
    private const int MapFrames = 80;

    extension(GraphBuilder g)
    {
        public GraphBuilder Scene(TalkScript talk) => g.Talk(talk).Cut();

        /// <summary>From the map into an investigation, and through it. In AR the subject's footprints lead there.</summary>
        /// <param name="isBare">Without the place's plants, where they would hide a clue.</param>
        public GraphBuilder Search(SceneScript scene, Out<IPresentationData> subject, bool isBare = false) =>
            g.Enter(scene, subject).SetupFootprint(subject).SetBackgroundDetailsActive(!isBare).Investigate(scene).Cut();

        /// <summary>For a step that starts by itself: the player gets a look at the map, and closes their windows first.</summary>
        public GraphBuilder AwaitBareMap() => g.Stage(new TransitionEffect(node => UntilBareMap(node.Graph.Resolve<GuiModule>())));

        /// <summary>Fades out after a mechanic and removes it.</summary>
        public GraphBuilder Cut() => g.Stage(FadeOut()).ClearMechanic();

        /// <summary>Goes on after a win, with the monster dead. A defeat leads to the map, where the step can be played again.</summary>
        public GraphBuilder WinOrLeave(FightStep fight)
        {
            fight.Lost(() => g.Defeat().BackToMap().End("Lose"));
            return fight.Won().Victory(fight).ClearMechanic();
        }

        /// <summary>Leaves the step by this exit, and the enviro with it.</summary>
        public void Finish(string exit) => g.EndQuestStep(exit).ToMap().End(exit);

        public GraphBuilder ToMap() => g.Leave().Stage(FadeIn());

        /// <summary>A banner that opens the quest's page.</summary>
        public GraphBuilder Notify(StoryText text, QuestPage page) => g.ShowCustomNotification(text.Term, NotificationType.Diary, page.Slug);
    }

    private static IEnumerator UntilBareMap(GuiModule gui)
    {
        yield return Wait.Until(() => !Host.Current.Picture.IsCovered);
        for (var frame = 0; frame < MapFrames; frame++)
            yield return null;
        yield return Wait.Until(() => gui.OpenedPopUpCount() == 0);
    }
}
