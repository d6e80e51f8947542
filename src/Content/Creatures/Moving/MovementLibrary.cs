using System.Collections.Concurrent;

namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>The movements of all skeletons, by name.</summary>
public static class MovementLibrary
{
    private static readonly ConcurrentDictionary<string, MovementSet> Sets = new(StringComparer.Ordinal);

    /// <param name="skeleton">"biped+legend" uses the first table, with movements replaced by those of the second.</param>
    public static MovementSet Find(string skeleton)
    {
        if (Sets.TryGetValue(skeleton, out var known))
            return known;
        if (skeleton.Split('+') is { Length: > 1 } tables)
            return Sets.GetOrAdd(skeleton, MovementReader.Read(string.Join('\n', tables.Select(table => "use " + table)), Find));
        using var stream = typeof(MovementLibrary).Assembly.GetManifestResourceStream($"movements/{skeleton}")
            ?? throw new KeyNotFoundException($"There are no movements for \"{skeleton}\".");
        using var reader = new StreamReader(stream);
        return Sets.GetOrAdd(skeleton, MovementReader.Read(reader.ReadToEnd(), Find));
    }
}
