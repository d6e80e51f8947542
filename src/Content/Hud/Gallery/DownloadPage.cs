/*
 * Shows the download window in the gallery, with an unfinished download that its button can pause
 * and resume.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Hud;

namespace MorvaneWorld.Content.Hud;

public sealed class DownloadPage : WindowPage
{
    public override string Name => "download";

    public override string About => "A download that goes on while one plays";

    protected override IWindowContent Content
    {
        get
        {
            // With 18 of 50 parts done, the progress is 36 percent.
            var download = new DOXADownload(50 << 20);
            download.UpdateProgress(18 << 20);
            return new DownloadWindowData(download, OnToggle: isRunning => download.TogglePause(!isRunning));
        }
    }
}
