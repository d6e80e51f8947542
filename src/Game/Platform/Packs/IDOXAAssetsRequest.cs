namespace MorvaneWorld.Platform;

/// <summary>Asks for packs of assets that did not come with the program.</summary>
public interface IDOXAAssetsRequest
{
    /// <summary>How far <see cref="RetrieveAssets"/> is; nothing before the size is known.</summary>
    IDownload? Download { get; }

    /// <summary>The download stands still: the network costs by the byte, and the player has not allowed that.</summary>
    bool IsWaitingForWiFi { get; }

    Action? OnWiFiStatusChanged { get; set; }

    /// <summary>Whether every pack is on the device.</summary>
    bool CheckDownloadStatus();

    /// <summary>Of those that are missing, in bytes. Fails with a <see cref="DeliveryException"/>.</summary>
    Task<long> GetDownloadSize(CancellationToken cancellation);

    /// <summary>Fetches those that are missing. Fails with a <see cref="DeliveryException"/>; what has come by then stays.</summary>
    Task RetrieveAssets(CancellationToken cancellation);

    /// <summary>Asks the player whether it may go on without Wi-Fi; once a request.</summary>
    void PromptForCellularData();

    /// <summary>Lets the assets in the packs be found by their addresses.</summary>
    Task OpenPacks();
}

public interface IDOXAAssetsRequestFactory
{
    IDOXAAssetsRequest Create(IReadOnlyList<string> packs);
}

/// <summary>For a program that brought everything along.</summary>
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
