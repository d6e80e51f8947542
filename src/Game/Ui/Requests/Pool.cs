namespace MorvaneWorld.Ui;

/// <summary>A view that is used again and again. It marks itself as taken when its owner begins to use it.</summary>
public interface IMonoPoolable
{
    bool IsReusable();

    /// <summary>Once, after <see cref="Set"/>.</summary>
    void OnCreated();

    void Hide();

    void Show();

    /// <summary>What the pool's owner has to tell all of them.</summary>
    void Set(object? data);

    void ReturnToPool();
}

/// <summary>Hands out the first view that is free, and makes another one when none is.</summary>
public sealed class Pool<T>
    where T : Component, IMonoPoolable
{
    private readonly List<T> objects = [];
    private readonly Template template;
    private readonly Transform? parent;
    private readonly Container? container;
    private readonly object? data;

    /// <param name="container">Gives the views what they ask for.</param>
    public Pool(int size, Template template, Transform? parent, object? data = null, Container? container = null)
    {
        (this.template, this.parent, this.data, this.container) = (template, parent, data, container);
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

    /// <summary>Destroys them all; the pool is of no use afterwards.</summary>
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
