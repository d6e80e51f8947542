namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// How many pixels the 3D picture gets where the processor draws it: as many as 30 frames a second allow. A change takes several milliseconds and
/// could be seen, so the number changes rarely. Slow frames reduce it within half a second. It increases only if even the slowest frames of the
/// last seconds leave time for it, because the same scene takes longer whenever its camera rests, or another program is busy.
/// </summary>
internal sealed class PixelBudget
{
    /// <summary>
    /// A frame should take so many milliseconds, including the game's logic, but not showing it, which takes about half of one. A little less than
    /// a thirtieth of a second, because effects and new parts of the map make some frames slower.
    /// </summary>
    private const double TargetTime = 31.5;

    /// <summary>The number is reduced if frames take longer. That is 28 frames a second.</summary>
    private const double SlowTime = 35;

    /// <summary>How many times the pixels of the next lower step each step has.</summary>
    private const double StepFactor = 1.1;

    /// <summary>
    /// Part of a frame's time that does not depend on the number of pixels. Decreases assume less, because they would be too large otherwise.
    /// </summary>
    private const double FixedPart = 0.6;
    private const double FixedPartOfSlowFrames = 0.45;

    /// <summary>
    /// An increase has at least so many steps, because fewer are not worth it, and at most so many, because more would be seen. Only a guess may
    /// increase by more.
    /// </summary>
    private const int MinIncrease = 2;
    private const int MaxIncrease = 4;

    /// <summary>It comes after so many milliseconds in which all frames were fast enough for it.</summary>
    private const double MinWait = 1800;
    private const double MaxWait = 60_000;

    /// <summary>
    /// Until the first scene has lasted so long, or was slow, the speed of the machine is not known. Increases come at once then, and may be larger.
    /// </summary>
    private const double BeginningTime = 3000;

    /// <summary>
    /// The number is reduced when frames took this much longer than <see cref="SlowTime"/>. Each counts for at least <see cref="MinDelay"/>, and for
    /// at most <see cref="MaxDelay"/>, because single slow ones have other reasons, such as new parts of the map.
    /// </summary>
    private const double AllowedDelay = 65;
    private const double MinDelay = 5;
    private const double MaxDelay = 20;

    /// <summary>What a frame that is fast enough takes off.</summary>
    private const double RegainedDelay = 6;

    /// <summary>Frames in the first milliseconds of a scene do not count, because they load what it needs.</summary>
    private const double LoadingTime = 800;

    /// <summary>The last frames that decide about a decrease took so many milliseconds together, or there are fewer.</summary>
    private const double RecentTime = 300;

    /// <summary>Times since the last change, and those that the slowest frames of the scene would have taken.</summary>
    private readonly (double Actual, double Slowest)[] recent = new (double, double)[20];
    private int frames;

    /// <summary>For how long all frames have been fast enough for an increase, and the time of one in the slowest half second of these.</summary>
    private double waited;
    private double slowest;
    private double delay;
    private double sceneTime;

    /// <summary>Whether the number is still a guess.</summary>
    private bool isGuess = true;

    /// <summary>Doubles when the last increase was too much, so that a changing load does not let the steps alternate.</summary>
    private double neededWait = MinWait;

    /// <summary>By the last change.</summary>
    private bool wasIncreased;
    private int step;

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
        sceneTime = 0;
        ForgetFrames();
    }

    /// <summary>
    /// Adds the duration of a frame that was drawn with <see cref="Pixels"/>. Leave out frames that prepared something for later ones, such as
    /// the first one with another number.
    /// </summary>
    /// <param name="slowdown">
    /// How many times longer other frames of the scene take, which come and go. There must be time for these, or the number would change each time.
    /// </param>
    public void Add(TimeSpan duration, double slowdown = 1)
    {
        var time = duration.TotalMilliseconds;
        sceneTime += time;
        if (sceneTime < LoadingTime)
            return;
        // The field may lie outside the limits, so that a window that was small for a while gets all its pixels back.
        var current = Math.Clamp(step, LowestStep, HighestStep);
        isGuess &= sceneTime < BeginningTime;
        recent[frames++ % recent.Length] = (time, slowdown * time);
        delay = time > SlowTime ? delay + Math.Clamp(time - SlowTime, MinDelay, MaxDelay) : Math.Max(0, delay - RegainedDelay);
        if (delay > AllowedDelay && current > LowestStep)
        {
            if (wasIncreased)
                neededWait = Math.Min(2 * neededWait, MaxWait);
            wasIncreased = isGuess = false;
            // A few slow frames in a row, such as those of an effect, cost only one step.
            ChangeTo(current + Math.Min(-1, StepsToTarget(TimeAt(0.3, RecentTime, ofSlowest: false), FixedPartOfSlowFrames)));
        }
        else if (frames % recent.Length == 0 && current < HighestStep)
        {
            ConsiderIncrease(current);
        }
    }

    /// <summary>Call it when <see cref="recent"/> has been filled again, which takes about half a second.</summary>
    private void ConsiderIncrease(int current)
    {
        var usual = TimeAt(0.5, double.MaxValue, ofSlowest: true);
        if (StepsToTarget(usual, FixedPart) < MinIncrease)
        {
            waited = slowest = 0;
            return;
        }

        waited += TimeAt(0.5, double.MaxValue, ofSlowest: false) * recent.Length;
        slowest = Math.Max(slowest, usual);
        if (!isGuess && waited < neededWait)
            return;
        if (wasIncreased)
            neededWait = MinWait;
        wasIncreased = !isGuess;
        ChangeTo(current + Math.Min(StepsToTarget(slowest, FixedPart), isGuess ? int.MaxValue : MaxIncrease));
    }

    /// <summary>The time that this part of the last frames did not exceed. They took <paramref name="totalTime"/> together, or less.</summary>
    private double TimeAt(double part, double totalTime, bool ofSlowest)
    {
        Span<double> times = stackalloc double[recent.Length];
        var count = 0;
        for (double total = 0; count < Math.Min(frames, times.Length) && total < totalTime; count++)
        {
            var (actual, slowest) = recent[(frames - 1 - count) % recent.Length];
            total += actual;
            times[count] = ofSlowest ? slowest : actual;
        }

        times[..count].Sort();
        return times[(int)(count * part)];
    }

    /// <summary>The number of steps after which a frame that takes so long now takes <see cref="TargetTime"/>.</summary>
    private static int StepsToTarget(double time, double fixedPart) => StepsFor((TargetTime / time - fixedPart) / (1 - fixedPart));

    /// <summary>The number of steps that multiplies the pixels by this, rounded down.</summary>
    private static int StepsFor(double factor) => (int)Math.Floor(Math.Log(Math.Max(factor, 0.01), StepFactor));

    private void ChangeTo(int newStep)
    {
        step = Math.Clamp(newStep, LowestStep, HighestStep);
        ForgetFrames();
    }

    private void ForgetFrames()
    {
        frames = 0;
        waited = 0;
        slowest = 0;
        delay = 0;
    }
}
