using System.Diagnostics;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Startup;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Returns unused memory to the system, which stops all threads for about 50 ms. This happens once after the start, when the game is
/// playable, its music has been synthesised and there is no input, and later when another town has been loaded, or the system is low on
/// memory.
/// </summary>
internal sealed class MemoryTrimmer(Host host, GameBoot boot)
{
    private const double QuietSeconds = 4;
    private const double SecondsBetweenChecks = 10;

    /// <summary>
    /// Hysteresis: after memory was low, the load must fall below this fraction of the threshold. Otherwise a load around the threshold
    /// would trigger a cleanup each time.
    /// </summary>
    private const double Relief = 0.95;

    private long quietSince = Stopwatch.GetTimestamp();
    private long checkedAt = Stopwatch.GetTimestamp();
    private bool isStartCleaned;
    private bool wasPlaying;
    private bool isMemoryLow;

    public void Update()
    {
        if (!isStartCleaned && IsQuiet())
        {
            isStartCleaned = true;
            Clean();
        }

        // A jump to another town restarts the game. Its loading screen is shown until this frame ends.
        if (isStartCleaned && !wasPlaying && boot.IsPlaying)
            Clean();
        wasPlaying = boot.IsPlaying;

        if (Stopwatch.GetElapsedTime(checkedAt).TotalSeconds < SecondsBetweenChecks)
            return;
        checkedAt = Stopwatch.GetTimestamp();
        var memory = GC.GetGCMemoryInfo();
        var wasLow = isMemoryLow;
        isMemoryLow = memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes * (wasLow ? Relief : 1);
        if (!isMemoryLow || wasLow)
            return;
        host.ReportLowMemory();
        Clean();
    }

    private static void Clean()
    {
        var before = Environment.WorkingSet;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
        Log.Info(
            $"Memory: {before >> 20} MB before the cleanup, {Environment.WorkingSet >> 20} MB after, {GC.GetTotalMemory(false) >> 20} MB managed.");
    }

    private bool IsQuiet()
    {
        if (!boot.IsPlaying || SoundClip.IsMakingAny || host.Input.Touches.Count > 0)
            quietSince = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(quietSince).TotalSeconds >= QuietSeconds;
    }
}
