namespace MorvaneWorld.Platform;

/// <summary>Shows the progress of a download that the start-up waits for.</summary>
public interface IDownloadDisplay
{
    void ShowDownload(IDownload running);

    void HideDownload();
}
