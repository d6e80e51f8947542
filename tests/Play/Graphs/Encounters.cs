using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>The steps of an encounter, as the player takes them.</summary>
public static class Encounters
{
    extension(WholeGame game)
    {
        /// <summary>Null while no fight runs.</summary>
        public FightNode? RunningFight => game.Get<BehaviourGraphModule>().CurrentGraph?.CurrentNodeOfType<FightNode>();

        public FightNode UntilFight()
        {
            game.Until(() => game.RunningFight is not null);
            return game.RunningFight!;
        }

        /// <summary>Waits until the encounter is over, and checks that nothing of it is left.</summary>
        public void UntilBackOnMap()
        {
            game.Until(() => !game.Get<IBehaviourGraphModule>().IsBusy);
            game.Frames(60);
            Assert.False(game.Get<IEnviroModule>().IsActive);
            Assert.False(game.Get<EnviroMechanicModule>().HasMechanic);
            Assert.False(game.Get<FadeController>().Canvas.Enabled);
            Assert.Equal(1, game.Host.Clock.TimeScale);
            game.Until(() => game.IsListening);
        }
    }
}
