/*
 * Measures the cost of a single interface frame on a grid of labelled boxes. Build creates host,
 * surface and canvas, and fills the label list while the template runs. The benchmarks then reuse
 * that one screen: each changes nothing, some texts or the canvas position, and passes through
 * Frame to update and paint. The counter round carries over between calls, so that no call repeats
 * the change of the one before.
 */
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;
using SkiaSharp;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Bench;

/// <summary>A full screen of 600 elements: standing still, with ten changed texts, and moving as a whole.</summary>
[MemoryDiagnoser]
public class InterfaceFrame
{
    private readonly ManualTime time = new();
    private readonly List<Label> labels = [];
    private readonly string[] numbers = [.. Enumerable.Range(0, 1000).Select(number => number.ToString())];
    private Host host = null!;
    private UiCanvas canvas = null!;
    private SKSurface surface = null!;
    private int round;

    [GlobalSetup]
    public void Build()
    {
        host = new Host(time);
        surface = SKSurface.Create(new SKImageInfo(562, 1218, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        Template template = () =>
        {
            var rows = Column(4).Stretch();
            // 50 rows of 11 labels give 550 labels, and with the rows themselves 600 elements. The
            // highest index into numbers is 549.
            for (var row = 0; row < 50; row++)
            {
                var line = Row(8).Height(44).With(new Box { Style = BoxStyle.Empty.Filled(new Color(0.1f, 0.1f, 0.12f)) with { Corner = 8 } });
                for (var i = 0; i < 11; i++)
                {
                    labels.Add(Label(numbers[row * 11 + i], new TextStyle { Size = 30 }));
                    line.Holds(labels[^1]);
                }

                rows.Holds(line);
            }

            return Canvas("Screen", 0, rows).Object;
        };
        canvas = template.Copy().Require<UiCanvas>();
        // Draws once during setup, so that first-time work is not measured.
        Still();
    }

    [GlobalCleanup]
    public void End()
    {
        host.Dispose();
        surface.Dispose();
    }

    [Benchmark]
    public void Still() => Frame();

    [Benchmark]
    public void TenTextsChange()
    {
        round++;
        // Spreads the changes over the screen, as 53 is almost five rows of 11. The ten indices
        // stay below 550, so no label is hit twice in a round.
        for (var i = 0; i < 10; i++)
            labels[i * 53 % labels.Count].Text = numbers[(round + i * 71) % numbers.Length];
        Frame();
    }

    [Benchmark]
    public void WholeScreenMoves()
    {
        // The remainder is taken before the addition, so x stays between 562.5 and 611.5 and the
        // screen never drifts away.
        canvas.Transform.LocalPosition = new(562.5f + ++round % 50, 1218, 0);
        Frame();
    }

    private void Frame()
    {
        time.Advance(1 / 60.0);
        host.Frame();
        host.Ui.Paint(new UiFrame(surface.Canvas, null, new SKRectI(0, 0, 562, 1218), 562 / 1125f, Renderer));
    }

    private static readonly SilentRenderer Renderer = new();
}
