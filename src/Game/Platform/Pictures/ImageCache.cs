namespace MorvaneWorld.Platform;

/// <summary>Things made from cached files and shared by several owners. A thing goes when its last owner gives it back.</summary>
public interface ICache<T>
    where T : class
{
    T? Get(object owner, string fileName);

    void Release(object owner, T item);
}

/// <summary>Pictures: each is decoded once, however many show it.</summary>
public sealed class ImageCache(CachingManager files) : ICache<Texture2D>, IDisposable
{
    private readonly Dictionary<string, (Texture2D Texture, HashSet<object> Owners)> loadedImages = [];

    public Texture2D? Get(object owner, string fileName)
    {
        if (string.IsNullOrEmpty(fileName))
            return null;
        if (!loadedImages.TryGetValue(fileName, out var loaded))
        {
            if (files.GetFile(fileName) is not { } bytes)
                return null;
            if (Texture2D.FromEncoded(fileName, bytes) is not { } texture)
            {
                // Or it would be taken for the picture for weeks.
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

    /// <summary>The game begins anew, and with it everybody who showed a picture.</summary>
    public void Dispose()
    {
        foreach (var (texture, _) in loadedImages.Values)
            texture.Destroy();
        loadedImages.Clear();
    }
}
