using System.Diagnostics;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Bench;

/// <summary>
/// Rides through the streets for a minute, and measures the main thread's time per frame without drawing. Also checks that no woods appear
/// or disappear in view.
/// </summary>
internal static class MapRide
{
    private const int FramesASecond = 60;
    private const int Seconds = 60;

    /// <summary>Width of a window of 1920 × 1080 relative to the game's screen.</summary>
    private const float Widening = 3.85f;

    /// <param name="extract">A map file, if the ride is not through the generated land.</param>
    /// <param name="start">The gallery page at whose place the ride begins, in generated land.</param>
    public static void Run(string? extract, string start = "map")
    {
        var woods = new PopInDetector();
        var time = new ManualTime();
        using var host = new Host(time);
        host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, Widening);
        var page = extract is null ? (MapPages)GalleryEntry.Find(start)! : new MapPages { Source = WorldMap.Open(extract) };
        host.Boot = page.Open;
        host.Start();
        while (!page.IsReady)
            Frame();

        // Two seconds for background work after the start.
        for (var i = 0; i < 2 * FramesASecond; i++)
            Frame();

        var walker = page.Scope.Resolve<Walker>();
        var streets = page.Scope.Resolve<MapModule>().Streets!;
        var frames = new double[FramesASecond * Seconds];
        var building = TimeSpan.Zero;
        var ridden = 0.0;
        var legs = 0;
        var garbage = GC.GetAllocatedBytesForCurrentThread();
        host.Input.PressKey(Key.Space);
        for (var i = 0; i < frames.Length; i++)
        {
            var from = walker.Place;
            if (walker is { IsTerrainReady: true, ForwardPush: 0 })
                walker.WalkTo(new TangentPlane(from).ToLatLng(legs++ % 2 == 0 ? -400 : 400, 600));
            var collected = GC.GetTotalPauseDuration();
            frames[i] = Frame();

            // Garbage collections stop all threads. They count towards the frame, but not towards the creation of streets.
            if (GC.GetTotalPauseDuration() == collected && streets.LastWork > building)
                building = streets.LastWork;
            ridden += from.DistanceTo(walker.Place);
        }

        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        Array.Sort(frames);
        Console.WriteLine(
            $"A ride of {ridden:0} m in {Seconds} s: half of the frames under {frames[frames.Length / 2]:0.0} ms, "
            + $"99 % under {frames[frames.Length * 99 / 100]:0.0} ms, the longest {frames[^1]:0.0} ms.");
        Console.WriteLine(woods.Popped == 0
            ? $"No trees appeared or disappeared in view; on average {woods.Seen / frames.Length} groups of them were in the picture."
            : $"{woods.Popped} groups of trees appeared or disappeared in view, the nearest {woods.Nearest:0} m from the camera.");
        Console.WriteLine($"Setting up new streets took at most {building.TotalMilliseconds:0.0} ms of a frame.");
        Console.WriteLine(
            $"{garbage / frames.Length} bytes of garbage a frame; at most {Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB of memory.");

        // Returns the duration in milliseconds. Runs at the game's frame rate, so that background threads have the usual time.
        double Frame()
        {
            var start = Stopwatch.GetTimestamp();
            time.Advance(1.0 / FramesASecond);
            host.Frame();
            var list = host.RenderScene.Collect(host.Clock);
            var taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (page.IsReady)
                woods.Look(list);
            Thread.Sleep(TimeSpan.FromMilliseconds(Math.Max(0, 1000.0 / FramesASecond - taken)));
            return taken;
        }
    }
}
