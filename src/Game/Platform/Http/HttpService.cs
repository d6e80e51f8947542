using System.Collections.Concurrent;

namespace MorvaneWorld.Platform;

/// <summary>Downloads documents over HTTP.</summary>
public interface IHttpService
{
    /// <summary>Downloads the complete response on a background thread. Throws if there is none or the server refuses.</summary>
    /// <param name="url">An HTTP or HTTPS address.</param>
    /// <param name="groupName">Requests of one group share their connections.</param>
    Task<StreamResponse> GetResponseStream(string url, string groupName = "");
}

/// <param name="ContentLength">As sent by the server, or 0.</param>
public readonly record struct StreamResponse(Stream Stream, long ContentLength);

public sealed class HttpService(TimeProvider? time = null) : IHttpService, IDisposable
{
    private const int MaxConcurrentRequests = 2;
    private const int FailuresLimit = 2;
    private const long SizeLimit = 64 * 1024 * 1024;
    private static readonly TimeSpan OpenFor = TimeSpan.FromSeconds(30);

    /// <summary>Limits how long connections are reused, so that a server with a new address is found.</summary>
    private static readonly TimeSpan ConnectionLifetime = TimeSpan.FromMinutes(2);

    private readonly ConcurrentDictionary<string, HttpClient> groups = new();
    private readonly AsyncLimitedTimeoutCircuitBreaker breaker =
        new(FailuresLimit, OpenFor, MaxConcurrentRequests, time ?? TimeProvider.System);

    public Task<StreamResponse> GetResponseStream(string url, string groupName = "") => breaker.ExecuteAsync(async () =>
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            throw new HttpRequestException($"\"{url}\" is not a web address.");
        var client = groups.GetOrAdd(groupName, static _ => new HttpClient(
            new SocketsHttpHandler { PooledConnectionLifetime = ConnectionLifetime }));
        var response = await client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
        response.EnsureSuccessStatusCode();
        var length = response.Content.Headers.ContentLength ?? 0;
        await response.Content.LoadIntoBufferAsync(SizeLimit).WaitAsync(client.Timeout).ConfigureAwait(false);
        return new StreamResponse(await response.Content.ReadAsStreamAsync().ConfigureAwait(false), length);
    });

    public void Dispose()
    {
        foreach (var client in groups.Values)
            client.Dispose();
    }
}
