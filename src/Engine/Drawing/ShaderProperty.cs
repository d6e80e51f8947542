using System.Collections.Concurrent;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>The one table of shader property names: a name has the same number everywhere, as long as the program runs.</summary>
public static class ShaderProperty
{
    private static readonly ConcurrentDictionary<string, int> s_ids = new(StringComparer.Ordinal);
    private static int s_last;

    public static int Id(string name) => s_ids.TryGetValue(name, out int id) ? id : s_ids.GetOrAdd(name, _ => Interlocked.Increment(ref s_last));
}
