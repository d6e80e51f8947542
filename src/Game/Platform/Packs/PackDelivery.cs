using System.Net;
using System.Security.Cryptography;
using System.Text.Json;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Platform;

/// <summary>
/// Downloads packs into the data folder. A pack appears there only after its size and hash have been verified. Packs contain only data, no
/// code.
/// </summary>
/// <param name="service">Address of the list of packs. Each pack is at this address followed by its name.</param>
public sealed class PackDelivery(Uri service, DataFolder dataFolder) : IDisposable
{
    private const string Unfinished = ".part";
    private const int MaxListSize = 16 * 1024 * 1024;

    private readonly HttpClient http = DirectConnection.NewHttpClient(TimeSpan.FromSeconds(20), MaxListSize);

    public bool IsOnDevice(string pack) => File.Exists(FileOf(pack));

    /// <summary>Whether the pack is on the device and has the offered size and hash. Reads the whole file.</summary>
    public bool IsIntact(PackOffer pack)
    {
        if (!IsOnDevice(pack.Name))
            return false;
        using var file = File.OpenRead(FileOf(pack.Name));
        return file.Length == pack.Size && IsHashOf(pack, Convert.ToHexStringLower(SHA256.HashData(file)));
    }

    private string OffersFile => dataFolder.File("packs/offers.json");

    public Task<IReadOnlyList<PackOffer>> GetOffers(CancellationToken cancellation) => Deliver(async () =>
    {
        var document = await http.GetByteArrayAsync(service, cancellation);
        var offers = ReadOffers(document);
        Directory.CreateDirectory(dataFolder.File("packs"));
        SafeFile.Write(OffersFile, document);
        return offers;
    }, cancellation);

    /// <summary>The result of the last request to the service, which may be from an earlier run.</summary>
    public IReadOnlyList<PackOffer> GetLastOffers()
    {
        try
        {
            return File.Exists(OffersFile) ? ReadOffers(File.ReadAllBytes(OffersFile)) : [];
        }
        catch (Exception exception) when (exception is IOException or JsonException)
        {
            Log.Warning($"The list of packs cannot be read: {exception.Message}");
            return [];
        }
    }

    /// <param name="received">Called with the number of bytes received, on other threads.</param>
    public Task Fetch(PackOffer pack, Action<int> received, CancellationToken cancellation) => Deliver(async () =>
    {
        Directory.CreateDirectory(dataFolder.File("packs"));
        var unfinished = FileOf(pack.Name) + Unfinished;
        try
        {
            // Not overwritten, because it may be a link to another file.
            File.Delete(unfinished);
            await using (var file = new FileStream(unfinished, FileMode.CreateNew))
            {
                if (!IsHashOf(pack, await Download(pack, file, received, cancellation)))
                    throw new DeliveryException(DOXAError.LoadingError, $"The pack \"{pack.Name}\" does not match the offered size and hash.");
            }

            File.Move(unfinished, FileOf(pack.Name), overwrite: true);
            MWLogger.Log(MWLoggerGroup.PAD, $"{pack.Name} was downloaded, {pack.Size} bytes");
            return true;
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }, cancellation);

    public Uri AddressOf(PackOffer pack) => new($"{service.ToString().TrimEnd('/')}/{Uri.EscapeDataString(pack.Name)}");

    public void Dispose() => http.Dispose();

    /// <summary>Only the file name is used, so that a name from the service cannot contain a path.</summary>
    internal string FileOf(string pack) => dataFolder.File($"packs/{Path.GetFileName(pack)}.pack");

    private static bool IsHashOf(PackOffer pack, string hash) => hash.Equals(pack.Hash, StringComparison.OrdinalIgnoreCase);

    private static IReadOnlyList<PackOffer> ReadOffers(byte[] document) =>
    [
        .. (JsonSerializer.Deserialize<PackOffer?[]>(document, JsonSerializerOptions.Web) ?? []).OfType<PackOffer>()
            .Where(offer => offer is { Name: not null, Addresses: not null, Size: >= 0 }).DistinctBy(offer => offer.Name),
    ];

    /// <summary>Downloads a pack and returns its hash.</summary>
    private async Task<string> Download(PackOffer pack, Stream file, Action<int> received, CancellationToken cancellation)
    {
        using var response = await http.GetAsync(AddressOf(pack), HttpCompletionOption.ResponseHeadersRead, cancellation);
        response.EnsureSuccessStatusCode();
        await using var stream = await response.Content.ReadAsStreamAsync(cancellation);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var buffer = new byte[64 * 1024];
        for (var left = pack.Size; left >= 0;)
        {
            var length = await stream.ReadAsync(buffer, cancellation).AsTask().WaitAsync(http.Timeout, cancellation);
            if (length == 0)
                break;
            // If there is more data than offered, stop reading. The hash will not match.
            left -= length;
            hash.AppendData(buffer, 0, length);
            await file.WriteAsync(buffer.AsMemory(0, length), cancellation);
            received(length);
        }

        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    /// <summary>Runs on a background thread and converts exceptions to a <see cref="DeliveryException"/>.</summary>
    private static Task<T> Deliver<T>(Func<Task<T>> work, CancellationToken cancellation) => Task.Run(async () =>
    {
        try
        {
            return await work();
        }
        catch (Exception exception) when (exception is not DeliveryException && !cancellation.IsCancellationRequested)
        {
            throw new DeliveryException(ErrorOf(exception), exception.Message, exception);
        }
    });

    private static DOXAError ErrorOf(Exception exception) => exception switch
    {
        HttpRequestException { StatusCode: HttpStatusCode.Forbidden or HttpStatusCode.Unauthorized } => DOXAError.AccessDenied,
        HttpRequestException { StatusCode: not null } => DOXAError.Unavailable,
        HttpRequestException or HttpIOException or TimeoutException or OperationCanceledException => DOXAError.NetworkError,
        _ when StorageEvent.IsDiskFull(exception) => DOXAError.InsufficientStorage,
        IOException { InnerException: System.Net.Sockets.SocketException } => DOXAError.NetworkError,
        UnauthorizedAccessException => DOXAError.AccessDenied,
        JsonException => DOXAError.Unavailable,
        _ => DOXAError.InternalError,
    };
}
