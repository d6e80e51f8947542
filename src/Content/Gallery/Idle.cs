using System.Reflection;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A service that a page needs but does not show: every call does nothing and returns a default.</summary>
public class Idle : DispatchProxy
{
    public static T Of<T>() => Create<T, Idle>();

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
        targetMethod?.ReturnType == typeof(string) ? ""
        : targetMethod?.ReturnType is { IsValueType: true } type && type != typeof(void) ? Activator.CreateInstance(type) : null;
}
