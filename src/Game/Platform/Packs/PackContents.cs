using System.IO.Compression;
using System.Text;

namespace MorvaneWorld.Platform;

/// <summary>
/// Makes files in packs available as assets. The name of a file is its address. Packs contain only data, and never replace assets of the
/// program. A pack that was not needed at the start is downloaded when one of its assets is first requested.
/// </summary>
public sealed class PackContents(PackDelivery delivery, AssetStore assets) : IDisposable
{
    private const string Root = AssetsPaths.ROOT + "/";
    private const int RetryCount = 2;
    private const long LargestAsset = 64 * 1024 * 1024;

    private readonly SemaphoreSlim oneAtATime = new(1);
    private readonly CancellationTokenSource ending = new();

    /// <summary>A pack that cannot be opened is deleted, so that it is downloaded again.</summary>
    public async Task Open(IReadOnlyList<string> packs)
    {
        var (present, offers) = await Task.Run(() => (packs.Select(pack => (pack, ListAddresses(pack))).ToArray(), delivery.GetLastOffers()));
        foreach (var (pack, addresses) in present)
            Add(addresses, address => Task.Run(() => Read(pack, address)));
        foreach (var offer in offers)
            Add(offer.Addresses, address => Task.Run(() => FetchAndRead(offer, address)));
    }

    public void Dispose() => ending.Cancel();

    private void Add(IEnumerable<string?> addresses, Func<string, Task<object>> load)
    {
        foreach (var address in addresses)
        {
            if (address?.StartsWith(Root, StringComparison.Ordinal) == true && !assets.Table.Contains(address))
                assets.Table.AddAsync(address, () => load(address));
        }
    }

    private async Task<object> FetchAndRead(PackOffer pack, string address)
    {
        await oneAtATime.WaitAsync(ending.Token);
        try
        {
            for (var retry = 1; !delivery.IsOnDevice(pack.Name); retry++)
            {
                try
                {
                    await delivery.Fetch(pack, static _ => { }, ending.Token);
                }
                catch (DeliveryException exception) when (exception.Error == DOXAError.NetworkError)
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
        finally
        {
            oneAtATime.Release();
        }

        return Read(pack.Name, address);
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
        if (entry.Length > LargestAsset)
            throw new InvalidDataException($"\"{address}\" is too large.");
        var bytes = new byte[entry.Length];
        using (var stream = entry.Open())
            stream.ReadExactly(bytes);
        return Path.GetExtension(address).ToLowerInvariant() switch
        {
            ".png" or ".jpg" => Texture2D.FromEncoded(address, bytes) ?? throw new InvalidDataException($"\"{address}\" is not an image."),
            ".txt" or ".json" => Encoding.UTF8.GetString(bytes),
            _ => bytes,
        };
    }
}
