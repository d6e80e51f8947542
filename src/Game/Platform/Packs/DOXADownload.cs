namespace MorvaneWorld.Platform;

/// <summary>A download in progress, for progress displays. Sizes are in bytes.</summary>
public interface IDownload
{
    event Action? OnUpdate;

    /// <summary>True while it waits for an unmetered network.</summary>
    bool IsPaused { get; }

    long DownloadSize { get; }

    long DownloadedSize { get; }

    /// <summary>Bytes per second.</summary>
    long DownloadSpeed { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }
}

public sealed class DOXADownload(long downloadSize) : IDownload
{
    /// <summary>Minimum time in seconds to measure the speed.</summary>
    private const double MinMeasureTime = 0.5;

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
        DownloadSpeed = seconds < MinMeasureTime ? 0 : (long)Math.Round((downloaded - DownloadedSize) / seconds);
        DownloadedSize = downloaded;
        lastUpdateTime = now;
        OnUpdate?.Invoke();
    }
}
