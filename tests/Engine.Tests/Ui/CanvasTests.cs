/*
 * Checks what canvases paint, in which order, and when they reuse their bitmap, by rendering a
 * test page and reading single pixels. The tests stack large areas of plain colour, so the colour
 * at the middle tells which one is in front, and black means that nothing was painted there. Seen
 * renders a frame and reads the middle; page.At alone reads the picture of the last frame, so a
 * change has to be followed by a frame first. PaintedElements tells a repaint from a copy of the
 * bitmap.
 */
using MorvaneWorld.Engine.Ui;
using SkiaSharp;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Engine.Ui;

public sealed class CanvasTests : IDisposable
{
    /// <summary>
    /// Half of 1125 by 600, rounded down to whole pixels.
    /// </summary>
    private static readonly Vector2 Middle = new(562, 300);
    private readonly UiPage page = new();

    public void Dispose() => page.Dispose();

    private static Box Area(SKColor color) =>
        Box(BoxStyle.Empty.Filled(new Color(color.Red / 255f, color.Green / 255f, color.Blue / 255f))).Stretch();

    /// <summary>A canvas with enough elements to be cached as a bitmap.</summary>
    private static UiCanvas Sheet(int? order, SKColor color)
    {
        // The first area and the ten from the loop make eleven elements of the same colour. They
        // cover one another, so the number changes nothing in the picture.
        var sheet = Canvas("Sheet", order, Area(color));
        for (var i = 0; i < 10; i++)
            sheet.Holds(Area(color));
        return sheet;
    }

    private SKColor Seen()
    {
        page.Frame();
        return page.At(Middle.X, Middle.Y);
    }

    [Fact]
    public void Warm_up_does_not_change_the_image()
    {
        // The red image is filled to 0.4 of the width, 450 of 1125 pixels. It therefore covers x =
        // 300 but not the middle at 562, and a warm-up that left it fully filled would turn the
        // middle red. The inactive white area would show in the same way if warming up left it
        // active.
        var half = Image(new VectorSprite("half", new(10), canvas => canvas.Clear(SKColors.Red))).Stretch();
        half.KeepsAspect = false;
        half.Fill = ImageFill.Horizontal;
        half.FillAmount = 0.4f;
        var hidden = Area(SKColors.White);
        hidden.Object.ActiveSelf = false;
        page.Canvas.Holds(Sheet(10, SKColors.Blue).Holds(half, hidden));
        Assert.Equal(SKColors.Blue, Seen());

        using var surface = SKSurface.Create(new SKImageInfo(1125, 600));
        page.Ui.WarmUp(page.Canvas.Rect);
        page.Ui.WarmUp(new UiFrame(surface.Canvas, null, new SKRectI(0, 0, 1125, 600), 1f, new NullRenderer()));
        Assert.False(page.Ui.NeedsWarmUp);
        Assert.Equal(SKColors.Blue, Seen());
        Assert.Equal(SKColors.Red, page.At(300, 300));
    }

    [Fact]
    public void Canvas_order_takes_precedence_over_the_hierarchy()
    {
        var high = Sheet(10, SKColors.Red);
        var low = Sheet(5, SKColors.Blue);
        page.Canvas.Holds(high, low);
        Assert.Equal(SKColors.Red, Seen());
        low.Order = 20;
        Assert.Equal(SKColors.Blue, Seen());
        // With equal orders the hierarchy decides, and low was added after high, so it stays in
        // front.
        low.Order = 10;
        Assert.Equal(SKColors.Blue, Seen());
        low.Enabled = false;
        Assert.Equal(SKColors.Red, Seen());
        high.Enabled = false;
        Assert.Equal(SKColors.Black, Seen());
        low.Enabled = true;
        Assert.Equal(SKColors.Blue, Seen());
    }

    [Fact]
    public void Canvas_without_order_is_painted_with_its_parent()
    {
        var part = Sheet(null, SKColors.Blue);
        page.Canvas.Holds(part, Area(SKColors.Red));
        Assert.Equal(SKColors.Red, Seen());
        // Without an order of its own the sheet is painted in its place among its siblings, where
        // the last one covers those before it.
        part.Transform.SetAsLast();
        Assert.Equal(SKColors.Blue, Seen());
        part.Enabled = false;
        Assert.Equal(SKColors.Red, Seen());
    }

    [Fact]
    public void Moving_and_fading_canvas_is_not_repainted()
    {
        var sheet = Sheet(1, SKColors.Red);
        page.Canvas.Holds(sheet);
        sheet.Fade(1f);
        Assert.Equal(SKColors.Red, Seen());
        var painted = sheet.PaintedElements;

        // Half of 255 over black is about 128. The move by 600 then takes the left edge of the
        // sheet past the middle, while x = 700 is still covered.
        sheet.Fade(0.5f);
        Assert.InRange(Seen().Red, 126, 130);
        sheet.Rect.AnchoredPosition = new Vector2(600, 0);
        Assert.Equal(SKColors.Black, Seen());
        Assert.InRange(page.At(700, 300).Red, 126, 130);
        Assert.Equal(painted, sheet.PaintedElements);
    }

    [Fact]
    public void Constantly_changing_canvas_fades_as_a_whole_and_is_cached_later()
    {
        // Alpha 0 uncovers the blue sheet and alpha 1 hides it behind red, so the picture differs
        // in each of the twelve frames. A stale bitmap would fail at once. The last index, 11,
        // leaves red in front.
        var sheet = Sheet(1, SKColors.Blue);
        sheet.Holds(Area(SKColors.Red).Out(out var top));
        page.Canvas.Holds(sheet);
        sheet.Fade(1f);
        for (var i = 0; i < 12; i++)
        {
            top.Color = Color.White.WithAlpha(i % 2);
            Assert.Equal(i % 2 == 0 ? SKColors.Blue : SKColors.Red, Seen());
        }

        // Blue must be 0 here. If the elements were faded one by one, half of the blue would shine
        // through the half transparent red and leave about 64.
        sheet.Fade(0.5f);
        Assert.InRange(Seen().Red, 126, 130);
        Assert.Equal(0, Seen().Blue);

        sheet.Fade(1f);
        // These frames change nothing, which gives the canvas the time to be cached. The frame
        // rendered by Seen must then leave the count of painted elements as it was.
        for (var i = 0; i < 12; i++)
            page.Frame();
        var painted = sheet.PaintedElements;
        Assert.Equal(SKColors.Red, Seen());
        Assert.Equal(painted, sheet.PaintedElements);
    }

    /// <summary>Areas where nothing is painted are not copied from the bitmap of a canvas.</summary>
    [Fact]
    public void Image_that_receives_a_sprite_later_becomes_visible()
    {
        var image = Element<Image>("Later").Stretch();
        image.KeepsAspect = false;
        var sheet = Canvas("Sheet", 1, image);
        // The small blue areas sit in the top left corner. They add to the number of elements but
        // leave the middle unpainted, so the sprite has to appear in a region that was empty
        // before.
        for (var i = 0; i < 10; i++)
            sheet.Holds(Area(SKColors.Blue).Size(10, 10).Pin(Anchor.TopLeft));
        page.Canvas.Holds(sheet);
        Assert.Equal(SKColors.Black, Seen());

        image.OverrideSprite = new VectorSprite("red", new(10), canvas => canvas.Clear(SKColors.Red));
        Assert.Equal(SKColors.Red, Seen());
        image.OverrideSprite = null;
        Assert.Equal(SKColors.Black, Seen());
    }

    /// <summary>For example what a window has borrowed, returned, and still listed when it was unloaded.</summary>
    [Fact]
    public void Element_moved_from_a_hidden_canvas_becomes_visible_and_stays_so_when_that_is_destroyed()
    {
        var red = Area(SKColors.Red);
        var other = Canvas("Other", 5, red);
        Assert.Equal(SKColors.Red, Seen());

        other.Enabled = false;
        // The element has to leave the list of its old canvas here. Otherwise that canvas, hidden
        // now and destroyed below, could take the element with it.
        red.Transform.SetParent(page.Canvas.Transform, keepWorldPose: false);
        Assert.Equal(SKColors.Red, Seen());
        other.Object.Destroy();
        Assert.Equal(SKColors.Red, Seen());
    }

    /// <summary>For example a reused row of a window that was closed in the meantime.</summary>
    [Fact]
    public void Element_that_was_inactive_while_its_parent_moved_is_painted_at_the_new_place()
    {
        var holder = Element<CanvasGroup>("Holder", Area(SKColors.Red).Out(out var area)).Size(200, 200).Pin(Anchor.Center);
        var sheet = Canvas("Sheet", 10, holder);
        Assert.Equal(SKColors.Red, Seen());

        sheet.Enabled = false;
        area.Object.ActiveSelf = false;
        page.Frame();
        // The holder moves while the canvas is disabled and the area inactive, so the area must
        // work out its place anew when it returns. It is 200 wide and now centred 300 further
        // right, which leaves the old middle empty.
        holder.Rect.AnchoredPosition = new Vector2(300, 0);
        sheet.Enabled = true;
        area.Object.ActiveSelf = true;
        Assert.Equal(SKColors.Black, Seen());
        Assert.Equal(SKColors.Red, page.At(Middle.X + 300, Middle.Y));
    }

    [Fact]
    public void Mask_clips_painting_and_pointer_events()
    {
        // The window reaches 50 from the middle and its content 200, so a point 60 away lies on
        // the content but outside the mask. Enlarged to 200, the window reaches 100 and the same
        // point becomes visible.
        var window = Element<CanvasGroup>("Window", Area(SKColors.Red).Out(out var inside)).Cut().Size(100, 100).Pin(Anchor.Center);
        inside.Rect.Size = new Vector2(400, 400);
        inside.Rect.Pin(Anchor.Center);
        page.Canvas.Holds(window);
        Assert.Equal(SKColors.Red, Seen());
        Assert.Equal(SKColors.Black, page.At(Middle.X + 60, Middle.Y));

        var hits = new List<RectTransform>();
        page.Ui.HitTest(Middle, hits);
        Assert.Equal([inside.Rect], hits);
        // The list still holds the hit from the call before; it is empty afterwards because
        // HitTest clears it first.
        page.Ui.HitTest(Middle + new Vector2(60, 0), hits);
        Assert.Empty(hits);

        window.Rect.Size = new Vector2(200, 200);
        Seen();
        Assert.Equal(SKColors.Red, page.At(Middle.X + 60, Middle.Y));
    }
    /// <summary>
    /// The sampled corners lie at 45, 135, 225 and 315 degrees clockwise from the top. A fill of
    /// 0.05 ends at 18 degrees and reaches none, 0.3 ends at 108 and reaches the first, 0.8 ends at
    /// 288 and reaches three. A positive Y points up here.
    /// </summary>
    [Theory]
    [InlineData(0.05f, "")]
    [InlineData(0.3f, "upper right")]
    [InlineData(0.8f, "upper right, lower right, lower left")]
    [InlineData(1f, "upper right, lower right, lower left, upper left")]
    public void Radial_fill_runs_clockwise_from_the_top(float amount, string filled)
    {
        var image = Image(new VectorSprite("red", new Vector2(100), canvas => canvas.Clear(SKColors.Red)), 100).Pin(Anchor.Center);
        image.Fill = ImageFill.Radial;
        image.FillAmount = amount;
        page.Canvas.Holds(image);
        page.Frame();
        var corners = new (string Name, int X, int Y)[] { ("upper right", 1, 1), ("lower right", 1, -1), ("lower left", -1, -1), ("upper left", -1, 1) };
        Assert.Equal(filled, string.Join(", ",
            corners.Where(corner => page.At(Middle.X + corner.X * 30, Middle.Y + corner.Y * 30) == SKColors.Red).Select(corner => corner.Name)));
    }
}
