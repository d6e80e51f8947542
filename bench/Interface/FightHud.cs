/*
 * Runs a fight on a hand-driven clock without a window, and prints how many bytes the calling
 * thread allocates per frame. Run steps frames until the engagement signal arrives, then measures
 * the same fight twice, the second time after starting the routine that shows everything. Measure
 * and Step are local functions that share the host, clock and frame, so each measurement continues
 * from the state the previous one left.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Encounter;
using SkiaSharp;

namespace MorvaneWorld.Bench;

/// <summary>Measures allocations of the fight HUD, first idle and then with all parts animated. Target: under 1 KB per frame.</summary>
internal static class FightHud
{
    private const int Frames = 1200;

    public static void Run()
    {
        var time = new ManualTime();
        using var host = new Host(time);
        using var surface = SKSurface.Create(new SKImageInfo(450, 974, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var frame = new UiFrame(surface.Canvas, null, new SKRectI(0, 0, 450, 974), 450 / 1125f, new NullRenderer());
        var arena = new FightArena();
        var isEngaged = false;
        arena.Services.Signals.Subscribe<OnPlayerEngaged>(() => isEngaged = true);
        arena.Begin(new FightSetup("bellwretch", Level: 20));
        while (!isEngaged)
            Step();
        arena.Fight!.GetEnemy()!.Brain!.Cleanup();

        Measure("at rest");
        RoutineRunner.PlayRoutine(HudPages.ShowEverything(arena));
        Measure("everything moving");

        void Measure(string name)
        {
            // The first run fills pools and caches.
            for (var i = 0; i < Frames; i++)
                Step();
            // Counts only this thread, so work on background threads is left out.
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Frames; i++)
                Step();
            // Integer division drops the remainder: 1,199 bytes over 1,200 frames print as 0.
            Console.WriteLine($"{name,-20}{(GC.GetAllocatedBytesForCurrentThread() - before) / Frames,6} bytes a frame, with the fight's own");
        }

        void Step()
        {
            time.Advance(1 / 60.0);
            host.Frame();
            host.Ui.Paint(frame);
        }
    }
}
