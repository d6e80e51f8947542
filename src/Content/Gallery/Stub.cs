using System.Reflection;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Creates stub services for pages: every call does nothing and returns a default value.</summary>
public class Stub : DispatchProxy
{
    public static T Of<T>() => Create<T, Stub>();

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
        targetMethod?.ReturnType == typeof(string) ? ""
        : targetMethod?.ReturnType is { IsValueType: true } type && type != typeof(void) ? Activator.CreateInstance(type) : null;
}
