/*
 * Builds a screen of 50 rows with 11 labels each, which makes 550 labels and 50 boxes, and paints
 * it to an in-memory surface. The constructor's template fills the label list as it builds the
 * rows, and ChangeTenTexts later writes to those same labels. The host is passed to Paint and
 * stays the caller's to dispose; only the surface belongs to this class.
 */
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;
using SkiaSharp;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Bench;

/// <summary>A user interface of 600 elements that fill the screen, with a surface to draw on.</summary>
internal sealed class FullScreen : IDisposable
{
    private readonly List<Label> labels = [];
    /// <summary>
    /// Created in advance, so that changing a text does not include formatting a number.
    /// </summary>
    private readonly string[] numbers = [.. Enumerable.Range(0, 1000).Select(number => number.ToString())];
    private readonly SKSurface surface = SKSurface.Create(new SKImageInfo(562, 1218, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    private readonly NullRenderer renderer = new();
    private int round;

    public FullScreen()
    {
        Template template = () =>
        {
            var rows = Column(4).Stretch();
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
        Canvas = template.Copy().Require<UiCanvas>();
    }

    public UiCanvas Canvas { get; }

    public void ChangeTenTexts()
    {
        round++;
        // The steps reach ten different labels: 0, 53, 106 up to 477, all below 550. In round 1
        // they get "1", "72" up to "640", and the next round shifts each number by one.
        for (var i = 0; i < 10; i++)
            labels[i * 53 % labels.Count].Text = numbers[(round + i * 71) % numbers.Length];
    }

    public void Paint(Host host) =>
        host.Ui.Paint(new UiFrame(surface.Canvas, null, new SKRectI(0, 0, 562, 1218), 562 / 1125f, renderer));

    public void Dispose() => surface.Dispose();
}
