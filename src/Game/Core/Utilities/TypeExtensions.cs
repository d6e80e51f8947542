using System.Reflection;

namespace MorvaneWorld.Core;

public static class TypeExtensions
{
    /// <summary>One new instance of every class of the assembly that is a <typeparamref name="T"/>.</summary>
    public static IEnumerable<T> CreateImplementations<T>(this Assembly assembly) => assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && type is { IsAbstract: false, ContainsGenericParameters: false })
        .Select(type => (T)Activator.CreateInstance(type)!);
}
