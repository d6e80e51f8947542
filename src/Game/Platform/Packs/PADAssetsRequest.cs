/*
 * Downloads those of the requested packs that are not on the device and reports the progress.
 * GetDownloadSize has to run before RetrieveAssets, because it fills the list of missing packs
 * that RetrieveAssets goes through. Meanwhile the Watch routine publishes the byte count about
 * once a second and ends the wait that begins when consent is missing. OpenPacks then makes the
 * contents of the packs available as assets.
 */
using System.Collections;

namespace MorvaneWorld.Platform;

public sealed class PADAssetsRequestFactory(PackDelivery delivery, PackContents contents, MobileDataConsent consent)
    : IDOXAAssetsRequestFactory
{
    public IDOXAAssetsRequest Create(IReadOnlyList<string> packs) => new PADAssetsRequest(delivery, contents, consent, packs);
}

/// <summary>Downloads packs from the delivery service, one after the other.</summary>
public sealed class PADAssetsRequest(
    PackDelivery delivery, PackContents contents, MobileDataConsent consent, IReadOnlyList<string> packs)
    : IDOXAAssetsRequest
{
    private const float SecondsBetweenUpdates = 1f;

    private IReadOnlyList<PackOffer> missing = [];
    private DOXADownload? download;
    /// <summary>
    /// Set when the download starts to wait. Watch completes it, which lets the loop in
    /// RetrieveAssets continue.
    /// </summary>
    private TaskCompletionSource? wiFi;
    private long received;
    private bool hasPrompted;

    public IDownload? Download => download;

    public bool IsWaitingForWiFi => wiFi is not null;

    public Action? OnWiFiStatusChanged { get; set; }

    public bool CheckDownloadStatus() => packs.All(delivery.IsOnDevice);

    public async Task<long> GetDownloadSize(CancellationToken cancellation)
    {
        var offers = (await delivery.GetOffers(cancellation)).ToDictionary(offer => offer.Name);
        // A missing pack without an offer fails the whole request here, before anything is
        // downloaded.
        missing = [.. packs.Where(pack => !delivery.IsOnDevice(pack)).Select(pack => offers.GetValueOrDefault(pack)
            ?? throw new DeliveryException(DOXAError.Unavailable, $"The service does not offer the pack \"{pack}\"."))];
        download = new DOXADownload(missing.Sum(pack => pack.Size));
        return download.DownloadSize;
    }

    public async Task RetrieveAssets(CancellationToken cancellation)
    {
        received = 0;
        var watching = RoutineRunner.PlayRoutine(Watch());
        try
        {
            foreach (var pack in missing)
            {
                if (consent.IsMissing)
                    await WaitForWiFi().WaitAsync(cancellation);
                // The callback runs on other threads, so the count is changed and read with
                // Interlocked.
                await delivery.Fetch(pack, length => Interlocked.Add(ref received, length), cancellation);
            }

            // Watch may be a second behind when the last pack arrives, so the full size is
            // reported here.
            download?.UpdateProgress(download.DownloadSize);
        }
        finally
        {
            watching.Stop();
        }
    }

    public void PromptForCellularData()
    {
        // With 30 of 100 bytes received, the player is asked about the remaining 70.
        if (!hasPrompted && download is not null)
            consent.Ask(download.DownloadSize - Interlocked.Read(ref received));
        hasPrompted = true;
    }

    public Task OpenPacks() => contents.Open(packs);

    private Task WaitForWiFi()
    {
        var waiting = new TaskCompletionSource();
        SetWaiting(waiting);
        return waiting.Task;
    }

    private void SetWaiting(TaskCompletionSource? waiting)
    {
        wiFi = waiting;
        download?.TogglePause(IsWaitingForWiFi);
        OnWiFiStatusChanged?.Invoke();
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenUpdates);
            download?.UpdateProgress(Interlocked.Read(ref received));
            if (wiFi is not { } waiting || consent.IsMissing)
                continue;
            // The waiting state is cleared before SetResult, because the download may continue as
            // soon as the task completes.
            consent.Withdraw();
            SetWaiting(null);
            waiting.SetResult();
        }
    }
}
