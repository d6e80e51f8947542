namespace MorvaneWorld.Platform;

/// <summary>Loads graphs that must begin without a wait, and never lets go of them.</summary>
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
