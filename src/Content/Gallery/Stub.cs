using System.Reflection;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Creates stub services for pages: every call does nothing and returns a default value or an empty list.</summary>
public class Stub : DispatchProxy
{
    public static T Of<T>() => Create<T, Stub>();

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => targetMethod?.ReturnType switch
    {
        null => null,
        var type when type == typeof(void) => null,
        var type when type == typeof(string) => "",
        { IsValueType: true } type => Activator.CreateInstance(type),
        { IsGenericType: true } type when type.GetGenericTypeDefinition() == typeof(List<>) => Activator.CreateInstance(type),
        { IsGenericType: true } type when type.GetGenericTypeDefinition() == typeof(IReadOnlyList<>) =>
            Array.CreateInstance(type.GenericTypeArguments[0], 0),
        _ => null,
    };
}
