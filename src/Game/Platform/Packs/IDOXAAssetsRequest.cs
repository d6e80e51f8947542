namespace MorvaneWorld.Platform;

/// <summary>A request for asset packs that are not included in the program.</summary>
public interface IDOXAAssetsRequest
{
    /// <summary>The progress of <see cref="RetrieveAssets"/>; null until the size is known.</summary>
    IDownload? Download { get; }

    /// <summary>True while the download waits because the network is metered and the player has not allowed its use.</summary>
    bool IsWaitingForWiFi { get; }

    Action? OnWiFiStatusChanged { get; set; }

    /// <summary>Whether every pack is on the device.</summary>
    bool CheckDownloadStatus();

    /// <summary>Size of the missing packs in bytes. Throws a <see cref="DeliveryException"/>.</summary>
    Task<long> GetDownloadSize(CancellationToken cancellation);

    /// <summary>Downloads the missing packs. Throws a <see cref="DeliveryException"/>; packs that are already complete are kept.</summary>
    Task RetrieveAssets(CancellationToken cancellation);

    /// <summary>Asks the player for permission to use a metered network, once per request.</summary>
    void PromptForCellularData();

    /// <summary>Makes the assets in the packs available by their addresses.</summary>
    Task OpenPacks();
}

public interface IDOXAAssetsRequestFactory
{
    IDOXAAssetsRequest Create(IReadOnlyList<string> packs);
}

/// <summary>Used if all assets are included in the program.</summary>
public sealed class FakeDOXAAssetsRequestFactory : IDOXAAssetsRequestFactory
{
    public IDOXAAssetsRequest Create(IReadOnlyList<string> packs) => new Request();

    private sealed class Request : IDOXAAssetsRequest
    {
        public IDownload? Download => null;

        public bool IsWaitingForWiFi => false;

        public Action? OnWiFiStatusChanged { get; set; }

        public bool CheckDownloadStatus() => true;

        public Task<long> GetDownloadSize(CancellationToken cancellation) => Task.FromResult(0L);

        public Task RetrieveAssets(CancellationToken cancellation) => Task.CompletedTask;

        public void PromptForCellularData()
        {
        }

        public Task OpenPacks() => Task.CompletedTask;
    }
}
