namespace MorvaneWorld.Engine;

/// <summary>
/// Loads and unloads scenes. A scene is a method that builds its objects, registered under an index and an address. Loads run at the end
/// of a frame.
/// </summary>
public sealed class SceneManager
{
    private readonly Dictionary<string, (int Index, Action Build)> known = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<Scene> loaded = [];
    private readonly List<SceneLoad> waiting = [];

    public SceneManager() => Kept = Active = new Scene();

    /// <summary>Holds the objects that survive scene changes.</summary>
    public Scene Kept { get; }

    /// <summary>The scene that new objects without a parent are added to.</summary>
    public Scene Active { get; private set; }

    public event Action<Scene>? SceneLoaded;

    public void Register(int buildIndex, string address, Action build) => known[address] = (buildIndex, build);

    /// <summary>Loads a scene, replacing all others unless <paramref name="additive"/> is set.</summary>
    public SceneLoad Load(int buildIndex, bool additive = false)
    {
        var address = known.FirstOrDefault(pair => pair.Value.Index == buildIndex).Key
            ?? throw new ArgumentException($"There is no scene {buildIndex}.");
        return Load(address, additive);
    }

    public SceneLoad Load(string address, bool additive = false)
    {
        if (!known.ContainsKey(address))
            throw new ArgumentException($"There is no scene \"{address}\".");
        var load = new SceneLoad(address, additive);
        waiting.Add(load);
        return load;
    }

    public void SetActive(Scene scene) => Active = scene;

    public void Unload(Scene scene, Action? whenGone = null)
    {
        scene.Unload();
        loaded.Remove(scene);
        if (Active == scene)
            Active = loaded.Count > 0 ? loaded[0] : Kept;
        whenGone?.Invoke();
    }

    /// <summary>All loaded scenes and the kept objects.</summary>
    public IEnumerable<SceneObject> AllObjects(bool includeInactive = false) =>
        loaded.Append(Kept).SelectMany(scene => scene.Roots).ToList()
            .SelectMany(root => root.SelfAndDescendants(includeInactive));

    public T? Find<T>(bool includeInactive = false)
        where T : class =>
        loaded.Append(Kept).Select(scene => scene.Find<T>(includeInactive)).FirstOrDefault(found => found is not null);

    public SceneObject? FindByTag(string tag, bool includeInactive = false) =>
        AllObjects(includeInactive).FirstOrDefault(sceneObject => sceneObject.Tag == tag);

    internal void Finish()
    {
        if (waiting.Count == 0)
            return;
        var loads = waiting.ToArray();
        waiting.Clear();
        foreach (var load in loads)
            Guard.Run(() => Execute(load), $"loading \"{load.Address}\"");
    }

    internal void UnloadAll()
    {
        waiting.Clear();
        foreach (var scene in loaded.ToArray())
            Unload(scene);
        Kept.Unload();
        Active = Kept;
    }

    private void Execute(SceneLoad load)
    {
        if (!load.IsAdditive)
        {
            foreach (var old in loaded.ToArray())
                Unload(old);
        }

        var scene = new Scene();
        loaded.Add(scene);
        var before = Active;
        Active = scene;
        try
        {
            known[load.Address].Build();
        }
        finally
        {
            Active = load.IsAdditive ? before : scene;
            load.Complete(scene);
        }

        SceneLoaded?.Invoke(scene);
    }
}
