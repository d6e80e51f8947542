namespace MorvaneWorld.Graphs;

/// <summary>A behaviour graph as it is authored: a method that wires nodes from its inputs. Each copy is a second run of it.</summary>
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
