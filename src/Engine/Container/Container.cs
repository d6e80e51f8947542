using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine;

/// <summary>
/// A dependency injection scope. It resolves its own bindings and those of its parents. Disposing it disposes the instances it created
/// and removes their signal subscriptions. Bindings may be added and resolved in any order.
/// </summary>
public sealed class Container : IDisposable
{
    private readonly Dictionary<(Type Contract, object? Id), List<Binding>> bindings = [];
    private readonly List<Binding> order = [];
    private readonly List<object> adopted = [];
    private readonly List<IDisposable> owned = [];
    private bool isDisposed;

    public Container(Container? parent = null, string name = "")
    {
        Parent = parent;
        Name = name;
        Signals = new SignalBus(parent?.Signals);
        BindInstance(this);
        BindInstance(Signals);
    }

    public string Name { get; }

    public Container? Parent { get; }

    /// <summary>This scope's view of the game's signal bus. Subscriptions made through it end with the scope.</summary>
    public SignalBus Signals { get; }

    /// <summary>True once all installers have run and all eager services exist.</summary>
    public bool IsComplete { get; private set; }

    public Binding Bind<T>() => Bind(typeof(T));

    public Binding Bind(Type concrete)
    {
        var binding = new Binding(this, concrete);
        order.Add(binding);
        return binding.As(concrete);
    }

    /// <summary>Registers a class under an interface.</summary>
    public Binding Bind<TContract, TConcrete>()
        where TConcrete : TContract
    {
        var binding = new Binding(this, typeof(TConcrete));
        order.Add(binding);
        return binding.As<TContract>();
    }

    public Binding BindInstance<T>(T instance, object? id = null)
        where T : notnull
    {
        var binding = new Binding(this, instance.GetType()).WithInstance(instance);
        order.Add(binding);
        return binding.As(typeof(T), id);
    }

    public void Install(Installer installer) => installer.Install(this);

    /// <summary>
    /// Ends the installation: creates the eager services, initialises all services and starts their ticks, each in the order of binding.
    /// </summary>
    public Container Complete()
    {
        var ticks = Host.Current.Ticks;
        for (var i = 0; i < order.Count; i++)
        {
            if (order[i].IsMadeAtOnce)
                order[i].Get();
        }

        foreach (var initializable in ResolveOwn<IInitializable>())
            initializable.Initialize();
        foreach (var tickable in ResolveOwn<ITickable>())
        {
            ticks.Add(tickable);
            Own(new ActionDisposable(() => ticks.Remove(tickable)));
        }

        foreach (var tickable in ResolveOwn<IFixedTickable>())
        {
            ticks.Add(tickable);
            Own(new ActionDisposable(() => ticks.Remove(tickable)));
        }

        IsComplete = true;
        return this;
    }

    public T Resolve<T>(object? id = null) => (T)Resolve(typeof(T), id);

    public object Resolve(Type contract, object? id = null) =>
        TryResolve(contract, id) ?? throw new UnboundException(contract, id, consumer: null);

    /// <summary>Null if it is not bound.</summary>
    public T? TryResolve<T>(object? id = null)
        where T : class => (T?)TryResolve(typeof(T), id);

    public object? TryResolve(Type contract, object? id = null)
    {
        for (var scope = this; scope is not null; scope = scope.Parent)
        {
            if (scope.bindings.TryGetValue((contract, id), out var found))
                return found[^1].Get();
        }

        return null;
    }

    /// <summary>All services bound under this type and id, those of parent scopes first, each in the order of binding.</summary>
    public List<T> ResolveAll<T>(object? id = null)
    {
        var all = Parent?.ResolveAll<T>(id) ?? [];
        if (bindings.TryGetValue((typeof(T), id), out var found))
        {
            foreach (var binding in found)
                all.Add((T)binding.Get());
        }

        return all;
    }

    public bool IsBound<T>(object? id = null) =>
        bindings.ContainsKey((typeof(T), id)) || (Parent?.IsBound<T>(id) ?? false);

    /// <summary>Creates an unbound object. Parameters come from the given values first, then from this container.</summary>
    public T Create<T>(params object[] values)
        where T : class => (T)Create(typeof(T), values);

    public object Create(Type type, params object[] values)
    {
        var plan = InjectionPlan.Of(type);
        var rest = new Arguments(values);
        var instance = plan.Construct(this, rest);
        plan.Inject(this, instance, rest);
        return instance;
    }

    /// <summary>Fills the object's marked fields and calls its <c>Construct</c> methods with their dependencies.</summary>
    public void Inject(object instance, params object[] values) =>
        InjectionPlan.Of(instance.GetType()).Inject(this, instance, new Arguments(values));

    /// <summary>Injects every component of a tree, inactive ones too.</summary>
    public void InjectTree(SceneObject root)
    {
        foreach (var sceneObject in root.SelfAndDescendants(includeInactive: true))
        {
            for (var i = 0; i < sceneObject.Components.Count; i++)
                Inject(sceneObject.Components[i]);
        }
    }

    public T AddComponent<T>(SceneObject to, params object[] values)
        where T : Component => (T)AddComponent(to, typeof(T), values);

    public Component AddComponent(SceneObject to, Type type, params object[] values)
    {
        var plan = InjectionPlan.Of(type);
        var rest = new Arguments(values);
        var component = (Component)plan.Construct(this, rest);
        component.Attach(to);
        plan.Inject(this, component, rest);
        return to.Add(component);
    }

    /// <summary>Disposes it with this scope.</summary>
    public void Own(IDisposable thing) => owned.Add(thing);

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        for (var i = owned.Count - 1; i >= 0; i--)
            Guard.Run(owned[i].Dispose, $"the end of scope \"{Name}\"");
        for (var i = adopted.Count - 1; i >= 0; i--)
        {
            if (adopted[i] is IDisposable disposable)
                Guard.Run(disposable.Dispose, $"the end of {adopted[i].GetType().Name}");
        }

        Signals.End();
    }

    internal void Register(Type contract, object? id, Binding binding)
    {
        ref var list = ref CollectionsMarshal.GetValueRefOrAddDefault(
            bindings, (contract, id), out _);
        list ??= new List<Binding>(1);
        if (!list.Contains(binding))
            list.Add(binding);
    }

    /// <summary>Has the instance disposed together with this scope.</summary>
    internal void Adopt(object made)
    {
        if (made is IDisposable and not Container)
            adopted.Add(made);
    }

    private List<T> ResolveOwn<T>() =>
        bindings.TryGetValue((typeof(T), null), out var found) ? [.. found.Select(binding => (T)binding.Get())] : [];
}
