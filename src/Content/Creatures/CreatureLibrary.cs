using System.Collections.Concurrent;
using MorvaneWorld.Content.Creatures.Shaping;

namespace MorvaneWorld.Content.Creatures;

/// <summary>All bodies by name, and their meshes once someone needed them.</summary>
public static class CreatureLibrary
{
    private const string Monsters = "bodies/";
    private const string People = "people/";

    private static readonly ConcurrentDictionary<string, Body> Bodies = new();
    private static readonly ConcurrentDictionary<(string Name, bool Coarse), Lazy<ShapedBody>> Meshes = new();

    /// <summary>The monsters and animals.</summary>
    public static IReadOnlyList<string> Names { get; } = NamesIn(Monsters);

    /// <summary>The human skeleton, the swords and the sword arm.</summary>
    public static IReadOnlyList<string> Appearances { get; } = NamesIn(People);

    /// <summary>Where meshes outlast the process. Like the meshes themselves, it belongs to the process and not to one game.</summary>
    public static BodyCache? Cache { get; set; }

    public static Body Find(string name) =>
        Bodies.GetOrAdd(name.ToLowerInvariant(), static key => BodyReader.Read(key, Table(key)));

    /// <summary>Shapes the body when it is first asked for, which takes a moment. May be called from any thread.</summary>
    /// <param name="coarse">For the map, where creatures are small and many.</param>
    public static ShapedBody Shaped(string name, bool coarse = false) =>
        Meshes.GetOrAdd((name.ToLowerInvariant(), coarse), static key => new(() => Load(key.Name, key.Coarse))).Value;

    public static Mesh Mesh(string name, bool coarse = false) => Shaped(name, coarse).Skin;

    internal static string Table(string name)
    {
        var assembly = typeof(CreatureLibrary).Assembly;
        using var stream = assembly.GetManifestResourceStream(Monsters + name) ?? assembly.GetManifestResourceStream(People + name)
            ?? throw new KeyNotFoundException($"There is no creature \"{name}\".");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    private static ShapedBody Load(string name, bool coarse)
    {
        // Found first, so that only known names become file names.
        var body = Find(name);
        return Cache?.Get(coarse ? $"{name}.coarse" : name, () => BodyShaper.Shape(body, coarse)) ?? BodyShaper.Shape(body, coarse);
    }

    private static IReadOnlyList<string> NamesIn(string folder) =>
    [
        .. typeof(CreatureLibrary).Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(folder, StringComparison.Ordinal))
            .Select(name => name[folder.Length..])
            .Order(StringComparer.Ordinal),
    ];
}
