using MorvaneWorld.Graphs;
using static MorvaneWorld.Graphs.TransitionEffects;

namespace MorvaneWorld.Content.Graphs;

/// <summary>The end of fights on the screen, common to standard graphs and quests.</summary>
public static class FightStaging
{
    extension(GraphBuilder g)
    {
        /// <summary>Plays the monster's death, unless the last hit has already started it, and fades out.</summary>
        public GraphBuilder Victory(FightStep fight) => g.Stage(Together(Play(fight.Enemy, "death"), Pause(2.2f)), FadeOut());

        /// <summary>Plays the player's knockout, and fades out.</summary>
        public GraphBuilder Defeat() => g.Stage(Knockout(), CloseEyes(), Pause(1.3f), FadeOut());

        /// <summary>Returns to the map after a mechanic has ended. The screen must be black.</summary>
        public GraphBuilder BackToMap() => g.ClearMechanic().Leave().Stage(FadeIn());
    }
}
