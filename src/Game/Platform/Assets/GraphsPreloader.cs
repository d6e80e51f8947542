namespace MorvaneWorld.Platform;

/// <summary>Preloads graphs that must start without delay.</summary>
public sealed class GraphsPreloader(params IReadOnlyList<string> graphs) : Component
{
    private AssetStore assets = null!;

    private void Construct(AssetStore store) => assets = store;

    protected override void OnStarted()
    {
        foreach (var graph in graphs)
            assets.Load<object>(graph);
    }
}
