using MorvaneWorld.Graphs;
using static MorvaneWorld.Graphs.TransitionEffects;

namespace MorvaneWorld.Content.Graphs;

/// <summary>How fights end on screen, the same for the standard graphs and for quests.</summary>
public static class FightStaging
{
    extension(GraphBuilder g)
    {
        /// <summary>The monster dies, unless the last blow has felled it already, and the screen fades out.</summary>
        public GraphBuilder Victory(FightStep fight) => g.Stage(Together(Play(fight.Enemy, "death"), Pause(2.2f)), FadeOut());

        /// <summary>The player falls, and the screen fades out.</summary>
        public GraphBuilder Defeat() => g.Stage(Knockout(), CloseEyes(), Pause(1.3f), FadeOut());

        /// <summary>From black, with a mechanic that has ended, to the map.</summary>
        public GraphBuilder BackToMap() => g.ClearMechanic().Leave().Stage(FadeIn());
    }
}
