/*
 * Checks that a pack is fetched from a local web server when an asset inside it is first loaded,
 * and how damaged packs, wrong hashes, failed downloads and a broken pack list end. Offer
 * publishes a pack list and the pack bytes, lets the delivery read the list and opens the
 * contents; Load then requests the letter, which leads to the download. Offer has to run before
 * Load, because it links the offered addresses to the asset store. Await and Until run game frames
 * while they wait.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;

namespace MorvaneWorld.Tests.Game.Platform;

/// <summary>A pack that is not required for the start.</summary>
public sealed class PackOnDemandTests : IDisposable
{
    private const string Letter = AssetsPaths.ROOT + "/story/letter.txt";

    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly SmallWebServer web = new();
    private readonly AssetStore assets = new(new AssetTable());
    private readonly byte[] pack = Pack();
    private readonly PackDelivery delivery;

    /// <summary>
    /// Built here because a field initializer cannot read web and folder.
    /// </summary>
    public PackOnDemandTests() => delivery = new(new Uri(web.Address, "packs"), new DataFolder(folder.Path));

    public void Dispose()
    {
        delivery.Dispose();
        web.Dispose();
        folder.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Pack_is_downloaded_with_its_first_asset()
    {
        Offer(Convert.ToHexString(SHA256.HashData(pack)));
        var sizes = new PADAddressables(delivery);
        // The address matches in upper case too, and the unknown name adds nothing, so the sum is
        // the length of one pack.
        Assert.Equal(pack.Length, Await(sizes.GetDownloadSizeAsync([Letter.ToUpperInvariant(), "nowhere"])));
        Assert.False(assets.Table.Contains("/etc/passwd"));

        Assert.Equal("Bring a rope.", Load().Result);

        // Nothing is missing, so the service is not needed.
        web.Dispose();
        Assert.Equal(0, Await(sizes.GetDownloadSizeAsync([Letter])));
    }

    [Fact]
    public void Damaged_pack_is_downloaded_again()
    {
        Offer(Convert.ToHexString(SHA256.HashData(pack)));
        var damaged = pack.ToArray();
        // A ZIP entry starts with 30 fixed bytes and its name, so this offset falls 10 bytes into
        // the packed text. The length stays the same, and a comparison of sizes would miss the
        // damage.
        damaged[Letter.Length + 40] ^= 0xff;
        File.WriteAllBytes(folder.File("packs/later.pack"), damaged);

        Assert.Equal("Bring a rope.", Load().Result);

        Assert.Equal(pack, File.ReadAllBytes(folder.File("packs/later.pack")));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("00ff")]
    public void Pack_with_a_wrong_hash_is_deleted(string? hash)
    {
        Offer(hash);

        Assert.Equal(DOXAError.LoadingError, Assert.IsType<DeliveryException>(Load().Failure).Error);

        // The pattern also catches partial files whose names begin with the name of the pack.
        Assert.Empty(Directory.GetFiles(folder.File("packs"), "later*"));
    }

    /// <summary>
    /// The first answer promises 999 bytes and sends none, the second refuses at once.
    /// </summary>
    [Theory]
    [InlineData("200 OK\r\nContent-Length: 999", DOXAError.NetworkError)]
    [InlineData("503 Service Unavailable\r\nContent-Length: 0", DOXAError.Unavailable)]
    public void Failed_download_is_attempted_three_times(string header, DOXAError expected)
    {
        Offer(Convert.ToHexString(SHA256.HashData(pack)));
        // Replaces the good answer that Offer registered for this path.
        web.Answer("/packs/later", header);

        Assert.Equal(expected, Assert.IsType<DeliveryException>(Load().Failure).Error);

        Assert.Equal(3, web.Asked.Count(path => path == "/packs/later"));
    }

    [Fact]
    public void Damaged_pack_list_is_logged_but_a_missing_one_is_not()
    {
        Assert.Empty(delivery.GetLastOffers());
        Assert.Empty(game.Log);

        Directory.CreateDirectory(folder.File("packs"));
        File.WriteAllText(folder.File("packs/offers.json"), "[{");

        Assert.Empty(delivery.GetLastOffers());
        Assert.Contains("list of packs", Assert.Single(game.Log).Message);
    }

    private static byte[] Pack()
    {
        using var bytes = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block must end before the
        // bytes are copied.
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create))
        using (var letter = new StreamWriter(archive.CreateEntry(Letter).Open()))
            letter.Write("Bring a rope.");
        return bytes.ToArray();
    }

    private void Offer(string? hash)
    {
        // The null entry has to be skipped, and the second address must not reach the asset table.
        PackOffer?[] offers = [null, new("later", pack.Length, hash) { Addresses = [Letter, "/etc/passwd"] }];
        web.Answer("/packs", "200 OK", JsonSerializer.SerializeToUtf8Bytes(offers)).Answer("/packs/later", "200 OK", pack);
        Await(delivery.GetOffers(default));
        var opening = new PackContents(delivery, assets).Open([]);
        Until(() => opening.IsCompleted);
    }

    private AssetHandle<string> Load()
    {
        var handle = assets.Load<string>(Letter);
        Until(() => handle.IsDone);
        return handle;
    }

    private T Await<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.Result;
    }

    private void Until(Func<bool> isDone) => TestWait.Until(isDone, () => game.Frame());
}
