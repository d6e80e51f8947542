namespace MorvaneWorld.Platform;

/// <summary>
/// Objects created from cached files and shared by several owners. An object is destroyed when its last owner releases it.
/// </summary>
public interface ICache<T>
    where T : class
{
    T? Get(object owner, string fileName);

    void Release(object owner, T item);
}

/// <summary>Decodes each picture only once for all its owners.</summary>
public sealed class ImageCache(CachingManager files) : ICache<Texture2D>, IDisposable
{
    /// <summary>The pixels of all pictures together: 256 MB. A server decides how many there are.</summary>
    private const int MaxPixels = 64 * 1024 * 1024;

    /// <summary>No picture takes more than this part of what the others leave, so that there is room for each.</summary>
    private const int Share = 8;

    private readonly Dictionary<string, (Texture2D Texture, HashSet<object> Owners)> loadedImages = [];

    private int MaxPixelsOfNext =>
        Math.Max(1, (MaxPixels - loadedImages.Values.Sum(loaded => loaded.Texture.Width * loaded.Texture.Height)) / Share);

    public Texture2D? Get(object owner, string fileName)
    {
        if (string.IsNullOrEmpty(fileName))
            return null;
        if (!loadedImages.TryGetValue(fileName, out var loaded))
        {
            if (files.GetFile(fileName) is not { } bytes)
                return null;
            if (Texture2D.FromEncoded(fileName, bytes, MaxPixelsOfNext) is not { } texture)
            {
                // Otherwise the invalid file would be used until it expires.
                files.DeleteFile(fileName);
                return null;
            }

            loadedImages[fileName] = loaded = (texture, new HashSet<object>(ReferenceEqualityComparer.Instance));
        }

        loaded.Owners.Add(owner);
        return loaded.Texture;
    }

    public void Release(object owner, Texture2D item)
    {
        if (!loadedImages.TryGetValue(item.Name, out var loaded) || loaded.Texture != item)
            return;
        loaded.Owners.Remove(owner);
        if (loaded.Owners.Count > 0)
            return;
        loadedImages.Remove(item.Name);
        item.Destroy();
    }

    /// <summary>Called when the game restarts, when all owners are gone.</summary>
    public void Dispose()
    {
        foreach (var (texture, _) in loadedImages.Values)
            texture.Destroy();
        loadedImages.Clear();
    }
}
