namespace MorvaneWorld.Engine;

/// <summary>
/// One thing that a container can give, under one or more types. Reads like a sentence:
/// <c>container.Bind&lt;BatterySaver&gt;().AndInterfaces().As&lt;IModule&gt;("InitializeOnStart").With(threshold, rate)</c>.
/// A binding is one lazily made single unless it says otherwise.
/// </summary>
public sealed class Binding
{
    private readonly Container container;
    private readonly Lock gate = new();
    private Func<Container, object>? make;
    private object[] arguments = [];
    private object? single;

    internal Binding(Container container, Type concrete)
    {
        this.container = container;
        Concrete = concrete;
    }

    internal Type Concrete { get; }

    internal bool IsMadeAtOnce { get; private set; }

    /// <summary>Also found as <typeparamref name="T"/>, under an id if one is given.</summary>
    public Binding As<T>(object? id = null) => As(typeof(T), id);

    public Binding As(Type contract, object? id = null)
    {
        if (!contract.IsAssignableFrom(Concrete))
            throw new ArgumentException($"{Concrete.Name} is no {contract.Name}.");
        container.Register(contract, id, this);
        return this;
    }

    /// <summary>Also found under every interface of its class, ticks and the like included.</summary>
    public Binding AndInterfaces()
    {
        foreach (var contract in Concrete.GetInterfaces())
            As(contract);
        return this;
    }

    /// <summary>Values for its constructor or <c>Construct</c> that no binding gives; matched by type.</summary>
    public Binding With(params object[] values)
    {
        arguments = values;
        return this;
    }

    /// <summary>Made by this function instead of the constructor, and then injected.</summary>
    public Binding From(Func<Container, object> factory)
    {
        make = factory;
        return this;
    }

    /// <summary>A component on a new object of its own.</summary>
    public Binding OnNewObject(string name, SceneObject? parent = null) => From(scope =>
        scope.AddComponent(new SceneObject(name, parent), Concrete, arguments));

    /// <summary>The component of this kind on a new copy of a template.</summary>
    public Binding FromCopyOf(Template template, Transform? parent = null) => From(scope =>
        template.Copy(parent, scope).SelfAndDescendants(includeInactive: true)
            .SelectMany(sceneObject => sceneObject.Components)
            .FirstOrDefault(Concrete.IsInstanceOfType)
        ?? throw new InvalidOperationException($"The template has no {Concrete.Name}."));

    /// <summary>Made as soon as the scope is complete, not only when somebody asks.</summary>
    public Binding AtOnce()
    {
        IsMadeAtOnce = true;
        return this;
    }

    internal Binding Holding(object instance)
    {
        single = instance;
        return this;
    }

    internal object Get()
    {
        if (single is { } known)
            return known;
        lock (gate)
            return single ?? Make();
    }

    private object Make()
    {
        if (make is not null)
        {
            var made = make(container);
            single = made;
            container.Adopt(made);
            // A component brought its own needs along when it was added or copied.
            if (made is not Component)
                container.Inject(made, arguments);
            return made;
        }

        var plan = InjectionPlan.Of(Concrete);
        var rest = new Arguments(arguments);
        var instance = plan.Construct(container, rest);
        // Stored before its Construct runs: whoever it asks for may ask for it in turn.
        single = instance;
        container.Adopt(instance);
        plan.Inject(container, instance, rest);
        return instance;
    }
}
