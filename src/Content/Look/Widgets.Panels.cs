using MorvaneWorld.Items;
using SkiaSharp;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>Distances to the side of the screen, between elements, and between groups of elements.</summary>
    public const float ScreenSide = 70f;
    public const float Gap = 24f;
    public const float GroupGap = 48f;

    /// <summary>Elements that the developer console can hide together.</summary>
    /// <param name="uiTag">One of those in <see cref="UITagsManager"/>.</param>
    public static CanvasGroup Tagged(string uiTag, params ReadOnlySpan<Part> children) =>
        Elements.Element<CanvasGroup>(uiTag, children).Stretch().With(new UITagBasedCanvasGroup { UITag = uiTag });

    /// <summary>Darkens everything behind a window, and blocks the pointer there.</summary>
    public static Box Dim() => Elements.Box(BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.72f))).Named("Dim").Stretch();

    /// <summary>The background of a window, with decorated corners. The parts are arranged vertically.</summary>
    public static Column Panel(params ReadOnlySpan<Part> children)
    {
        var panel = Elements.Column(Gap).Named("Panel").With(new Box { Style = Plates.Panel }).Pad(new Edges(60, 56));
        return panel.Holds(Corners()).Holds(children);
    }

    /// <summary>For the content of a card that stands in two columns where the window has room.</summary>
    public static SplitColumn SplitColumn(params ReadOnlySpan<Part> children) =>
        new SceneObject("Parts", new RectTransform()).Add(new SplitColumn { Spacing = Gap, Gutter = 80 }).Holds(children);

    /// <summary>
    /// Two parts of a panel in the middle, such as a picture and the texts about it: side by side in a wide window, one below the other in a
    /// narrow one. The canvas needs two <see cref="UiCanvas.Columns"/>.
    /// </summary>
    /// <param name="width">Of the panel in a narrow window.</param>
    public static Column Halves(this Column panel, float width, Column first, Column second) => panel.Halves(width, first, [first, second]);

    /// <summary>The same for a picture that stands anywhere among the texts in a narrow window.</summary>
    /// <param name="first">One of the parts; the others stand beside it in a wide window.</param>
    /// <param name="half">The width of a half in a wide window. By default, it is as wide as the content in a narrow one.</param>
    public static Column Halves(this Column panel, float width, Component first, ReadOnlySpan<Part> parts, float? half = null)
    {
        var halves = SplitColumn(parts);
        halves.FirstHalf = first.Rect;
        return panel.Holds(halves).Fit().Pin(Anchor.Center).With(new WidthListener(isWide =>
        {
            halves.IsSplit = isWide;
            halves.HalfWidth = isWide && half is not null ? half : width - panel.Padding.Horizontal;
        }));
    }

    /// <summary>
    /// An icon and the texts about it, in a panel in the middle: the icon stands beside the texts in a wide window, and above them in a narrow
    /// one. The canvas needs two <see cref="UiCanvas.Columns"/>.
    /// </summary>
    /// <param name="width">Of the panel in a narrow window.</param>
    public static Column WithIcon(this Column panel, float width, Component icon, Column texts)
    {
        const float gutter = 64, wideTexts = 1050;
        var row = Elements.WrappingRow(Gap, icon.Across(Align.Center), texts.Place(Align.Center)).Place(Align.Center);
        var fitter = new BoundedContentSizeFitter { FitsWidth = true, FitsHeight = true };
        return panel.Holds(row).With(fitter).Pin(Anchor.Center).With(new WidthListener(isWide =>
        {
            fitter.MaxX = isWide ? float.MaxValue : width;
            row.Spacing = isWide ? gutter : Gap;
            texts.Width(isWide ? wideTexts : width - panel.Padding.Horizontal);
        }));
    }

    /// <summary>A raised part of a panel.</summary>
    public static Column Card(params ReadOnlySpan<Part> children) =>
        Elements.Column(16, children).Named("Card").With(new Box { Style = Plates.Card }).Pad(new Edges(32, 28));

    /// <summary>A recessed part of a panel.</summary>
    public static Column Well(params ReadOnlySpan<Part> children) =>
        Elements.Column(16, children).Named("Well").With(new Box { Style = Plates.Well }).Pad(new Edges(24));

    /// <summary>A thin line that fades to both sides, with an ornament in its centre.</summary>
    public static Sketch Divider() => Elements.Sketch("Divider", DrawDivider).Height(22);

    /// <summary>A heading between two lines, nearer to what follows than to what stands above.</summary>
    public static Row Section(string text) =>
        Elements.Row(24, Line(true).Grow(), Heading(text), Line(false).Grow()).Pad(new Edges(0, 16, 0, 0));

    /// <summary>A group in a list. Its heading stays at the top of the list while the group passes.</summary>
    public static Column StickyGroup(Row heading, float spacing)
    {
        const float height = 84;
        var backdrop = Elements.Element<CanvasGroup>("Backdrop", Elements.Box(Plates.StickyHeader).Stretch()).Free()
            .Stretch(new Edges(-24, 0)).Fade(0);
        var group = Elements.Column(spacing).Pad(new Edges(0, height + spacing, 0, 0));
        heading.Holds(backdrop).Free().Dock(Anchor.Top, height);
        backdrop.Transform.SetAsFirst();
        return group.Holds(heading.With(new HeaderCard { Context = group.Rect, Backdrop = backdrop }));
    }

    /// <summary>A group in a list that can be collapsed to its heading. Its state is stored under the identifier.</summary>
    public static Column FoldableSection(string text, string identifier, float spacing)
    {
        const float height = 84;
        var arrow = Elements.Image(Icons.IconBook.Get("down"), 36);
        var heading = Section(text).Holds(arrow).With(new Box { Style = BoxStyle.Empty with { Corner = Plates.Card.Corner } }).Height(height);
        heading.Object.Require<Box>().ShowsFocus(heading.Object.Add(new Toggle()).Heard());
        var group = new FoldableGroup { FoldedHeight = height, ToggleArrow = arrow.Rect, TabIdentifier = identifier };
        return Elements.Column(spacing, heading).Cut().With(group);
    }

    /// <summary>A background with round ends, for elements over the map.</summary>
    public static Row Pill(params ReadOnlySpan<Part> children) =>
        Elements.Row(18, children).Named("Pill").With(new Box { Style = Plates.Pill }).Pad(new Edges(36, 18));

    /// <summary>Small metal fittings in the corners of a panel.</summary>
    private static Sketch Corners() =>
        Elements.Sketch("Corners", DrawCorners).Free().Stretch(new Edges(16));

    /// <summary>It always grows. The fixed width keeps a narrower panel from preferring the line's earlier length.</summary>
    private static Sketch Line(bool fadesIn) =>
        Elements.Sketch("Line", (canvas, size) => DrawLine(canvas, size, fadesIn)).Size(100, 3);

    private static void DrawLine(SKCanvas canvas, Vector2 size, bool fadesIn)
    {
        var (from, to) = fadesIn ? (0f, 0.8f) : (0.8f, 0f);
        using var shader = Across(size.X, [Palette.Edge.WithAlpha(from), Palette.Edge.WithAlpha(to)]);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    private static void DrawDivider(SKCanvas canvas, Vector2 size)
    {
        var middle = size.X / 2;
        var y = size.Y / 2;
        using var shader = Across(size.X, [Palette.EdgeLit.WithAlpha(0), Palette.EdgeLit.WithAlpha(0.85f), Palette.EdgeLit.WithAlpha(0)]);
        using var line = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawRect(0, y - 1, middle - 20, 2, line);
        canvas.DrawRect(middle + 20, y - 1, size.X - middle - 20, 2, line);
        using var stud = Diamond(middle, y, 9);
        using var fill = new SKPaint { Color = Palette.Ember.ToSkia(), IsAntialias = true };
        using var rim =
            new SKPaint { Color = Palette.EdgeLit.Lighter(0.2f).ToSkia(), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2 };
        canvas.DrawPath(stud, fill);
        canvas.DrawPath(stud, rim);
    }

    private static void DrawCorners(SKCanvas canvas, Vector2 size)
    {
        const float arm = 46, bend = 14;
        using var builder = new SKPathBuilder();
        builder.MoveTo(0, arm);
        builder.LineTo(0, bend);
        builder.LineTo(bend, 0);
        builder.LineTo(arm, 0);
        using var bracket = builder.Detach();
        using var stud = Diamond(15, 15, 5);
        using var stroke = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, StrokeCap = SKStrokeCap.Round };
        using var fill = new SKPaint { IsAntialias = true };
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(0, 0), (1, 0), (0, 1), (1, 1)])
        {
            stroke.Color = fill.Color = Palette.EdgeLit.WithAlpha(y == 0 ? 0.55f : 0.28f).ToSkia();
            canvas.Save();
            canvas.Translate(x * size.X, y * size.Y);
            canvas.Scale(1 - 2 * x, 1 - 2 * y);
            canvas.DrawPath(bracket, stroke);
            canvas.DrawPath(stud, fill);
            canvas.Restore();
        }
    }

    private static SKPath Diamond(float x, float y, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(x, y - radius), new(x + radius, y), new(x, y + radius), new(x - radius, y)], true);
        return builder.Detach();
    }

    private static SKShader Across(float width, Color[] colors) => SKShader.CreateLinearGradient(
        new SKPoint(0, 0), new SKPoint(width, 0), [.. colors.Select(color => color.ToSkia())], SKShaderTileMode.Clamp);
}
