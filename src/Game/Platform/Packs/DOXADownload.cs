namespace MorvaneWorld.Platform;

/// <summary>A running download, as progress displays see it. Sizes are in bytes.</summary>
public interface IDownload
{
    event Action? OnUpdate;

    /// <summary>It waits for a network that does not cost by the byte.</summary>
    bool IsPaused { get; }

    long DownloadSize { get; }

    long DownloadedSize { get; }

    /// <summary>A second.</summary>
    long DownloadSpeed { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }
}

public sealed class DOXADownload(long downloadSize) : IDownload
{
    /// <summary>A speed measured over less says nothing.</summary>
    private const double ShortestMeasure = 0.5;

    private double lastUpdateTime = Host.Current.Clock.RealTime;

    public event Action? OnUpdate;

    public bool IsPaused { get; private set; }

    public long DownloadSize { get; } = downloadSize;

    public long DownloadedSize { get; private set; }

    public long DownloadSpeed { get; private set; }

    public float Progress => DownloadSize == 0 ? 1f : (float)((double)DownloadedSize / DownloadSize);

    public void TogglePause(bool isPaused)
    {
        IsPaused = isPaused;
        OnUpdate?.Invoke();
    }

    public void UpdateProgress(long downloaded)
    {
        if (downloaded == DownloadedSize)
            return;
        var now = Host.Current.Clock.RealTime;
        var seconds = now - lastUpdateTime;
        DownloadSpeed = seconds < ShortestMeasure ? 0 : (long)Math.Round((downloaded - DownloadedSize) / seconds);
        (DownloadedSize, lastUpdateTime) = (downloaded, now);
        OnUpdate?.Invoke();
    }
}
