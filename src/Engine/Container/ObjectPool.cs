namespace MorvaneWorld.Engine;

/// <summary>A component that is reused instead of being created again.</summary>
public interface IPooled<in TValues>
{
    /// <summary>Called after it was taken from the pool. Its object is already active.</summary>
    void OnSpawned(TValues values, IPool pool);

    /// <summary>Called before it returns to the pool. Unsubscribe here, or handlers would still run while it is pooled.</summary>
    void OnDespawned();
}

public interface IPool
{
    void Despawn(Component component);
}

/// <param name="Template">Its root object has a component of the pooled type.</param>
/// <param name="StartSize">Number of copies created in advance. The pool grows on demand.</param>
/// <param name="Name">Name of each copy; by default that of the template.</param>
/// <param name="Root">Parent of the pooled copies.</param>
public sealed record PoolPlan(Template Template, int StartSize = 0, string? Name = null, Transform? Root = null);

/// <summary>
/// Pools copies of a template. Unused copies wait inactive below the pool's root.
/// <c>container.Bind&lt;ObjectPool&lt;Row, RowData&gt;&gt;().With(new PoolPlan(RowTemplate, 10))</c>
/// </summary>
public sealed class ObjectPool<T, TValues> : IPool
    where T : Component, IPooled<TValues>
{
    private readonly Container scope;
    private readonly PoolPlan plan;
    private readonly Stack<T> waiting = new();
    private readonly HashSet<T> spawned = [];

    public ObjectPool(Container scope, PoolPlan plan)
    {
        this.scope = scope;
        this.plan = plan;
        for (var i = 0; i < plan.StartSize; i++)
            Store(Create());
    }

    public int SpawnedCount => spawned.Count;

    /// <param name="parent">The parent of the spawned object; by default the pool's root.</param>
    public T Spawn(TValues values, Transform? parent = null)
    {
        T? found = null;
        // Pooled copies may have been destroyed with their scene.
        while (found is null or { IsDestroyed: true })
            found = waiting.Count > 0 ? waiting.Pop() : Create();
        spawned.Add(found);
        if (parent is not null)
        {
            found.Transform.SetParent(parent, keepWorldPose: false);
            found.Transform.SetAsLast();
        }

        found.Object.ActiveSelf = true;
        found.OnSpawned(values, this);
        return found;
    }

    /// <summary>Returns a component to the pool. Does nothing if it was returned already.</summary>
    public void Despawn(T component)
    {
        if (!spawned.Remove(component) || component.IsDestroyed)
            return;
        component.OnDespawned();
        Store(component);
    }

    public void DespawnAll()
    {
        foreach (var component in spawned.ToArray())
            Despawn(component);
    }

    void IPool.Despawn(Component component) => Despawn((T)component);

    private void Store(T component)
    {
        component.Object.ActiveSelf = false;
        component.Transform.SetParent(plan.Root is { Object.IsDestroyed: false } root ? root : null, keepWorldPose: false);
        waiting.Push(component);
    }

    private T Create()
    {
        var copy = plan.Template.Copy(plan.Root is { Object.IsDestroyed: false } root ? root : null, scope);
        if (plan.Name is { } name)
            copy.Name = name;
        return copy.Require<T>();
    }
}
