using System.Diagnostics;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Bench;

/// <summary>Rides over the map for a minute and says how long each frame keeps the main thread, drawing itself left out.</summary>
internal static class MapRide
{
    private const int FramesASecond = 60;
    private const int Seconds = 60;

    public static void Run()
    {
        var time = new ManualTime();
        using var host = new Host(time);
        var map = GalleryEntry.Find("map")!;
        host.Boot = map.Open;
        host.Start();
        while (!map.IsReady)
        {
            Thread.Sleep(1);
            Step();
        }

        host.Input.PressKey(Key.W);
        host.Input.PressKey(Key.Space);
        var frames = new double[FramesASecond * Seconds];
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames.Length; i++)
        {
            // At the pace of a real game, so that the background has its time too.
            var start = Stopwatch.GetTimestamp();
            Step();
            frames[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            var rest = 1000.0 / FramesASecond - frames[i];
            if (rest > 0)
                Thread.Sleep(TimeSpan.FromMilliseconds(rest));
        }

        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        Array.Sort(frames);
        Console.WriteLine($"A ride of {Seconds} s: half of the frames under {frames[frames.Length / 2]:0.0} ms, 99 % under {frames[frames.Length * 99 / 100]:0.0} ms, the longest {frames[^1]:0.0} ms.");
        Console.WriteLine($"{garbage / frames.Length / 1024} KB of garbage a frame; {Process.GetCurrentProcess().WorkingSet64 >> 20} MB of memory.");

        void Step()
        {
            time.Advance(1.0 / FramesASecond);
            host.Frame();
            host.Picture.Collect(host.Clock);
        }
    }
}
