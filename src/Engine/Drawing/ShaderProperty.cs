using System.Collections.Concurrent;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>The one table of shader property names: a name has the same number everywhere, as long as the program runs.</summary>
public static class ShaderProperty
{
    private static readonly ConcurrentDictionary<string, int> Ids = new(StringComparer.Ordinal);
    private static int last;

    public static int Id(string name) => Ids.TryGetValue(name, out var id) ? id : Ids.GetOrAdd(name, _ => Interlocked.Increment(ref last));
}
