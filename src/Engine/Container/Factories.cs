using System.Reflection;

namespace MorvaneWorld.Engine;

/// <summary>
/// Supplies parameters of type <c>Func&lt;…, T&gt;</c> and <c>Lazy&lt;T&gt;</c> that have no binding. A function creates a new object: its
/// arguments are the values known only at run time, and the container resolves the rest. A <c>Lazy</c> resolves the bound service when it is
/// first used, for services that need each other.
/// </summary>
internal static class Factories
{
    private static readonly MethodInfo[] Makers =
        [.. typeof(Factories).GetMethods(BindingFlags.Static | BindingFlags.NonPublic)
            .Where(method => method.Name == nameof(Make))
            .OrderBy(method => method.GetGenericArguments().Length)];

    private static readonly MethodInfo LazyMaker =
        typeof(Factories).GetMethod(nameof(MakeLazy), BindingFlags.Static | BindingFlags.NonPublic)!;

    public static Func<Container, object?, object?>? Of(Type type)
    {
        if (ServiceOf(type) is var service && service != type)
            return LazyMaker.MakeGenericMethod(service).CreateDelegate<Func<Container, object?, object?>>();
        if (!type.IsGenericType || type.Namespace != "System" || !type.Name.StartsWith("Func`", StringComparison.Ordinal))
            return null;
        var types = type.GetGenericArguments();
        return types.Length > Makers.Length || types[^1].IsValueType
            ? null
            : Makers[types.Length - 1].MakeGenericMethod(types).CreateDelegate<Func<Container, object?, object?>>();
    }

    /// <summary>Returns the type that a parameter needs a binding for: T for a <c>Lazy&lt;T&gt;</c>.</summary>
    public static Type ServiceOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Lazy<>) ? type.GetGenericArguments()[0] : type;

    /// <summary>Null if the service is not bound, so that this is noticed before it is used.</summary>
    private static object? MakeLazy<T>(Container c, object? id) =>
        c.IsBound<T>(id) ? new Lazy<T>(() => c.Resolve<T>(id), LazyThreadSafetyMode.PublicationOnly) : null;

    private static object Make<T>(Container c, object? id)
        where T : class => new Func<T>(() => c.Create<T>());

    private static object Make<A, T>(Container c, object? id)
        where T : class => new Func<A, T>(a => c.Create<T>(a!));

    private static object Make<A, B, T>(Container c, object? id)
        where T : class => new Func<A, B, T>((a, b) => c.Create<T>(a!, b!));

    private static object Make<A, B, C, T>(Container c, object? id)
        where T : class => new Func<A, B, C, T>((a, b, d) => c.Create<T>(a!, b!, d!));

    private static object Make<A, B, C, D, T>(Container c, object? id)
        where T : class => new Func<A, B, C, D, T>((a, b, d, e) => c.Create<T>(a!, b!, d!, e!));
}
