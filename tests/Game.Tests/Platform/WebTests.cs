/*
 * Checks document downloads through HttpService and pack downloads through PackDelivery against a
 * local web server. Each test registers answers that are complete, cut short, too long or refused,
 * and compares the content or the error with the expected one. For packs it also checks which
 * files remain in the folder, because a failed download must leave nothing behind.
 */
using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Tests.Game.Platform;

/// <summary>Downloads, valid and invalid.</summary>
public sealed class WebTests : IDisposable
{
    /// <summary>
    /// Has 16 bytes, the number that the complete answers announce as their length.
    /// </summary>
    private static readonly byte[] Pack = Encoding.ASCII.GetBytes("swords and songs");

    private readonly SmallWebServer web = new();
    private readonly TestFolder folder = new();

    public void Dispose()
    {
        web.Dispose();
        folder.Dispose();
    }

    [Fact]
    public async Task Document_is_downloaded_completely_or_fails()
    {
        web.Answer("/known", "200 OK\r\nContent-Length: 16", Pack).Answer("/endless", "200 OK", Pack)
            .Answer("/large", "200 OK\r\nContent-Length: 70000000").Answer("/gone", "404 Not Found\r\nContent-Length: 0");
        using var downloader = new HttpDownloader();
        // The test does not advance this clock, so a pause after failures cannot expire by itself.
        var http = new HttpService(downloader, new ManualTimeProvider());

        var known = await http.GetResponseStream($"{web.Address}known", "news");
        Assert.Equal(16, known.ContentLength);
        Assert.Equal("swords and songs", await new StreamReader(known.Stream).ReadToEndAsync(TestContext.Current.CancellationToken));
        // An answer without an announced length is accepted and reported with a length of 0.
        Assert.Equal(0, (await http.GetResponseStream($"{web.Address}endless")).ContentLength);

        // This failure and the next one use up the two that are tolerated, so the last request
        // fails although its address worked before.
        await Assert.ThrowsAsync<HttpRequestException>(() => http.GetResponseStream($"{web.Address}large"));
        await Assert.ThrowsAsync<HttpRequestException>(() => http.GetResponseStream($"{web.Address}gone"));
        // After two failures no more requests are sent.
        await Assert.ThrowsAsync<HttpRequestException>(() => http.GetResponseStream($"{web.Address}known"));
    }

    /// <summary>
    /// The changed pack has the right size but two swapped letters, so the hash alone reveals it.
    /// The longer one sends 32 bytes without announcing a length, and the cut one sends 7 of 16.
    /// The last name must be sent as one escaped path segment and must not leave the folder of the
    /// packs.
    /// </summary>
    [Theory]
    [InlineData("good", DOXAError.NoError)]
    [InlineData("changed", DOXAError.LoadingError)]
    [InlineData("longer", DOXAError.LoadingError)]
    [InlineData("cut", DOXAError.NetworkError)]
    [InlineData("missing", DOXAError.Unavailable)]
    [InlineData("forbidden", DOXAError.AccessDenied)]
    [InlineData("../../outside", DOXAError.NoError)]
    public async Task Pack_is_stored_only_if_its_size_and_hash_match(string name, DOXAError expected)
    {
        web.Answer("/packs/good", "200 OK\r\nContent-Length: 16", Pack)
            .Answer("/packs/changed", "200 OK\r\nContent-Length: 16", Encoding.ASCII.GetBytes("swords and snogs"))
            .Answer("/packs/longer", "200 OK", [.. Pack, .. Pack])
            .Answer("/packs/cut", "200 OK\r\nContent-Length: 16", Pack[..7])
            .Answer("/packs/missing", "404 Not Found\r\nContent-Length: 0")
            .Answer("/packs/forbidden", "403 Forbidden\r\nContent-Length: 0")
            .Answer("/packs/..%2F..%2Foutside", "200 OK\r\nContent-Length: 16", Pack);
        using var delivery = new PackDelivery(new Uri(web.Address, "packs"), new DataFolder(folder.Path));
        var offer = new PackOffer(name, Pack.Length, Convert.ToHexString(SHA256.HashData(Pack)));

        var fetching = delivery.Fetch(offer, _ => { }, TestContext.Current.CancellationToken);
        // The task is awaited here only where an error is expected, since ThrowsAsync would fail
        // for a good pack.
        var error = expected == DOXAError.NoError ? null : await Assert.ThrowsAsync<DeliveryException>(() => fetching);
        // Waits for the end without rethrowing, so that the checks below see the final state of
        // the folder in both cases.
        await fetching.ContinueWith(_ => { }, TaskScheduler.Default);

        Assert.Equal(expected, error?.Error ?? DOXAError.NoError);
        Assert.Equal(expected == DOXAError.NoError, delivery.IsOnDevice(name));
        // Counts every file in the folder, so partial files of a failed download would be noticed.
        Assert.Equal(expected == DOXAError.NoError ? 1 : 0, Directory.GetFiles(folder.File("packs")).Length);
    }
}
