namespace MorvaneWorld.Platform;

/// <summary>Fetches pictures from the web, usually into the cache: then nothing is fetched twice.</summary>
public sealed class WebPictures(IHttpService http, CachingManager files)
{
    private readonly Dictionary<string, Task<bool>> running = [];

    /// <summary>Two addresses share a file only when host and path are the same.</summary>
    public static string CacheNameOf(Uri address) => address.Host + address.AbsolutePath;

    /// <summary>Only pages of the web have pictures for us; a file of this machine has not.</summary>
    public static Uri? AddressOf(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute,
            out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps) ? address : null;

    /// <summary>Whether the picture is in the cache when it is done. Never fails. Call it on the main thread.</summary>
    public Task<bool> TryCache(Uri address)
    {
        var name = CacheNameOf(address);
        if (files.HasFile(name))
            return Task.FromResult(true);
        if (!running.TryGetValue(name, out var task) || task.IsCompleted)
            running[name] = task = Download(address, name);
        return task;
    }

    /// <summary>The picture as a texture of the caller's own, or nothing. Without the cache it is always the current one.</summary>
    public async Task<Texture2D?> GetTexture(Uri address, bool useCache)
    {
        var name = CacheNameOf(address);
        var bytes = !useCache ? await Fetch(address) : await TryCache(address) ? files.GetFile(name) : null;
        return bytes is null ? null : Texture2D.FromEncoded(name, bytes);
    }

    private async Task<bool> Download(Uri address, string name) => await Fetch(address) is { } bytes && files.AddFile(bytes, name);

    private async Task<byte[]?> Fetch(Uri address)
    {
        try
        {
            var response = await http.GetResponseStream(address.AbsoluteUri, "pictures");
            await using var stream = response.Stream;
            using var bytes = new MemoryStream();
            await stream.CopyToAsync(bytes);
            return bytes.ToArray();
        }
        catch (Exception exception)
        {
            Log.Warning($"The picture \"{address}\" did not come: {exception.Message}");
            return null;
        }
    }
}
