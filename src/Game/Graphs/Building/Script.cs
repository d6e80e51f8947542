namespace MorvaneWorld.Graphs;

/// <summary>The source of a behaviour graph: a method that connects nodes, depending on inputs. It runs once for each copy.</summary>
public sealed class Script<TInputs>(string name, Action<GraphBuilder, TInputs> wire) : ICheckedGraph
{
    public string Name => name;

    public BehaviourGraph Copy(TInputs inputs, bool recordsSources = false)
    {
        var graph = new BehaviourGraph { Name = name };
        wire(new GraphBuilder(graph, recordsSources), inputs);
        return graph;
    }

    TraversableGraph ICheckedGraph.CopyForChecking() => Copy(SampleInputs.Of<TInputs>(), recordsSources: true);
}
