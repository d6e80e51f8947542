using MorvaneWorld.Core;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A page of the gallery: a window, panel, creature or effect shown by itself. Pages are found by reflection.</summary>
public abstract class GalleryEntry
{
    /// <summary>What it is called on the command line.</summary>
    public abstract string Name { get; }

    public abstract string About { get; }

    /// <summary>False while it still builds in the background: pictures of it wait.</summary>
    public virtual bool IsReady => true;

    /// <summary>Builds it in the current host. Nothing else runs there.</summary>
    public abstract void Open();

    /// <summary>A class that shows a whole table of things gives an entry for each.</summary>
    protected virtual IEnumerable<GalleryEntry> Entries => [this];

    public static IReadOnlyList<GalleryEntry> All { get; } = [.. Create().OrderBy(entry => entry.Name, StringComparer.Ordinal)];

    /// <summary>A new instance each time: an entry keeps the state of the host that opened it.</summary>
    public static GalleryEntry? Find(string name) =>
        Create().FirstOrDefault(entry => entry.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static IEnumerable<GalleryEntry> Create() =>
        typeof(GalleryEntry).Assembly.CreateImplementations<GalleryEntry>().SelectMany(entry => entry.Entries);
}
