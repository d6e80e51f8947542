using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Assets;

/// <summary>
/// All assets by address. Addresses are case-insensitive keys, never file paths, even if they come from a server or a document.
/// <code>
/// table.Add("…/characters/difficulty/easy.asset", () => new DifficultySettings { … });
/// table.AddTemplate("…/map/nest/prefab_nest.prefab", NestTemplates.Nest);
/// table.AddSlow("…/gravegnaw_hq.prefab", () => Build("gravegnaw"));  // on another thread
/// table.AddParts("…/items.spriteatlas", FindIcon);                   // "…/items.spriteatlas[owl_tea]"
/// </code>
/// </summary>
public sealed class AssetTable
{
    private readonly Dictionary<string, AssetEntry> entries = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Func<string, AssetEntry?>> parts = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<(string Ending, string Reason)> reasons = [];

    public IEnumerable<string> Addresses => entries.Keys;

    /// <summary>The asset is created by its first request, on the main thread.</summary>
    public void Add<T>(string address, Func<T> make)
        where T : class => Add(address, new AssetEntry(() => Task.FromResult<object>(make())));

    /// <summary>Like <see cref="Add{T}"/>, but created again for each load: for a small asset that depends on the current language.</summary>
    public void AddPerLoad<T>(string address, Func<T> make)
        where T : class => Add(address, new AssetEntry(() => Task.FromResult<object>(make()), isShared: false));

    /// <summary>An existing asset.</summary>
    public void Add(string address, object asset) => Add(address, () => asset);

    /// <summary>A template, which runs again for each copy.</summary>
    public void AddTemplate(string address, Template template) => Add(address, () => template);

    /// <summary>The asset is created on a worker thread, because it would take longer than a frame.</summary>
    public void AddSlow<T>(string address, Func<T> make)
        where T : class => Add(address, new AssetEntry(() => Task.Run<object>(make)));

    public void AddAsync<T>(string address, Func<Task<T>> make)
        where T : class => Add(address, new AssetEntry(async () => await make().ConfigureAwait(false)));

    /// <summary>
    /// A collection whose members are addressed as "address[name]". The function receives the requested name and returns null if it is
    /// unknown.
    /// </summary>
    public void AddParts(string address, Func<string, object?> find) =>
        parts[address] = name => find(name) is { } part ? new AssetEntry(() => Task.FromResult(part)) : null;

    /// <summary>
    /// Like <see cref="AddParts"/>, but a member is created for each load and destroyed with its release: for large pictures in many variants.
    /// </summary>
    public void AddPartsPerLoad<T>(string address, Func<string, Task<T>> make)
        where T : DrawingResource => parts[address] = name => new AssetEntry(async () => await make(name).ConfigureAwait(false), isShared: false);

    /// <summary>What the log says if an asset is missing whose address ends like this.</summary>
    public void Explain(string ending, string reason) => reasons.Add((ending, reason));

    public bool Contains(string address) => Find(address) is not null;

    internal string ReasonFor(string address) =>
        reasons.Find(known => address.EndsWith(known.Ending, StringComparison.OrdinalIgnoreCase)).Reason is { } reason ? $"{reason}, " : "";

    internal AssetEntry? Find(string address)
    {
        if (entries.TryGetValue(address, out var entry))
            return entry;
        var bracket = address.LastIndexOf('[');
        if (bracket <= 0 || !address.EndsWith(']') || !parts.TryGetValue(address[..bracket], out var find))
            return null;
        var part = find(address[(bracket + 1)..^1]);
        return part is null ? null : entries[address] = part;
    }

    private void Add(string address, AssetEntry entry)
    {
        if (!entries.TryAdd(address, entry))
            throw new ArgumentException($"There is already an asset at \"{address}\".");
    }
}
