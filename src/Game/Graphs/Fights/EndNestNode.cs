using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Reports the end of the nest to the server, and waits for the response.</summary>
/// <param name="guardians">The defeated monsters in the order of the fights; null for a lost nest.</param>
public sealed class EndNestNode(FightNode lastFight, IReadOnlyList<MonsterInstance>? guardians) : StepNode
{
    public override void EnterNode()
    {
        var nest = this.Behaviour.Context.NestInstance ?? throw new InvalidOperationException("This graph was not started for a nest.");
        var report = new NestReport(nest, lastFight.Player.FightEquipment, lastFight.CombatDetailsStack);
        Graph.Resolve<FightReports>().EndNest(report, guardians, Waits, MoveOn);
    }
}
