using System.Collections.Concurrent;
using MorvaneWorld.Content.Creatures.Shaping;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Content.Creatures;

/// <summary>All bodies by name, and their meshes once someone needed them.</summary>
public static class CreatureLibrary
{
    private const string Folder = "bodies/";

    private static readonly ConcurrentDictionary<string, Body> Bodies = new(StringComparer.OrdinalIgnoreCase);
    private static readonly ConcurrentDictionary<(string Name, bool Coarse), Lazy<Mesh>> Meshes = new();

    public static IReadOnlyList<string> Names { get; } =
    [
        .. typeof(CreatureLibrary).Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith(Folder, StringComparison.Ordinal))
            .Select(name => name[Folder.Length..])
            .Order(StringComparer.Ordinal),
    ];

    public static Body Find(string name) => Bodies.GetOrAdd(name, static wanted =>
    {
        string known = Names.FirstOrDefault(name => name.Equals(wanted, StringComparison.OrdinalIgnoreCase)) ?? throw new KeyNotFoundException($"There is no creature \"{wanted}\".");
        using var stream = typeof(CreatureLibrary).Assembly.GetManifestResourceStream(Folder + known)!;
        using var reader = new StreamReader(stream);
        return BodyReader.Read(known, reader.ReadToEnd());
    });

    /// <summary>Shapes the body when it is first asked for, which takes a moment. May be called from any thread.</summary>
    /// <param name="coarse">For the map, where creatures are small and many.</param>
    public static Mesh Mesh(string name, bool coarse = false) =>
        Meshes.GetOrAdd((Find(name).Name, coarse), static key => new(() => BodyShaper.Shape(Find(key.Name), key.Coarse ? 2 : 1))).Value;
}
