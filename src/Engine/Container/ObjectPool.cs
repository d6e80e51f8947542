namespace MorvaneWorld.Engine;

/// <summary>A component that is reused instead of being created again.</summary>
public interface IPooled<in TValues>
{
    /// <summary>Taken from the pool; its object is active already.</summary>
    void OnSpawned(TValues values, IPool pool);

    /// <summary>Returns to the pool. Listeners must unsubscribe now, or they are called in its next use.</summary>
    void OnDespawned();
}

public interface IPool
{
    void Despawn(Component component);
}

/// <param name="Template">Has a component of the pool's kind on its topmost object.</param>
/// <param name="StartSize">How many are made at once; more come when they are needed.</param>
/// <param name="Name">Of each object; that of the template if none is given.</param>
/// <param name="Root">Where they wait.</param>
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
            Keep(Make());
    }

    public int SpawnedCount => spawned.Count;

    /// <param name="parent">Where it is to stand; otherwise it stays below the pool's root.</param>
    public T Spawn(TValues values, Transform? parent = null)
    {
        T? found = null;
        // The root, and with it those that waited there, may have gone with a scene.
        while (found is null or { IsDestroyed: true })
            found = waiting.Count > 0 ? waiting.Pop() : Make();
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

    /// <summary>Takes one back; a second time does nothing.</summary>
    public void Despawn(T component)
    {
        if (!spawned.Remove(component) || component.IsDestroyed)
            return;
        component.OnDespawned();
        Keep(component);
    }

    public void DespawnAll()
    {
        foreach (var component in spawned.ToArray())
            Despawn(component);
    }

    void IPool.Despawn(Component component) => Despawn((T)component);

    private void Keep(T component)
    {
        component.Object.ActiveSelf = false;
        component.Transform.SetParent(plan.Root is { Object.IsDestroyed: false } root ? root : null, keepWorldPose: false);
        waiting.Push(component);
    }

    private T Make()
    {
        var copy = plan.Template.Copy(plan.Root is { Object.IsDestroyed: false } root ? root : null, scope);
        if (plan.Name is { } name)
            copy.Name = name;
        return copy.Require<T>();
    }
}
