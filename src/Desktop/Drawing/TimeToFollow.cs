namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Decides whether there is time to keep the map sharp while its camera moves. That makes frames slower, with few cores by more than half. It cannot
/// be told from the frames at rest by how much.
/// </summary>
internal sealed class TimeToFollow
{
    /// <summary>If a frame of a sharp walk takes more milliseconds, the map gets soft. That is 20 frames a second.</summary>
    private const double MaxTime = 50;

    /// <summary>So many frames after the map has got sharp while its camera moves, their usual time is known.</summary>
    private const int FramesToJudge = 40;

    /// <summary>After so many frames at rest, there may be time again, because other programs can have taken it.</summary>
    private const int MinWait = 300;
    private const int MaxWait = 20_000;

    private int sharpFrames;
    private int waited;

    /// <summary>Doubles whenever there was no time again.</summary>
    private int neededWait = MinWait;

    public bool IsEnough { get; private set; } = true;

    /// <param name="usualTime">That of the last frames, in milliseconds.</param>
    /// <param name="isSharp">Whether the map has its full sharpness.</param>
    public void AddFrame(double usualTime, bool isResting, bool isSharp)
    {
        sharpFrames = isSharp && !isResting ? sharpFrames + 1 : 0;
        if (isResting && !IsEnough && ++waited >= neededWait)
        {
            IsEnough = true;
            neededWait = Math.Min(2 * neededWait, MaxWait);
        }
        else if (IsEnough && sharpFrames > FramesToJudge)
        {
            IsEnough = usualTime < MaxTime;
            waited = 0;
            if (IsEnough)
                neededWait = MinWait;
        }
    }
}
