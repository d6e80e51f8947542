/*
 * Registers a loader in the asset table for each usable address in the packs, and reads the files
 * only when an asset is requested. Open lists the archives on the device first and then adds the
 * addresses of the last known offers, which covers packs that are absent or were just deleted as
 * damaged. A loader of an offered pack goes through FetchAndRead, which verifies the pack or
 * downloads it before Read extracts the entry. Dispose cancels downloads and waiting loaders.
 */
using System.IO.Compression;
using System.Text;

namespace MorvaneWorld.Platform;

/// <summary>
/// Makes files in packs available as assets. The name of a file is its address. Packs contain only data, and never replace assets of the
/// program. A pack that was not needed at the start is downloaded when one of its assets is first requested, and a damaged one again.
/// </summary>
public sealed class PackContents(PackDelivery delivery, AssetStore assets) : IDisposable
{
    private const string Root = AssetsPaths.ROOT + "/";
    /// <summary>
    /// Retries after the first attempt, so a pack is requested at most three times per load.
    /// </summary>
    private const int RetryCount = 2;
    private const long MaxAssetSize = 64 * 1024 * 1024;

    private readonly SemaphoreSlim oneAtATime = new(1);
    private readonly CancellationTokenSource ending = new();
    /// <summary>
    /// Names of packs already verified or downloaded by this object. Used only while holding
    /// oneAtATime, since loaders run on several threads.
    /// </summary>
    private readonly HashSet<string> intact = [];

    /// <summary>A pack that cannot be opened is deleted, so that it is downloaded again.</summary>
    public async Task Open(IReadOnlyList<string> packs)
    {
        var (present, offers) = await Task.Run(() => (packs.Select(pack => (pack, ListAddresses(pack))).ToArray(), delivery.GetLastOffers()));
        foreach (var (pack, addresses) in present)
        {
            // Without an offer there is no hash to compare and nothing to download, so the pack is
            // read as it is.
            var offer = offers.FirstOrDefault(offer => offer.Name == pack);
            Add(addresses, address => Task.Run(async () => offer is null ? Read(pack, address) : await FetchAndRead(offer, address)));
        }

        foreach (var offer in offers)
            Add(offer.Addresses, address => Task.Run(() => FetchAndRead(offer, address)));
    }

    public void Dispose() => ending.Cancel();

    private void Add(IEnumerable<string?> addresses, Func<string, Task<object>> load)
    {
        foreach (var address in addresses)
        {
            // Addresses come from archives and the service's list, which may contain null. The
            // first registration of an address wins, so existing assets are kept.
            if (address?.StartsWith(Root, StringComparison.Ordinal) == true && !assets.Table.Contains(address))
                assets.Table.AddAsync(address, () => load(address));
        }
    }

    private async Task<object> FetchAndRead(PackOffer pack, string address)
    {
        // Outside the try block, so that a cancelled wait does not release a semaphore it never
        // entered.
        await oneAtATime.WaitAsync(ending.Token);
        try
        {
            // Checked once, because reading an archive does not notice all damage.
            if (!intact.Contains(pack.Name) && !delivery.IsIntact(pack))
                await Fetch(pack);
            // Not reached if the download fails, so the next request for an asset of this pack
            // tries again.
            intact.Add(pack.Name);
        }
        finally
        {
            oneAtATime.Release();
        }

        return Read(pack.Name, address);
    }

    private async Task Fetch(PackOffer pack)
    {
        // Failures 1 and 2 are logged and retried at once, failure 3 is thrown. A full disk or an
        // internal error is not caught here and ends the loop immediately.
        for (var retry = 1; ; retry++)
        {
            try
            {
                await delivery.Fetch(pack, static _ => { }, ending.Token);
                return;
            }
            catch (DeliveryException exception) when (exception.Error is not (DOXAError.InsufficientStorage or DOXAError.InternalError))
            {
                var url = delivery.AddressOf(pack);
                if (retry > RetryCount)
                {
                    throw new DeliveryException(
                        exception.Error, $"RemoteAssetBundleProvider unable to load from url {url}, result='{exception.Message}'.", exception);
                }

                Log.Info($"Web request {url} failed with error '{exception.Message}', retrying ({retry}/{RetryCount})...");
            }
        }
    }

    private string[] ListAddresses(string pack)
    {
        try
        {
            using var archive = ZipFile.OpenRead(delivery.FileOf(pack));
            return [.. archive.Entries.Select(entry => entry.FullName)];
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException)
        {
            Log.Warning($"The pack \"{pack}\" cannot be opened: {exception.Message}");
            File.Delete(delivery.FileOf(pack));
            return [];
        }
    }

    private object Read(string pack, string address)
    {
        using var archive = ZipFile.OpenRead(delivery.FileOf(pack));
        var entry = archive.GetEntry(address) ?? throw new UnknownAssetException(address);
        if (entry.Length > MaxAssetSize)
            throw new InvalidDataException($"\"{address}\" is too large.");
        // The length comes from the archive's directory. ReadExactly throws if the entry holds
        // less data than that.
        var bytes = new byte[entry.Length];
        using (var stream = entry.Open())
            stream.ReadExactly(bytes);
        // The extension decides the type of the asset regardless of case: "A.PNG" gives a texture,
        // and an unlisted extension gives the raw bytes.
        return Path.GetExtension(address).ToLowerInvariant() switch
        {
            ".png" or ".jpg" => Texture2D.FromEncoded(address, bytes) ?? throw new InvalidDataException($"\"{address}\" is not an image."),
            ".txt" or ".json" => Encoding.UTF8.GetString(bytes),
            _ => bytes,
        };
    }
}
