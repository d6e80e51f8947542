/*
 * Scrolls a very long list a little further in every frame, and compares that with a frame at
 * rest. Build creates the list through a template, binds it to the indices of Names and scrolls
 * 100 times before anything is measured. PotionRow turns an index back into a title, so the list's
 * items are plain integers.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Look;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;
using SkiaSharp;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Bench;

/// <summary>Scrolls a list of 10,000 complex rows in every frame. This is the maximum of repainting, and must allocate no memory.</summary>
[MemoryDiagnoser]
public class ScrollingListBenchmark
{
    private static readonly NullRenderer Renderer = new();
    /// <summary>
    /// Formatted in advance, so that filling a row during a scroll creates no string.
    /// </summary>
    private static readonly string[] Names = [.. Enumerable.Range(0, 10_000).Select(i => $"Potion {i}")];
    private readonly ManualTime time = new();
    private Host host = null!;
    private PotionList list = null!;
    private SKSurface surface = null!;
    private int round;

    [GlobalSetup]
    public void Build()
    {
        host = new Host(time);
        surface = SKSurface.Create(new SKImageInfo(562, 1218, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        Template template = () =>
        {
            var content = Element<CanvasGroup>("Content");
            var viewport = Element<CanvasGroup>("Viewport", content).Stretch();
            // The template hands the list out through this field, so Initialize can only follow
            // the Copy below.
            list = Element<PotionList>("List", viewport).Stretch(new Edges(70));
            list.Content = content.Rect;
            list.Viewport = viewport.Rect;
            list.ItemSize = new Vector2(0, 150);
            list.Spacing = new Vector2(0, 16);
            return Canvas("Screen", 0, list).Object;
        };
        template.Copy();
        list.Initialize(Enumerable.Range(0, Names.Length), _ => Row());
        // Warms up the list before the measurement, and leaves it at position 3,700, which is
        // where Rest starts.
        for (var frame = 0; frame < 100; frame++)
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
        // Moves by 37 per call. A row and its spacing take 166, so a new row comes up about every
        // four or five frames. After 43,243 calls the position is 1,599,991, and the next one
        // wraps to 28.
        list.Content!.AnchoredPosition = new(0, ++round * 37 % 1_600_000);
        Frame();
    }

    /// <summary>The same frame without scrolling.</summary>
    [Benchmark(Baseline = true)]
    public void Rest() => Frame();

    private void Frame()
    {
        time.Advance(1 / 60.0);
        host.Frame();
        host.Ui.Paint(new UiFrame(surface.Canvas, null, new SKRectI(0, 0, 562, 1218), 562 / 1125f, Renderer));
    }

    private static PotionRow Row()
    {
        var row = Widgets.ListRow(IconBook.Get("potion_owl_tea"), "-", "Strong and bitter", Widgets.Badge("3"));
        // Takes the first label found as the title, so this depends on the order in which ListRow
        // nests its labels.
        return row.Object.Add(new PotionRow { Title = row.Object.GetComponentsInChildren<Label>(includeInactive: true)[0] });
    }

    private sealed class PotionList : ExtendedScrollRect<int>;

    private sealed class PotionRow : DefaultExtendedScrollRectElement<int>
    {
        public required Label Title { get; init; }

        /// <summary>
        /// The items are 0 to 9,999, so each is a valid index of Names.
        /// </summary>
        protected override void Write(int data) => Title.Text = Names[data];
    }
}
