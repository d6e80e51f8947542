/*
 * Creates objects and fills in their dependencies from a plan that is built per class and reused.
 * Creation takes two steps: Construct runs the constructor, then Inject sets the marked fields and
 * calls the Construct methods. Callers pass the same Arguments to both steps, so a value consumed
 * by the constructor is not handed out again. Each parameter or field is a Need, which decides for
 * itself where its value comes from.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace MorvaneWorld.Engine;

/// <summary>
/// What a class needs: the parameters of its constructor, its fields marked with <see cref="InjectAttribute"/>, and the
/// parameters of its <c>Construct</c> methods, those of base classes first. Read by reflection once per class and cached.
/// </summary>
internal sealed class InjectionPlan
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, InjectionPlan> Known = new();

    private readonly Type type;
    /// <summary>
    /// Null for abstract classes and those with only private constructors. Their plan still serves
    /// to inject existing instances and as the base of derived plans.
    /// </summary>
    private readonly ConstructorInvoker? constructor;
    private readonly Need[] constructorNeeds = [];
    private readonly (FieldInfo Field, Need Need)[] fields;
    private readonly (MethodInvoker Method, Need[] Needs)[] methods;

    private InjectionPlan(Type type)
    {
        this.type = type;
        // Any public constructor outranks a non-public one, then the parameter count decides: a
        // public one with 1 parameter scores 1001, an internal one with 3 scores 3.
        var widest = type.IsAbstract
            ? null
            : type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                .Where(candidate => !candidate.IsPrivate)
                .MaxBy(candidate => (candidate.IsPublic ? 1000 : 0) + candidate.GetParameters().Length);
        if (widest is not null)
        {
            constructor = ConstructorInvoker.Create(widest);
            constructorNeeds = NeedsOf(widest);
        }

        // The base plan comes through the cache and already includes its own ancestors. As each
        // level reads only the members it declares, private fields of base classes are found and
        // no field is listed twice.
        var inherited = type.BaseType is { } parent && parent != typeof(object) && parent != typeof(Component) ? Of(parent) : null;
        fields = [.. inherited?.fields ?? [], .. MarkedFields(type)];
        methods = [.. inherited?.methods ?? []];
        // Only one Construct method is taken per class, so further overloads are ignored.
        if (type.GetMethods(Declared).FirstOrDefault(method => method.Name == "Construct") is { } own)
            methods = [.. methods, (MethodInvoker.Create(own), NeedsOf(own))];
    }

    /// <summary>
    /// Threads that race may each build a plan, but one is stored and all of them receive it.
    /// </summary>
    public static InjectionPlan Of(Type type) => Known.GetOrAdd(type, static t => new InjectionPlan(t));

    public object Construct(Container container, Arguments arguments)
    {
        if (constructor is null)
            throw new InvalidOperationException($"{type.Name} cannot be created: it has no accessible constructor.");
        return constructorNeeds.Length == 0
            ? constructor.Invoke()
            : constructor.Invoke(Values(constructorNeeds, container, arguments).AsSpan());
    }

    public void Inject(Container container, object instance, Arguments arguments)
    {
        // Created at the first need, then shared by all fields and methods of this injection.
        SignalBus? signalBus = null;
        foreach (var (field, need) in fields)
            field.SetValue(instance, ForInstance(need.Fill(container, arguments, type)));
        foreach (var (method, needs) in methods)
        {
            var values = Values(needs, container, arguments);
            for (var i = 0; i < values.Length; i++)
                values[i] = ForInstance(values[i]);
            method.Invoke(instance, values.AsSpan());
        }

        // Subscriptions of a component end with it, because it gets its own view of the bus.
        object? ForInstance(object? value) =>
            ReferenceEquals(value, container.Signals) && instance is Component component
                ? signalBus ??= container.Signals.OwnedBy(component)
                : value;
    }

    /// <summary>
    /// Readonly fields are skipped even when marked, which includes the backing field of a property
    /// without a setter.
    /// </summary>
    private static IEnumerable<(FieldInfo, Need)> MarkedFields(Type type) =>
        type.GetFields(Declared).Where(field => !field.IsInitOnly && field.IsDefined(typeof(InjectAttribute), inherit: false))
            .Select(field => (field, Need.Of(field)));

    /// <summary>
    /// Needs are filled from left to right, so with explicit values 0.2f and 5f the first float
    /// parameter gets 0.2f and the second 5f.
    /// </summary>
    private object?[] Values(Need[] needs, Container container, Arguments arguments)
    {
        var values = new object?[needs.Length];
        for (var i = 0; i < needs.Length; i++)
            values[i] = needs[i].Fill(container, arguments, type);
        return values;
    }

    private static Need[] NeedsOf(MethodBase method) => [.. method.GetParameters().Select(Need.Of)];

    /// <summary>One parameter or field, filled from an explicit value, a binding, all bindings of a type, a factory or its default.</summary>
    private sealed record Need(Type Type, object? Id, bool IsOptional, object? Default, Func<Container, object?, object?>? Many)
    {
        public static Need Of(ParameterInfo parameter)
        {
            var type = parameter.ParameterType;
            return new Need(
                type,
                parameter.GetCustomAttribute<IdAttribute>()?.Id,
                parameter.HasDefaultValue,
                parameter.HasDefaultValue ? parameter.DefaultValue : null,
                ManyOf(type) ?? Factories.Of(type));
        }

        public static Need Of(FieldInfo field) => new(
            field.FieldType,
            field.GetCustomAttribute<IdAttribute>()?.Id,
            IsOptional: false,
            Default: null,
            ManyOf(field.FieldType) ?? Factories.Of(field.FieldType));

        /// <summary>
        /// The order matters: an explicit value overrides a binding, and a list type that is itself
        /// bound overrides collecting its elements. A collected list may be empty but is not null,
        /// so it never reaches the exception, whereas a Lazy of an unbound service does unless the
        /// parameter has a default.
        /// </summary>
        public object? Fill(Container container, Arguments arguments, Type consumer)
        {
            if (arguments.Take(Type) is { } given)
                return given;
            if (container.TryResolve(Type, Id) is { } bound)
                return bound;
            if (Many?.Invoke(container, Id) is { } made)
                return made;
            return IsOptional ? Default : throw new UnboundException(Factories.ServiceOf(Type), Id, consumer);
        }

        private static Func<Container, object?, object>? ManyOf(Type type)
        {
            var isArray = type.IsArray;
            var element = isArray
                ? type.GetElementType()
                : type.IsGenericType && type.GetGenericTypeDefinition() is var generic
                    && (generic == typeof(List<>) || generic == typeof(IReadOnlyList<>) || generic == typeof(IEnumerable<>))
                    ? type.GetGenericArguments()[0]
                    : null;
            // An int[] therefore needs an explicit value, a binding of its own or a default.
            if (element is null || element.IsValueType)
                return null;
            var method = typeof(Need).GetMethod(isArray ? nameof(ArrayOf) : nameof(ListOf), BindingFlags.Static | BindingFlags.NonPublic)!;
            return method.MakeGenericMethod(element).CreateDelegate<Func<Container, object?, object>>();
        }

        /// <summary>
        /// ResolveAll builds a new list on each call, so consumers don't share one. The list also
        /// fits the two interface types accepted above.
        /// </summary>
        private static object ListOf<T>(Container container, object? id) => container.ResolveAll<T>(id);

        private static object ArrayOf<T>(Container container, object? id) => container.ResolveAll<T>(id).ToArray();
    }
}
