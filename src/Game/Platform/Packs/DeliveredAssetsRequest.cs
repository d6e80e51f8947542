/*
 * Determines which packs are absent from the device, downloads them in sequence and reports
 * progress. GetDownloadSize must come before RetrieveAssets, since it fills the list to fetch and
 * creates the progress object; Watch then copies the shared byte count to that object about once a
 * second until the retrieval ends.
 */
using System.Collections;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

public sealed class DeliveredAssetsRequestFactory(PackDelivery delivery, PackContents contents) : IDOXAAssetsRequestFactory
{
    public IDOXAAssetsRequest Create(IReadOnlyList<string> packs) => new DeliveredAssetsRequest(delivery, contents, packs);
}

/// <summary>Gets packs from the delivery service, one after the other.</summary>
public sealed class DeliveredAssetsRequest(PackDelivery delivery, PackContents contents, IReadOnlyList<string> packs) : IDOXAAssetsRequest
{
    private const float SecondsBetweenUpdates = 1f;

    private IReadOnlyList<PackOffer> missing = [];
    private DOXADownload? download;
    private long received;

    public IDownload? Download => download;

    public bool CheckDownloadStatus() => packs.All(delivery.IsOnDevice);

    public async Task<long> GetDownloadSize(CancellationToken cancellation)
    {
        var offers = (await delivery.GetOffers(cancellation)).ToDictionary(offer => offer.Name);
        // The list is built at once, so a pack without an offer throws before any download starts.
        missing = [.. packs.Where(pack => !delivery.IsOnDevice(pack)).Select(pack => offers.GetValueOrDefault(pack)
            ?? throw new DeliveryException(DOXAError.Unavailable, $"Nobody delivers the pack \"{pack}\"."))];
        download = new DOXADownload(missing.Sum(pack => pack.Size));
        return download.DownloadSize;
    }

    public async Task RetrieveAssets(CancellationToken cancellation)
    {
        received = 0;
        var watching = RoutineRunner.PlayRoutine(Watch());
        try
        {
            // The callback adds increments, so the count spans packs: after one of 30 bytes and 20
            // bytes of the next it is 50.
            foreach (var pack in missing)
                await delivery.Fetch(pack, length => Interlocked.Add(ref received, length), cancellation);
            // Watch may not have seen the last bytes, so the full size is reported here.
            download?.UpdateProgress(download.DownloadSize);
        }
        finally
        {
            watching.Stop();
        }
    }

    public Task OpenPacks() => contents.Open(packs);

    private IEnumerator Watch()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenUpdates);
            download?.UpdateProgress(Interlocked.Read(ref received));
        }
    }
}
