using System.Diagnostics;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Startup;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Returns garbage to the system, which stops all threads for about 50 ms: once after the start, when the game is playable, its
/// music is composed and the player has left the pointer alone for a moment, and again whenever the machine runs out of memory.
/// </summary>
internal sealed class MemoryTrimmer(Host host, GameBoot boot)
{
    private const double QuietSeconds = 4;
    private const double SecondsBetweenChecks = 10;

    /// <summary>Memory counts as low until this much of the threshold: a load about the threshold must not clean all the time.</summary>
    private const double Relief = 0.95;

    private long quietSince = Stopwatch.GetTimestamp();
    private long checkedAt = Stopwatch.GetTimestamp();
    private bool isStartCleaned;
    private bool isMemoryLow;

    public void Update()
    {
        if (!isStartCleaned && IsQuiet())
        {
            isStartCleaned = true;
            Clean();
        }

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
