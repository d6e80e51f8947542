namespace MorvaneWorld.Graphs;

/// <summary>A graph in the asset table, defined by a method that connects nodes. The method runs once for each copy.</summary>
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

/// <summary>A <see cref="GraphAsset{TGraph}"/> of unknown graph type.</summary>
public interface IGraphAsset : ICheckedGraph
{
    TraversableGraph Copy();
}

/// <summary>A graph that the checker validates. Found in the asset table.</summary>
public interface ICheckedGraph
{
    /// <summary>Creates a copy for validation only, with sample inputs and with the source lines of its nodes.</summary>
    TraversableGraph CopyForChecking();
}
