using System.Collections.Concurrent;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Assigns ids to shader property names, valid for the life of the process.</summary>
public static class ShaderProperty
{
    private static readonly ConcurrentDictionary<string, int> Ids = new(StringComparer.Ordinal);
    private static int last;

    public static int Id(string name) => Ids.TryGetValue(name, out var id) ? id : Ids.GetOrAdd(name, _ => Interlocked.Increment(ref last));
}
