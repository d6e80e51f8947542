using BenchmarkDotNet.Attributes;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Look;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;
using SkiaSharp;

namespace MorvaneWorld.Bench;

/// <summary>A screen full of rich rows that moves in every frame: the most that the interface ever paints anew.</summary>
[MemoryDiagnoser]
public class ScrollingList
{
    private readonly ManualTime time = new();
    private Host host = null!;
    private ScrollView view = null!;
    private SKSurface surface = null!;
    private int round;

    [GlobalSetup]
    public void Build()
    {
        host = new Host(time);
        surface = SKSurface.Create(new SKImageInfo(562, 1218, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        Template template = () =>
        {
            view = Widgets.Scroll(18).Stretch(new Edges(70));
            for (var i = 0; i < 60; i++)
                view.Content!.Object.Require<Column>().Holds(Widgets.ListRow(IconBook.Get($"potion_{i}"), $"Potion {i}", "Strong and bitter", Widgets.Badge("3")));
            return Elements.Canvas("Screen", 0, view).Object;
        };
        template.Copy();
        Scroll();
    }

    [GlobalCleanup]
    public void End()
    {
        host.Dispose();
        surface.Dispose();
    }

    [Benchmark]
    public void Scroll()
    {
        view.Content!.AnchoredPosition = new(0, ++round * 7 % 6000);
        time.Advance(1 / 60.0);
        host.Frame();
        host.Ui.Paint(new UiFrame(surface.Canvas, null, new SKRectI(0, 0, 562, 1218), 562 / 1125f, Renderer));
    }

    private static readonly SilentRenderer Renderer = new();
}
