using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Closes the nest with the server, and holds the token until the response.</summary>
/// <param name="guardians">The monsters that were slain, in the order of the fights; null for a lost nest.</param>
public sealed class EndNestNode(FightNode lastFight, IReadOnlyList<MonsterInstance>? guardians) : StepNode
{
    public override void EnterNode()
    {
        var nest = this.Behaviour.Context.NestInstance ?? throw new InvalidOperationException("This graph was not started for a nest.");
        var report = new NestReport(nest, lastFight.Player.FightEquipment, lastFight.CombatDetailsStack);
        Graph.Resolve<FightReports>().EndNest(report, guardians, Waits, MoveOn);
    }
}
