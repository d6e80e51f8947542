namespace MorvaneWorld.Content.Gallery;

/// <summary>A page of the gallery: a window, panel, creature or effect shown by itself. Pages are found by reflection.</summary>
public abstract class GalleryEntry
{
    /// <summary>The name on the command line.</summary>
    public abstract string Name { get; }

    public abstract string About { get; }

    /// <summary>Whether everything is loaded. Screenshots wait for it.</summary>
    public virtual bool IsReady => true;

    /// <summary>Creates the page in the current host, which runs nothing else.</summary>
    public abstract void Open();

    /// <summary>For a class that represents several pages.</summary>
    protected virtual IEnumerable<GalleryEntry> Entries => [this];

    public static IReadOnlyList<GalleryEntry> All { get; } = [.. Create().OrderBy(entry => entry.Name, StringComparer.Ordinal)];

    /// <summary>Returns a new instance, because an entry keeps the state of the host that opened it.</summary>
    public static GalleryEntry? Find(string name) =>
        Create().FirstOrDefault(entry => entry.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static IEnumerable<GalleryEntry> Create() =>
        typeof(GalleryEntry).Assembly.CreateImplementations<GalleryEntry>().SelectMany(entry => entry.Entries);
}
