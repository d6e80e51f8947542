/*
 * Applies the fact locally first, then sends it to the server and moves on when the response
 * arrives, putting the previous value back if the server refuses.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>Saves a fact immediately, regardless of how the graph ends, and waits until the server has stored it.</summary>
[TestExclusive]
public sealed class ImmediatelySetFactNode(int factId, IIntValueProvider value) : StepNode
{
    public override void EnterNode()
    {
        var facts = Graph.Resolve<IFactDatabaseModule>();
        // Must be read before ApplyFact, because a refusal restores it.
        var before = facts.GetFact(factId);
        var after = value.GetIntValue(Graph);
        ((IFactBasedGraph)Graph).FactSink.SetFact(factId, after);
        facts.ApplyFact(factId, after);
        Waits.Send<SetFactsResponse>(new SetFactsRequest(new Dictionary<int, int> { [factId] = after }), response =>
        {
            if (!response.Result)
            {
                Graph.Signals.SafeFire(new QualityEvent($"The server refused fact {factId} of graph {Graph.Name}.", ErrorSeverity.Warning));
                facts.ApplyFact(factId, before);
            }

            // Also reached after a refusal, so a refused fact does not hold up the graph.
            MoveOn();
        });
    }
}
