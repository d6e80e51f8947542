namespace MorvaneWorld.Platform;

/// <summary>Downloads pictures, usually into the cache.</summary>
/// <param name="server">
/// An address of the server that sends the pictures' addresses. Pictures from anywhere else are refused, because their request could do
/// something there, such as in the player's own network.
/// </param>
public sealed class WebPictures(IHttpService http, CachingManager files, Uri server)
{
    private const int MaxSize = 8_000_000;
    private const int MaxConcurrentDownloads = 3;

    private readonly SemaphoreSlim places = new(MaxConcurrentDownloads);
    private readonly Dictionary<string, Task<bool>> running = [];

    /// <summary>The name in the cache, which consists of host and path.</summary>
    public static string CacheNameOf(Uri address) => address.Host + address.AbsolutePath;

    /// <summary>Returns the address of a web page, or null for any other, such as a local file.</summary>
    public static Uri? AddressOf(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute,
            out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps) ? address : null;

    /// <summary>Returns whether the picture is in the cache afterwards. Never throws. Call it on the main thread.</summary>
    public Task<bool> TryCacheTexture2DFromWeb(Uri address)
    {
        var name = CacheNameOf(address);
        if (files.HasFile(name))
            return Task.FromResult(true);
        if (!running.TryGetValue(name, out var task) || task.IsCompleted)
            running[name] = task = Download(address, name);
        return task;
    }

    /// <summary>Returns the picture as a texture owned by the caller, or null. Without the cache it is always downloaded.</summary>
    public async Task<Texture2D?> GetTexture2DFromWeb(Uri address, bool useCache)
    {
        var name = CacheNameOf(address);
        var bytes = !useCache ? await Fetch(address) : await TryCacheTexture2DFromWeb(address) ? files.GetFile(name) : null;
        return bytes is null ? null : Texture2D.FromEncoded(name, bytes);
    }

    /// <summary>Whether both addresses lead to the same server: scheme, user info, host and port are equal.</summary>
    private static bool IsSameServer(Uri one, Uri other) => one.GetLeftPart(UriPartial.Authority) == other.GetLeftPart(UriPartial.Authority);

    private async Task<bool> Download(Uri address, string name) => await Fetch(address) is { } bytes && files.AddFile(bytes, name);

    private async Task<byte[]?> Fetch(Uri address)
    {
        if (!IsSameServer(address, server))
        {
            Log.Warning($"The picture \"{address}\" is not on the game's server.");
            return null;
        }

        await places.WaitAsync();
        try
        {
            var response = await http.GetResponseStream(address.AbsoluteUri, "pictures", MaxSize);
            await using var stream = response.Stream;
            using var bytes = new MemoryStream();
            await stream.CopyToAsync(bytes);
            return bytes.ToArray();
        }
        catch (Exception exception)
        {
            Log.Warning($"Downloading the picture \"{address}\" failed: {exception.Message}");
            return null;
        }
        finally
        {
            places.Release();
        }
    }
}
