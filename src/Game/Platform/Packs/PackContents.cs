using System.IO.Compression;
using System.Text;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Platform;

/// <summary>
/// Lets what lies in packs be found like every other asset: a file in a pack is named by its address. Packs hold data only,
/// and what the program has of its own is never replaced.
/// </summary>
public sealed class PackContents(PackDelivery delivery, AssetStore assets)
{
    private const string Root = AssetsPaths.ROOT + "/";
    private const long LargestAsset = 64 * 1024 * 1024;

    /// <summary>A pack that cannot be opened is thrown away, so that the next start fetches it again.</summary>
    public async Task Open(IReadOnlyList<string> packs)
    {
        foreach (var (pack, addresses) in await Task.Run(() => packs.Select(pack => (pack, ListAddresses(pack))).ToArray()))
        {
            foreach (var address in addresses)
            {
                if (!assets.Table.Contains(address))
                    assets.Table.AddSlow(address, () => Read(pack, address));
            }
        }
    }

    private string[] ListAddresses(string pack)
    {
        try
        {
            using var archive = ZipFile.OpenRead(delivery.FileOf(pack));
            return [.. archive.Entries.Select(entry => entry.FullName).Where(name => name.StartsWith(Root, StringComparison.Ordinal))];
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
            ".png" or ".jpg" => Texture2D.FromEncoded(address, bytes) ?? throw new InvalidDataException($"\"{address}\" is no picture."),
            ".txt" or ".json" => Encoding.UTF8.GetString(bytes),
            _ => bytes,
        };
    }
}
