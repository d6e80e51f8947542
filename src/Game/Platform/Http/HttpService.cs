namespace MorvaneWorld.Platform;

/// <summary>Downloads documents over HTTP.</summary>
public interface IHttpService
{
    const int MaxSize = 64 * 1024 * 1024;

    /// <summary>Downloads the complete response on a background thread. Throws if there is none or the server refuses.</summary>
    /// <param name="url">An HTTP or HTTPS address.</param>
    /// <param name="groupName">Requests of one group share an HTTP client.</param>
    /// <param name="maxSize">In bytes. A longer response is an error.</param>
    Task<StreamResponse> GetResponseStream(string url, string groupName = "", int maxSize = MaxSize);
}

/// <param name="ContentLength">As sent by the server, or 0.</param>
public readonly record struct StreamResponse(Stream Stream, long ContentLength);

/// <summary>
/// For documents from the game's own services. If they fail repeatedly, all requests fail immediately for some time. So it is not for
/// addresses that others have chosen, such as those of pictures: these use a <see cref="HttpDownloader"/>.
/// </summary>
public sealed class HttpService(HttpDownloader downloader, TimeProvider? time = null) : IHttpService
{
    private const int MaxConcurrentRequests = 2;
    private const int FailuresLimit = 2;
    private static readonly TimeSpan OpenFor = TimeSpan.FromSeconds(30);

    private readonly AsyncLimitedTimeoutCircuitBreaker breaker =
        new(FailuresLimit, OpenFor, MaxConcurrentRequests, time ?? TimeProvider.System);

    public Task<StreamResponse> GetResponseStream(string url, string groupName = "", int maxSize = IHttpService.MaxSize) =>
        breaker.ExecuteAsync(() => downloader.GetResponseStream(url, groupName, maxSize));
}
