namespace MorvaneWorld.Engine;

/// <summary>
/// One service of a container, registered under one or more types:
/// <c>container.Bind&lt;BatterySaver&gt;().AndInterfaces().As&lt;IModule&gt;("InitializeOnStart").With(threshold, rate)</c>. It
/// is a singleton, created when it is first resolved.
/// </summary>
public sealed class Binding
{
    private readonly Container container;
    private readonly Lock gate = new();
    private Func<Container, object>? make;
    private object[] arguments = [];
    private object? single;
    private bool isBeingMade;

    internal Binding(Container container, Type concrete)
    {
        this.container = container;
        Concrete = concrete;
    }

    internal Type Concrete { get; }

    internal bool IsMadeAtOnce { get; private set; }

    /// <summary>Also registers it as <typeparamref name="T"/>, with an optional id.</summary>
    public Binding As<T>(object? id = null) => As(typeof(T), id);

    public Binding As(Type contract, object? id = null)
    {
        if (!contract.IsAssignableFrom(Concrete))
            throw new ArgumentException($"{Concrete.Name} does not implement {contract.Name}.");
        container.Register(contract, id, this);
        return this;
    }

    /// <summary>Also registers it under every interface of its class, including <see cref="ITickable"/> and the like.</summary>
    public Binding AndInterfaces()
    {
        foreach (var contract in Concrete.GetInterfaces())
            As(contract);
        return this;
    }

    /// <summary>Explicit values for parameters of its constructor or <c>Construct</c> and for marked fields, matched by type.</summary>
    public Binding With(params object[] values)
    {
        arguments = values;
        return this;
    }

    /// <summary>Creates the instance with this function instead of the constructor, then injects it.</summary>
    public Binding From(Func<Container, object> factory)
    {
        make = factory;
        return this;
    }

    /// <summary>Creates a component on a new object.</summary>
    public Binding OnNewObject(string name, SceneObject? parent = null) => From(scope =>
        scope.AddComponent(new SceneObject(name, parent), Concrete, arguments));

    /// <summary>Creates a copy of a template and uses its component of this type.</summary>
    public Binding FromCopyOf(Template template, Transform? parent = null) => From(scope =>
        template.Copy(parent, scope).SelfAndDescendants(includeInactive: true)
            .SelectMany(sceneObject => sceneObject.Components)
            .FirstOrDefault(Concrete.IsInstanceOfType)
        ?? throw new InvalidOperationException($"The template has no {Concrete.Name}."));

    /// <summary>Creates the instance when the scope is completed, not when it is first resolved.</summary>
    public Binding AtOnce()
    {
        IsMadeAtOnce = true;
        return this;
    }

    internal Binding WithInstance(object instance)
    {
        single = instance;
        return this;
    }

    internal object Get()
    {
        if (single is { } known)
            return known;
        lock (gate)
        {
            if (single is not null)
                return single;
            if (isBeingMade)
                throw new InvalidOperationException($"{Concrete.Name} needs itself, through its dependencies. Inject one of them as Lazy.");
            isBeingMade = true;
            try
            {
                return Make();
            }
            finally
            {
                isBeingMade = false;
            }
        }
    }

    private object Make()
    {
        if (make is not null)
        {
            var made = make(container);
            single = made;
            container.Adopt(made);
            // Components are injected when they are added to their object or copied with a template.
            if (made is not Component)
                container.Inject(made, arguments);
            return made;
        }

        var plan = InjectionPlan.Of(Concrete);
        var rest = new Arguments(arguments);
        var instance = plan.Construct(container, rest);
        // Stored before its Construct runs, because dependencies may refer back to it.
        single = instance;
        container.Adopt(instance);
        plan.Inject(container, instance, rest);
        return instance;
    }
}
