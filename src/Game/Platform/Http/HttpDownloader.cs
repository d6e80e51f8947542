/*
 * Downloads a web document in full, within a size and a time limit, and returns it as a stream
 * from memory. GetResponseStream takes a client from the dictionary, one per group name, creating
 * it on first use; Dispose closes the clients collected there.
 */
using System.Collections.Concurrent;

namespace MorvaneWorld.Platform;

/// <summary>Sends each request immediately and independently of all others.</summary>
public sealed class HttpDownloader : IHttpService, IDisposable
{
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(100);

    private readonly ConcurrentDictionary<string, HttpClient> groups = new();

    public async Task<StreamResponse> GetResponseStream(string url, string groupName = "", int maxSize = IHttpService.MaxSize)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            throw new HttpRequestException($"\"{url}\" is not a web address.");
        var client = groups.GetOrAdd(groupName, static _ => DirectConnection.NewHttpClient(Timeout));
        var response = await client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
        try
        {
            response.EnsureSuccessStatusCode();
            // Read before buffering: afterwards a missing header would be replaced by the buffered
            // length instead of 0.
            var length = response.Content.Headers.ContentLength ?? 0;
            // With ResponseHeadersRead the client's own timeout ends at the headers, so the body
            // gets a second limit of the same length. A body above maxSize throws here.
            await response.Content.LoadIntoBufferAsync(maxSize).WaitAsync(client.Timeout).ConfigureAwait(false);
            return new StreamResponse(await response.Content.ReadAsStreamAsync().ConfigureAwait(false), length);
        }
        catch
        {
            // Closes the connection, which would otherwise stay open until the server ends the response.
            response.Dispose();
            throw;
        }
    }

    public void Dispose()
    {
        foreach (var client in groups.Values)
            client.Dispose();
    }
}
