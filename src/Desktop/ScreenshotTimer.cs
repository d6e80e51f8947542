using MorvaneWorld.Desktop.Drawing;

namespace MorvaneWorld.Desktop;

/// <summary>Saves a screenshot when some frames have been drawn since the start was ready. Then the program ends.</summary>
/// <param name="skipsFrames">Draws only the last frames before the screenshot.</param>
internal sealed class ScreenshotTimer(WindowedHost shown, IStart start, string file, int frames, bool skipsFrames)
{
    /// <summary>The first frames are delayed by this, so that other threads can load the content.</summary>
    private const int LoadingMilliseconds = 50;

    private const int LoadingFrames = 60;

    /// <summary>Frames drawn before the screenshot, because some effects need the previous ones.</summary>
    private const int DrawnFrames = 4;

    private int waited;

    /// <summary>To be called after each frame. Returns true when the program can end.</summary>
    public bool Update()
    {
        // A page without one of its services would never be ready.
        if (start.ExitCode != 0)
            return true;
        shown.SkipsScreen = skipsFrames && waited < frames - DrawnFrames;
        if (shown.SkipsScreen && waited < LoadingFrames)
            Thread.Sleep(LoadingMilliseconds);
        if (!start.IsReady || ++waited < frames)
            return false;
        using var picture = shown.TakePicture();
        Screenshot.Save(picture, file);
        return true;
    }
}
