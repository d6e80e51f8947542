/*
 * Logs running totals since the process began, not since the previous milestone, so a phase's cost
 * is the difference between two lines.
 */
using System.Diagnostics;
using System.Runtime;

namespace MorvaneWorld.Desktop;

/// <summary>Logs the duration of the start-up phases and the memory that they needed.</summary>
internal static class StartLog
{
    public const string FirstFrame = "First frame";
    public const string Playable = "Playable";

    public static void Reached(string milestone)
    {
        if (!Log.ShowsInfo)
            return;
        using var process = Process.GetCurrentProcess();
        // StartTime is in local time, so it must be subtracted from Now, not UtcNow.
        var wall = DateTime.Now - process.StartTime;
        // Summed over all threads, so it can exceed the elapsed time: four busy for 1 s give 4 s.
        var cpu = Environment.CpuUsage.TotalTime;
        Log.Info(
            $"{milestone} after {wall.TotalSeconds:0.00} s and {cpu.TotalSeconds:0.00} s of processor time: {JitInfo.GetCompiledMethodCount()} "
            + $"methods compiled, {GC.GetTotalAllocatedBytes() >> 20} MB allocated, {GC.CollectionCount(0)} garbage collections, "
            + $"at most {process.PeakWorkingSet64 >> 20} MB of memory.");
    }
}
