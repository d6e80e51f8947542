namespace MorvaneWorld.Engine;

/// <summary>A scene load in progress. A routine can wait for it.</summary>
public sealed class SceneLoad(string address, bool isAdditive) : IAwaitable
{
    public string Address { get; } = address;

    public bool IsAdditive { get; } = isAdditive;

    public Scene? Scene { get; private set; }

    public float Progress => IsDone ? 1f : 0f;

    public bool IsDone => Scene is not null;

    public event Action<Scene>? Completed;

    internal void Complete(Scene scene)
    {
        Scene = scene;
        Completed?.Invoke(scene);
    }
}
