namespace MorvaneWorld.Platform;

/// <summary>Shows the progress of a download that the start-up waits for.</summary>
public interface IDownloadDisplay
{
    /// <param name="onCancel">The player does not want to wait for it.</param>
    void ShowDownload(IDownload running, Action onCancel);

    void HideDownload();
}
