using System.Reflection;

namespace MorvaneWorld.Core;

public static class TypeExtensions
{
    /// <summary>Creates an instance of each class in the assembly that implements <typeparamref name="T"/>.</summary>
    public static IEnumerable<T> CreateImplementations<T>(this Assembly assembly) => assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && type is { IsAbstract: false, ContainsGenericParameters: false })
        .Select(type => (T)Activator.CreateInstance(type)!);
}
