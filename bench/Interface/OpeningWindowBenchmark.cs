/*
 * Compares building a window of 60 rows from its template with switching an existing one off and
 * on. Begin creates the kept window and draws it once, so Again does not pay for its construction.
 * Both benchmarks end their change with a full frame, because updating and painting belong to the
 * cost of opening.
 */
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Look;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;
using SkiaSharp;

namespace MorvaneWorld.Bench;

/// <summary>Opens a window with 60 complex rows: created from its template, or only activated again.</summary>
[MemoryDiagnoser]
public class OpeningWindowBenchmark
{
    private static readonly NullRenderer Renderer = new();

    private readonly ManualTime time = new();
    private Host host = null!;
    private UiCanvas kept = null!;
    private SKSurface surface = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new Host(time);
        surface = SKSurface.Create(new SKImageInfo(562, 1218, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        kept = ((Template)Window).Copy().Require<UiCanvas>();
        Frame();
    }

    [GlobalCleanup]
    public void End()
    {
        host.Dispose();
        surface.Dispose();
    }

    [Benchmark]
    public void Anew()
    {
        var window = ((Template)Window).Copy();
        Frame();
        // Without this, windows would pile up from call to call and each frame would have more to
        // do. The removal is part of the measured time.
        window.DestroyNow();
    }

    [Benchmark]
    public void Again()
    {
        // No frame runs between the two assignments, so only the reopened window is painted.
        kept.Enabled = false;
        kept.Enabled = true;
        Frame();
    }

    private static SceneObject Window()
    {
        var list = Widgets.Scroll(18).Grow();
        for (var i = 0; i < 60; i++)
            list.Content!.Object.Require<Column>()
                .Holds(Widgets.ListRow(IconBook.Get($"potion_{i % 8}"), $"Potion {i}", "Strong and bitter", Widgets.Badge("3")));
        return Elements.Canvas("Window", 5,
            Widgets.Panel(Widgets.Name("Potions"), Widgets.Divider(), list, Widgets.PrimaryButton("Brew")).Stretch(new Edges(30))).Object;
    }

    private void Frame()
    {
        time.Advance(1 / 60.0);
        host.Frame();
        host.Ui.Paint(new UiFrame(surface.Canvas, null, new SKRectI(0, 0, 562, 1218), 562 / 1125f, Renderer));
    }
}
