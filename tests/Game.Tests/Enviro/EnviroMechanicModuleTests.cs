/*
 * Checks the order of signals when a mechanic ends during its own start. The test queues an empty
 * mechanic, starts it and cleans it up, while two subscribers write to one list.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Tests.Game.Enviro;

public sealed class EnviroMechanicModuleTests
{
    /// <summary>A presentation without a model does this.</summary>
    [Fact]
    public void End_is_announced_last_if_a_mechanic_ends_while_it_starts()
    {
        using var game = new TestGame();
        using var scope = new Container();
        var signals = new List<string>();
        scope.Signals.Subscribe<EnviroMechanicStarted>(() => signals.Add("started"));
        scope.Signals.Subscribe<EnviroMechanicEnded>(() => signals.Add("ended"));
        var slot = new EnviroMechanicModule(scope.Signals);

        slot.QueueMechanicForStart(new EmptyMechanic());
        // The mechanic calls End before this call returns, so the module has to hold back the end
        // until the start has been announced.
        slot.StartQueuedMechanic();
        // Cleaning up after the end must not announce it again; the list would then have a third
        // entry.
        slot.CleanUpMechanic();

        Assert.Equal(["started", "ended"], signals);
    }

    private sealed class EmptyMechanic : EnviroMechanic
    {
        public override EnviroMechanicType Type => EnviroMechanicType.Presentation;

        public override bool ShouldPlayMusic => false;

        public override bool IsEpic => false;

        public override void Load()
        {
        }

        public override void Prepare(Vector3 startPosition)
        {
        }

        /// <summary>
        /// Ending here, inside the start, creates the situation under test; the other methods have
        /// nothing to do.
        /// </summary>
        public override void Start() => End();

        public override void Cleanup()
        {
        }

        public override void Interrupt()
        {
        }
    }
}
