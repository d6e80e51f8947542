using System.Reflection;

namespace MorvaneWorld.Engine;

/// <summary>
/// Supplies factories for parameters of type <c>Func&lt;…, T&gt;</c> that have no binding. Their arguments are the values known only at
/// run time; the container resolves the rest.
/// </summary>
internal static class Factories
{
    private static readonly MethodInfo[] Makers =
        [.. typeof(Factories).GetMethods(BindingFlags.Static | BindingFlags.NonPublic)
            .Where(method => method.Name == nameof(Make))
            .OrderBy(method => method.GetGenericArguments().Length)];

    public static Func<Container, object?, object>? Of(Type type)
    {
        if (!type.IsGenericType || type.Namespace != "System" || !type.Name.StartsWith("Func`", StringComparison.Ordinal))
            return null;
        var types = type.GetGenericArguments();
        return types.Length > Makers.Length || types[^1].IsValueType
            ? null
            : Makers[types.Length - 1].MakeGenericMethod(types).CreateDelegate<Func<Container, object?, object>>();
    }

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
