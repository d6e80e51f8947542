namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// How many pixels the 3D picture gets where the processor draws it, so that the game shows 40 frames a second or more. Slow frames reduce
/// the number within half a second, fast ones increase it slowly. It changes in small steps, which are not visible in motion.
/// </summary>
internal sealed class PixelBudget
{
    /// <summary>How many times the pixels of the next lower step each step has.</summary>
    private const double StepFactor = 1.2;

    /// <summary>Part of a slow frame's time that does not depend on the number of pixels.</summary>
    private const double FixedPart = 0.2;

    private const int MinFastFrames = 60;
    private const int MaxFastFrames = 960;
    private const int FastFramesPerSlowOne = 3;

    /// <summary>Drawing may take this long. The game and the window system need a few milliseconds more.</summary>
    private static readonly TimeSpan MaxTime = TimeSpan.FromMilliseconds(21);

    private static readonly TimeSpan TargetTime = TimeSpan.FromMilliseconds(20);

    /// <summary>So short that it stays below <see cref="MaxTime"/> on the next step. Otherwise the steps would alternate.</summary>
    private static readonly TimeSpan FastTime = TimeSpan.FromMilliseconds(17);

    /// <summary>Frames that take longer change the number by more than one step.</summary>
    private static readonly TimeSpan StepTime = TimeSpan.FromMilliseconds(60);

    private readonly TimeSpan[] recent = new TimeSpan[6];
    private int next;
    private int fastFrames;

    /// <summary>
    /// So many fast frames increase the number. Doubles when the last increase was too much, so that a changing load does not let the steps
    /// alternate.
    /// </summary>
    private int neededFastFrames = MinFastFrames;

    /// <summary>By the last change.</summary>
    private bool wasIncreased;
    private int step = int.MaxValue;
    private int targetStep = int.MaxValue;

    /// <summary>With fewer, the scene is too coarse.</summary>
    public int MinPixels { get; set; } = 350_000;

    /// <summary>The limit of the quality tier and of the window.</summary>
    public int MaxPixels { get; set; } = int.MaxValue;

    public int Pixels => (int)Math.Min(MaxPixels, MinPixels * Math.Pow(StepFactor, step));

    private int LastStep => Math.Max(0, (int)Math.Ceiling(Math.Log((double)MaxPixels / MinPixels, StepFactor)));

    /// <summary>Adds the time that it took to draw a frame with <see cref="Pixels"/>.</summary>
    public void Add(TimeSpan time)
    {
        // The fields may lie above the last step, so that a window that was small for a while gets all its pixels back.
        var current = Math.Min(step, LastStep);
        var target = Math.Min(targetStep, LastStep);
        if (current != target)
        {
            var change = 1 + (int)(time / StepTime);
            step = current + Math.Clamp(target - current, -change, change);
            return;
        }

        recent[next++ % recent.Length] = time;
        fastFrames = time < FastTime && current < LastStep ? fastFrames + 1 : Math.Max(0, fastFrames - FastFramesPerSlowOne);
        // Four of six frames take at least this long. Up to three slow ones have other reasons, such as new parts of the map.
        Span<TimeSpan> sorted = stackalloc TimeSpan[recent.Length];
        recent.CopyTo(sorted);
        sorted.Sort();
        var usual = sorted[2];
        if (usual > MaxTime)
        {
            if (wasIncreased)
                neededFastFrames = Math.Min(2 * neededFastFrames, MaxFastFrames);
            wasIncreased = false;
            ChangeTo(current + Math.Min(-1, StepsFor((TargetTime / usual - FixedPart) / (1 - FixedPart))));
        }
        else if (fastFrames >= neededFastFrames)
        {
            if (wasIncreased)
                neededFastFrames = MinFastFrames;
            wasIncreased = true;
            ChangeTo(current + 1);
        }
    }

    /// <summary>The number of steps that multiplies the pixels by this, rounded down.</summary>
    private static int StepsFor(double factor) => (int)Math.Floor(Math.Log(Math.Max(factor, 0.01), StepFactor));

    private void ChangeTo(int newStep)
    {
        targetStep = Math.Clamp(newStep, 0, LastStep);
        fastFrames = 0;
        Array.Clear(recent);
    }
}
