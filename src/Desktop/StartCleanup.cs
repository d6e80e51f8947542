using System.Diagnostics;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Startup;

namespace MorvaneWorld.Desktop;

/// <summary>
/// Returns the garbage of the start to the system, once: when the game is playable, its music is composed and the player has left
/// the pointer alone for a moment. It stops all threads for about 50 ms.
/// </summary>
internal sealed class StartCleanup(Host host, GameBoot boot)
{
    private const double QuietSeconds = 4;

    private long quietSince = Stopwatch.GetTimestamp();
    private bool isDone;

    public void Update()
    {
        if (isDone)
            return;
        if (!boot.IsPlaying || SoundClip.IsMakingAny || host.Input.Touches.Count > 0)
            quietSince = Stopwatch.GetTimestamp();
        if (Stopwatch.GetElapsedTime(quietSince).TotalSeconds < QuietSeconds)
            return;
        isDone = true;
        var before = Environment.WorkingSet;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
        Log.Info($"Memory: {before >> 20} MB before the cleanup, {Environment.WorkingSet >> 20} MB after, {GC.GetTotalMemory(false) >> 20} MB managed.");
    }
}
