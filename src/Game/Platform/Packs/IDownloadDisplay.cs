namespace MorvaneWorld.Platform;

/// <summary>Shows the progress of a download that the start-up waits for.</summary>
public interface IDownloadDisplay
{
    /// <param name="onCancel">Called if the player cancels the download.</param>
    void ShowDownload(IDownload running, Action onCancel);

    void HideDownload();
}
