namespace MorvaneWorld.Graphs;

/// <summary>A graph of any kind as the asset table holds it: a method that wires nodes. Each copy is a second run of that method.</summary>
public sealed class GraphAsset<TGraph>(string name, Action<GraphBuilder> wire) : IGraphAsset
    where TGraph : TraversableGraph, new()
{
    public string Name => name;

    public TGraph Copy() => Copy(recordsSources: false);

    TraversableGraph IGraphAsset.Copy() => Copy();

    TraversableGraph ICheckedGraph.CopyForChecking() => Copy(recordsSources: true);

    private TGraph Copy(bool recordsSources)
    {
        var graph = new TGraph { Name = name };
        wire(new GraphBuilder(graph, recordsSources));
        return graph;
    }
}

/// <summary>A <see cref="GraphAsset{TGraph}"/> for those who do not know its kind.</summary>
public interface IGraphAsset : ICheckedGraph
{
    TraversableGraph Copy();
}

/// <summary>What the checker looks for in the asset table.</summary>
public interface ICheckedGraph
{
    /// <summary>A copy that is never run: it has sample inputs, and its nodes know their source lines.</summary>
    TraversableGraph CopyForChecking();
}
