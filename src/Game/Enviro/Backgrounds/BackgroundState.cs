namespace MorvaneWorld.Enviro;

/// <summary>One loaded background.</summary>
public sealed class BackgroundState(SceneObject root)
{
    public IReadOnlyList<SceneObject> RootObjects { get; } = [root];
}
