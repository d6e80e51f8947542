namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Decides whether there is time to keep the map sharp while its camera moves. That makes frames slower, with few cores by more than half. It cannot
/// be told from the frames at rest by how much.
/// </summary>
internal sealed class TimeToFollow
{
    /// <summary>If a frame of a sharp walk takes more milliseconds, the map gets soft. That is 20 frames a second.</summary>
    private const double MaxTime = 50;

    /// <summary>It stays soft until a frame takes less than this at rest.</summary>
    private const double MaxRestTime = 33;

    /// <summary>So many frames after the camera has stopped, or has got sharp while it moves, their usual time is known.</summary>
    private const int FramesToJudge = 40;

    private bool wasResting;
    private int frames;

    public bool IsEnough { get; private set; } = true;

    /// <param name="usualTime">That of the last frames, in milliseconds.</param>
    /// <param name="isSharp">Whether the map has its full sharpness.</param>
    public void AddFrame(double usualTime, bool isResting, bool isSharp)
    {
        frames = isSharp && isResting == wasResting ? frames + 1 : 0;
        wasResting = isResting;
        if (frames > FramesToJudge)
            IsEnough = isResting ? IsEnough || usualTime < MaxRestTime : usualTime < MaxTime;
    }
}
