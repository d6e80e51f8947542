using System.Collections.Concurrent;
using MorvaneWorld.Content.Creatures.Shaping;

namespace MorvaneWorld.Content.Creatures;

/// <summary>All bodies by name, with their meshes, which are generated on first use.</summary>
public static class CreatureLibrary
{
    private const string Monsters = "bodies/";
    private const string People = "people/";

    /// <summary>Parts that several bodies include with "like".</summary>
    private const string Shared = "shared/";

    private static readonly ConcurrentDictionary<string, Body> Bodies = new();
    private static readonly ConcurrentDictionary<(string Name, bool Coarse), Lazy<ShapedBody>> Meshes = new();

    /// <summary>Monsters and animals.</summary>
    public static IReadOnlyList<string> Names { get; } = NamesIn(Monsters);

    /// <summary>The human skeleton, swords and the first-person arm.</summary>
    public static IReadOnlyList<string> Appearances { get; } = NamesIn(People);

    /// <summary>Persistent storage for meshes. Like the meshes it is shared by all games of the process.</summary>
    public static BodyCache? Cache { get; set; }

    public static Body Find(string name) =>
        Bodies.GetOrAdd(name.ToLowerInvariant(), static key => BodyReader.Read(key, Table(key)));

    /// <summary>Generates the body's meshes on first use, which is slow. Can be called from any thread.</summary>
    /// <param name="coarse">Whether to use the low-quality version for the map.</param>
    public static ShapedBody Shaped(string name, bool coarse = false) =>
        Meshes.GetOrAdd((name.ToLowerInvariant(), coarse), static key => new(() => Load(key.Name, key.Coarse))).Value;

    public static Mesh Mesh(string name, bool coarse = false) => Shaped(name, coarse).Skin;

    internal static string Table(string name)
    {
        var assembly = typeof(CreatureLibrary).Assembly;
        using var stream = assembly.GetManifestResourceStream(Monsters + name) ?? assembly.GetManifestResourceStream(People + name)
            ?? assembly.GetManifestResourceStream(Shared + name) ?? throw new KeyNotFoundException($"There is no creature \"{name}\".");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    private static ShapedBody Load(string name, bool coarse)
    {
        // Looked up first, so that only known names are used as file names.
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
