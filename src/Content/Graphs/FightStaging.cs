using MorvaneWorld.Graphs;
using static MorvaneWorld.Graphs.TransitionEffects;

namespace MorvaneWorld.Content.Graphs;

/// <summary>The end of fights on the screen, common to standard graphs and quests.</summary>
public static class FightStaging
{
    extension(GraphBuilder g)
    {
        /// <summary>Plays the monster's death, unless the last hit has already started it, and fades out.</summary>
        public GraphBuilder Victory(FightStep fight) => g.Stage(
            ConcurrentEffectsRunner(SetEnemyAnimatorTrigger(fight.Enemy, "death"), DelayEffect(2.2f)), FadeOutEffect());

        /// <summary>Plays the player's knockout, and fades out.</summary>
        public GraphBuilder Defeat() => g.Stage(CameraKnockoutEffect(), EyesClosedEffect(), DelayEffect(1.3f), FadeOutEffect());

        /// <summary>Returns to the map after a mechanic has ended. The screen must be black.</summary>
        public GraphBuilder BackToMap() => g.CleanUpEnviroMechanic().Leave().Stage(FadeInEffect());
    }
}
