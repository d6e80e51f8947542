namespace MorvaneWorld.Platform;

/// <summary>Preloads graphs that must start without delay.</summary>
public sealed class GraphsPreloader(params IReadOnlyList<string> graphs) : Component
{
    [Inject] private AssetStore assets = null!;

    protected override void OnStarted()
    {
        foreach (var graph in graphs)
            assets.Load<object>(graph);
    }
}
