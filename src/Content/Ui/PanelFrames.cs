using MorvaneWorld.Content.Icons;
using MorvaneWorld.Ui;
using SkiaSharp;

namespace MorvaneWorld.Content.Ui;

/// <summary>
/// Base canvases of full-screen panels, with a header and a back button. A pager inside shows its pages side by side where the window has
/// room for all.
/// <code>
/// var canvas = PanelFrames.Room("Shop", "shop", out var close, Scroll(…).Grow());
/// return canvas.With(new ShopPanelView { Canvas = canvas, CloseButton = close, … }).Object;
/// </code>
/// </summary>
public static class PanelFrames
{
    /// <param name="icon">Shown large and faint in the background.</param>
    /// <param name="parts">Arranged vertically below the header. A part that grows extends to the lower edge.</param>
    public static UiCanvas Room(string title, string icon, out Button close, params ReadOnlySpan<Part> parts)
    {
        var header = Row(
            Gap,
            IconButton(IconBook.Get("back")).Out(out close),
            Name(title).Grow(),
            // Centres the title.
            Space(112));
        var canvas = Canvas(
            title,
            CanvasOrder.Panels,
            Shade(),
            Ground(),
            Shadow(icon),
            Column(Gap, header, Divider()).Holds(parts).Pad(new Edges(ScreenSide, 64, ScreenSide, ScreenSide)).Stretch().With(new SafeArea()))
            .With(new CanvasGroup()).With(new ScreenEntrance());
        if (canvas.Object.GetComponentInChildren<SlidesPanel>(includeInactive: true) is { } pager)
        {
            canvas.Columns = pager.Transform.Children.Count;
            pager.Canvas = canvas;
        }

        return canvas;
    }

    /// <summary>For a pager as the last part of a panel. Extends it to the sides and the lower edge of the screen.</summary>
    public static CanvasGroup FullWidth(Part pager) => Element<CanvasGroup>(
        "Pages", Element<CanvasGroup>("Viewport", pager).Cut().Stretch(new Edges(-ScreenSide, 0, -ScreenSide, -ScreenSide))).Grow();

    /// <summary>Darkens the map around a panel in a wide window. Higher than the screen, because the panel moves while it opens.</summary>
    private static Box Shade() => Box(BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.72f))).Named("Shade").Stretch(new Edges(0, -40));

    /// <summary>The opaque background of a full screen. It blocks the pointer.</summary>
    private static Graphic Ground()
    {
        var ground = Sketch("Ground", DrawGround).Stretch();
        ground.TakesPointer = true;
        return ground;
    }

    /// <summary>The panel's icon, large and faint in the background.</summary>
    private static Image Shadow(string icon)
    {
        var sign = Image(IconBook.Get(icon), 1000).Pin(Anchor.Bottom, 0, -140);
        sign.Alpha = 0.055f;
        return sign;
    }

    private static void DrawGround(SKCanvas canvas, Vector2 size)
    {
        using var light = SKShader.CreateRadialGradient(
            new SKPoint(size.X / 2, -200), size.Y * 0.9f,
            [Color.FromHex("3A3537").ToSkia(), Color.FromHex("20222A").ToSkia(), Palette.Night.Darker(0.8f).ToSkia()], [0, 0.45f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }
}
