namespace MorvaneWorld.Ui;

/// <summary>A reusable view. It marks itself as used when its owner starts using it.</summary>
public interface IMonoPoolable
{
    bool IsReusable();

    /// <summary>Called once after <see cref="Set"/>.</summary>
    void OnCreated();

    void Hide();

    void Show();

    /// <summary>Passes the shared data of the pool to the view.</summary>
    void Set(object? data);

    void ReturnToPool();
}

/// <summary>A pool of views. Returns the first unused one, or creates another one.</summary>
public sealed class Pool<T>
    where T : Component, IMonoPoolable
{
    private readonly List<T> objects = [];
    private readonly Template template;
    private readonly Transform? parent;
    private readonly Container? container;
    private readonly object? data;

    /// <param name="container">Injects the views.</param>
    public Pool(int size, Template template, Transform? parent, object? data = null, Container? container = null)
    {
        this.template = template;
        this.parent = parent;
        this.data = data;
        this.container = container;
        for (var i = 0; i < size; i++)
            Create();
    }

    public IReadOnlyList<T> GetContent() => objects;

    public T Get()
    {
        foreach (var known in objects)
        {
            if (!known.IsDestroyed && known.IsReusable())
                return known;
        }

        return Create();
    }

    public void Hide()
    {
        foreach (var known in objects)
            known.Hide();
    }

    public void ReturnEverything()
    {
        foreach (var known in objects)
            known.ReturnToPool();
    }

    /// <summary>Destroys all views. The pool must not be used afterwards.</summary>
    public void Cleanup()
    {
        foreach (var known in objects)
            known.Object.Destroy();
        objects.Clear();
    }

    private T Create()
    {
        var made = template.Copy(parent, container).Require<T>();
        made.Transform.LocalScale = System.Numerics.Vector3.One;
        made.Set(data);
        made.OnCreated();
        objects.Add(made);
        return made;
    }
}
