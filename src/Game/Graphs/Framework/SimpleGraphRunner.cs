namespace MorvaneWorld.Graphs;

/// <summary>A graph by which a map object decides what to show.</summary>
public sealed class EventGraph : TraversableGraph;

/// <summary>Loads a <see cref="GraphAsset{T}"/> by address and runs a copy of it, in parallel to other graphs.</summary>
public sealed class SimpleGraphRunner<T>(UnifiedLinkFactory links, Container container, string address)
    where T : TraversableGraph, new()
{
    private UnifiedAddressableLink<GraphAsset<T>>? graphLink;
    private T? graph;
    private Action? onGraphEnd;
    private Action? onGraphLoaded;

    public SimpleGraphRunner<T> SetOnEndGraphEvent(Action action)
    {
        onGraphEnd = action;
        return this;
    }

    public SimpleGraphRunner<T> SetOnLoadedGraphEvent(Action action)
    {
        onGraphLoaded = action;
        return this;
    }

    public void LoadAndStart()
    {
        graphLink ??= links.Create<GraphAsset<T>>(this, address);
        graphLink.LoadAsset(asset =>
        {
            onGraphLoaded?.Invoke();
            graph?.CleanUpGraph();
            graph = asset.Copy();
            graph.AddOneTimerOnGraphEndAction((_, _) => onGraphEnd?.Invoke());
            graph.BuildGraph(container);
            graph.StartGraph();
        });
    }

    /// <summary>Can be called before the asset has loaded; the graph does not start then.</summary>
    public void Cleanup()
    {
        graph?.CleanUpGraph();
        graphLink?.ReleaseAsset();
        graph = null;
        graphLink = null;
        onGraphEnd = null;
        onGraphLoaded = null;
    }
}
