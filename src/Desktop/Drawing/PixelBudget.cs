namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// How many pixels the 3D picture gets where the processor draws it: as many as 30 frames a second allow. Slow frames reduce the number
/// within half a second. Fast ones increase it, soon at the beginning of a scene, and later only if they last. A change takes several
/// milliseconds, and a large one could be seen, so the number changes rarely, and by little once the scene has begun.
/// </summary>
internal sealed class PixelBudget
{
    /// <summary>How many times the pixels of the next lower step each step has.</summary>
    private const double StepFactor = 1.1;

    /// <summary>
    /// Part of a frame's time that does not depend on the number of pixels. Slow frames often have other reasons, so that a decrease assumes
    /// less.
    /// </summary>
    private const double FixedPart = 0.45;
    private const double FixedPartOfSlowFrames = 0.2;

    /// <summary>So many fast frames increase the number.</summary>
    private const int MinFastFrames = 60;
    private const int MaxFastFrames = 960;
    private const int FastFramesPerSlowOne = 2;

    /// <summary>The same at the beginning of a scene, which lasts for <see cref="BeginningTime"/>.</summary>
    private const int FirstFastFrames = 8;
    private const double BeginningTime = 5500;

    /// <summary>Most steps of an increase after the beginning.</summary>
    private const int MaxIncrease = 4;

    /// <summary>
    /// The number is reduced when frames took this much longer than they may. Each counts for at most <see cref="MaxDelay"/>, because single
    /// slow ones have other reasons, such as new parts of the map.
    /// </summary>
    private const double AllowedDelay = 65;
    private const double MaxDelay = 20;

    /// <summary>What a frame that is fast enough takes off.</summary>
    private const double RegainedDelay = 6;

    /// <summary>Frames in the first milliseconds of a scene do not count, because they load what it needs.</summary>
    private const double LoadingTime = 800;

    /// <summary>The last frames that decide about a change took so many milliseconds together, or there are fewer.</summary>
    private const double RecentTime = 300;

    /// <summary>Times since the last change.</summary>
    private readonly double[] recent = new double[10];
    private int recentFrames;
    private double sceneTime;
    private int fastFrames;
    private double delay;

    /// <summary>Doubles when the last increase was too much, so that a changing load does not let the steps alternate.</summary>
    private int neededFastFrames = MinFastFrames;

    /// <summary>By the last change.</summary>
    private bool wasIncreased;
    private int step;

    /// <summary>A frame may take this many milliseconds, including the game's logic, but not showing it, which takes about half of one.</summary>
    public required double MaxTime { get; init; }

    private double TargetTime => MaxTime - 1.5;

    /// <summary>So short that it stays below <see cref="MaxTime"/> on the next step. Otherwise the steps would alternate.</summary>
    private double FastTime => MaxTime - 2.2;

    /// <summary>The number before anything is known about the machine.</summary>
    public required int FirstPixels { get; init; }

    /// <summary>With fewer, the picture is too coarse, however slow the frames are.</summary>
    public int MinPixels { get; set; }

    /// <summary>Those of the window.</summary>
    public int MaxPixels { get; set; } = int.MaxValue;

    public int Pixels => (int)Math.Min(MaxPixels, Math.Max(MinPixels, FirstPixels * Math.Pow(StepFactor, step)));

    private int LowestStep => StepsFor((double)MinPixels / FirstPixels);

    private int HighestStep => Math.Max(LowestStep, StepsFor((double)MaxPixels / FirstPixels) + 1);

    /// <summary>Call it when another scene begins. It gets the number of the last one.</summary>
    public void BeginScene()
    {
        neededFastFrames = MinFastFrames;
        wasIncreased = false;
        sceneTime = 0;
        ForgetFrames();
    }

    /// <summary>
    /// Adds the duration of a frame that was drawn with <see cref="Pixels"/>. Leave out frames that prepared something for later ones, such as
    /// the first one with another number.
    /// </summary>
    public void Add(TimeSpan duration)
    {
        var time = duration.TotalMilliseconds;
        sceneTime += time;
        if (sceneTime < LoadingTime)
            return;
        // The field may lie outside the limits, so that a window that was small for a while gets all its pixels back.
        var current = Math.Clamp(step, LowestStep, HighestStep);
        var isBeginning = sceneTime < BeginningTime;
        recent[recentFrames++ % recent.Length] = time;
        delay = time > MaxTime ? delay + Math.Min(time - MaxTime, MaxDelay) : Math.Max(0, delay - RegainedDelay);
        fastFrames = time < FastTime && current < HighestStep ? fastFrames + 1 : Math.Max(0, fastFrames - FastFramesPerSlowOne);
        if (delay > AllowedDelay && current > LowestStep)
        {
            if (wasIncreased)
                neededFastFrames = Math.Min(2 * neededFastFrames, MaxFastFrames);
            wasIncreased = false;
            // A few slow frames in a row, such as those of an effect, cost only one step.
            ChangeTo(current + Math.Min(-1, StepsToTarget(TimeAt(0.3), FixedPartOfSlowFrames)));
        }
        else if (fastFrames >= (isBeginning ? FirstFastFrames : neededFastFrames))
        {
            if (wasIncreased)
                neededFastFrames = MinFastFrames;
            wasIncreased = true;
            ChangeTo(current + Math.Clamp(StepsToTarget(TimeAt(0.5), FixedPart), 1, isBeginning ? int.MaxValue : MaxIncrease));
        }
    }

    /// <summary>The time that this part of the last frames did not exceed.</summary>
    private double TimeAt(double part)
    {
        Span<double> times = stackalloc double[recent.Length];
        var count = 0;
        for (double total = 0; count < Math.Min(recentFrames, times.Length) && total < RecentTime; count++)
            total += times[count] = recent[(recentFrames - 1 - count) % recent.Length];
        times[..count].Sort();
        return times[(int)(count * part)];
    }

    /// <summary>The number of steps after which a frame that takes so long now takes <see cref="TargetTime"/>.</summary>
    private int StepsToTarget(double time, double fixedPart) => StepsFor((TargetTime / time - fixedPart) / (1 - fixedPart));

    /// <summary>The number of steps that multiplies the pixels by this, rounded down.</summary>
    private static int StepsFor(double factor) => (int)Math.Floor(Math.Log(Math.Max(factor, 0.01), StepFactor));

    private void ChangeTo(int newStep)
    {
        step = Math.Clamp(newStep, LowestStep, HighestStep);
        ForgetFrames();
    }

    private void ForgetFrames()
    {
        recentFrames = 0;
        fastFrames = 0;
        delay = 0;
    }
}
