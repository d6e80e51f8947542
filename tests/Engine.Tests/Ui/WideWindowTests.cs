/*
 * Checks what is painted, hit and scrolled left and right of the screen when the window is wider
 * than it. The screen spans x from 0 to 1125 in the painted cases, and the bitmap shows 400 more
 * on each side. SeenAt runs a frame and reads colours at half height, with negative places left of
 * the screen. Some cases resize the screen later, but the bitmap keeps its size, so the same
 * places stay readable.
 */
using MorvaneWorld.Engine.Ui;
using SkiaSharp;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Engine.Ui;

/// <summary>A window that is wider than the game's screen.</summary>
public sealed class WideWindowTests : IDisposable
{
    private const int Beside = 400;
    private static readonly Color Red = new(1, 0, 0);
    private readonly UiPage page = new(beside: Beside);

    public void Dispose() => page.Dispose();

    private static Box Plain(Color color) => Box(BoxStyle.Empty.Filled(color));

    private SKColor[] SeenAt(params ReadOnlySpan<float> places)
    {
        page.Frame();
        var seen = new SKColor[places.Length];
        for (var i = 0; i < places.Length; i++)
            seen[i] = page.At(places[i], 300);
        return seen;
    }

    [Fact]
    public void Only_what_covers_the_screen_is_painted_beside_it()
    {
        var cover = Plain(Red).Stretch();
        var wideBar = Plain(new Color(0, 1, 0)).Size(3000, 100).Pin(Anchor.Center);
        page.Canvas.Holds(cover, wideBar);
        // The places are the window's first column, the screen's first and last, and the window's
        // last. The green bar is 3000 wide but ends at the screen's sides, where the stretched
        // cover goes on.
        Assert.Equal([SKColors.Red, SKColors.Lime, SKColors.Lime, SKColors.Red], SeenAt(-399, 1, 1124, 1524));

        cover.Alpha = 0.5f;
        Assert.Equal([new SKColor(128, 0, 0), new SKColor(128, 0, 0)], SeenAt(-399, 1524));

        // With rounded corners the box no longer fills the screen completely, so nothing of it is
        // painted beside.
        cover.Style = cover.Style with { Corner = 20 };
        Assert.Equal([SKColors.Black, SKColors.Black], SeenAt(-399, 1524));
    }

    [Fact]
    public void Gradient_reaches_the_window_only_from_an_edge_of_the_screen()
    {
        var shade = Plain(Red).Size(1125, 400).Pin(Anchor.Bottom);
        page.Canvas.Holds(shade);
        Assert.Equal([SKColors.Black], SeenAt(-200));
        // The box is as wide as the screen but not as high, so it reaches the window only on
        // request.
        shade.Beside = BesideScreen.Stretched;
        Assert.Equal([SKColors.Red], SeenAt(-200));
        // As while the canvas appears.
        page.Canvas.Rect.LocalPosition += new Vector3(0, 24, 0);
        Assert.Equal([SKColors.Red], SeenAt(-200));
        page.Canvas.Rect.LocalPosition -= new Vector3(0, 24, 0);
        // Lifted 50 off the lower edge of its canvas, the box touches the screen only at the sides
        // and is not stretched. Moving the whole canvas, as before, does not count as that.
        shade.Rect.AnchoredPosition = new(0, 50);
        Assert.Equal([SKColors.Black], SeenAt(-200));
        // 1325 is 100 more than the screen on each side. Continued shows just this overhang, so
        // the colour ends at -100.
        shade.Rect.Width = 1325;
        shade.Beside = BesideScreen.Continued;
        Assert.Equal([SKColors.Red, SKColors.Black], SeenAt(-99, -101));
    }

    [Fact]
    public void Canvas_can_be_laid_out_over_the_window_also_when_it_was_hidden_meanwhile()
    {
        var corner = Plain(Red).Size(100, 600).Pin(Anchor.BottomLeft);
        var hud = Canvas("HUD", 5, corner);
        hud.Area = CanvasArea.Window;
        page.Canvas.Holds(hud);
        Assert.Equal([SKColors.Red, SKColors.Black], SeenAt(-399, -299));
        Assert.Equal(-400, corner.Rect.ScreenRect.X);

        // The new window is only 100 wider on each side. The hidden canvas must take this into
        // account once it is enabled, so the corner starts at -100 instead of -400.
        hud.Enabled = false;
        page.Host.Screen.Resize(1125, 600, 1 + 200f / 1125);
        hud.Enabled = true;
        Assert.Equal([SKColors.Black, SKColors.Red], SeenAt(-399, -99));

        hud.Area = CanvasArea.Screen;
        Assert.Equal([SKColors.Black, SKColors.Red], SeenAt(-99, 1));
    }

    [Fact]
    public void Canvas_with_an_area_can_be_inside_another()
    {
        var outer = Canvas("Outer", 5);
        outer.Area = CanvasArea.Landscape;
        var inner = Canvas("Inner", 6);
        inner.Area = CanvasArea.Window;
        page.Canvas.Holds(outer.Holds(Element<CanvasGroup>("Between", inner).Stretch()));
        foreach (var widening in (float[])[1, 1.5f, 4])
        {
            page.Host.Screen.Resize(600, 600, widening);
            // The landscape area follows the window up to 16:9 of the height, about 1066.7 for
            // 600. The widths are therefore 600, 900 and 1066.7, while the inner canvas takes the
            // full 600, 900 and 2400 despite its narrower parent.
            Assert.Equal(600 * Math.Min(widening, 16f / 9), outer.Rect.ScreenRect.Width, 0.01);
            Assert.Equal(600 * widening, inner.Rect.ScreenRect.Width, 0.01);
        }
    }

    [Fact]
    public void Canvas_of_several_columns_is_clipped_and_hit_at_its_own_sides()
    {
        page.Host.Screen.Resize(1125, 600, 1 + 2 * Beside / 1125f);
        var hits = new List<RectTransform>();
        var corner = Plain(Red).Size(300, 600).Pin(Anchor.Left, -100);
        var ground = Plain(new Color(0, 1, 0)).Stretch();
        var panel = Canvas("Panel", 5, ground, corner);
        panel.Columns = 2;
        page.Canvas.Holds(panel);

        // There is no room yet.
        Assert.Equal([SKColors.Lime, SKColors.Red, SKColors.Lime], SeenAt(-399, 1, 1124));

        // The window of 2475 would hold two columns of 1125, yet the panel still keeps to the
        // screen. At 2.5 it takes both, 2250 wide and centred, so it starts at 562.5 - 1125 =
        // -562.5.
        page.Host.Screen.Resize(1125, 600, 2.2f);
        Assert.Equal(0, panel.Rect.ScreenRect.X);

        page.Host.Screen.Resize(1125, 600, 2.5f);
        Assert.Equal(-562.5f, panel.Rect.ScreenRect.X);
        Assert.Equal([SKColors.Red, SKColors.Lime], SeenAt(-399, -300));
        // The corner box reaches from -662.5 to -362.5 but is clipped at the panel's side. At -500
        // it is hit first, being above the ground; at -600 only the ground is left. Each test
        // replaces the contents of the list.
        page.Ui.HitTest(new(-500, 300), hits);
        Assert.Equal([corner.Rect, ground.Rect], hits);
        page.Ui.HitTest(new(-600, 300), hits);
        Assert.Equal([ground.Rect], hits);

        panel.Columns = 1;
        Assert.Equal((0f, 1125f), (panel.Rect.ScreenRect.X, panel.Rect.ScreenRect.Width));
    }

    [Fact]
    public void Beside_the_screen_the_pointer_meets_what_is_as_wide_as_the_screen()
    {
        var hits = new List<RectTransform>();
        // Spans -300 to 0 and so lies under the tested point, but it is not as wide as the screen
        // and must not be hit there.
        var far = Plain(Red).Size(300, 600).Pin(Anchor.Left, -300);
        var modal = Plain(Red).Stretch();
        page.Canvas.Holds(far);
        page.Frame();
        page.Ui.HitTest(new(-100, 300), hits);
        Assert.Empty(hits);

        page.Canvas.Holds(modal);
        page.Frame();
        page.Ui.HitTest(new(-100, 300), hits);
        Assert.Equal([modal.Rect], hits);
    }

    [Fact]
    public void Beside_the_screen_the_wheel_scrolls_the_list_in_its_middle()
    {
        var view = Element<ScrollView>("List", Plain(Red).Size(400, 2000).Pin(Anchor.Top)).With(new Image()).Size(400, 500).Pin(Anchor.Center);
        view.Content = (RectTransform)view.Transform.Children[0];
        page.Show(() => view);
        var before = view.Content.ScreenRect.Top;
        // Left of the screen, at the height of the list.
        page.Move(new(-200, 300));
        page.Host.Input.TurnWheel(-3);
        page.Game.Frames(30);
        // Passes only if the content has moved by more than 5, for which the 30 frames give it
        // time.
        Assert.NotEqual(before, view.Content.ScreenRect.Top, 5f);
    }

    [Fact]
    public void Camera_draws_more_but_keeps_its_coordinates()
    {
        page.Host.Screen.Resize(1000, 1000, 3);
        var camera = new SceneObject("Camera").Add<Camera>();
        page.Game.Frame();
        // The window reaches from -1000 to 2000, so -900 is inside the picture and -1100 is not.
        var left = camera.ScreenToWorld(new(-900, 500, 10));
        Assert.Equal(-900, camera.WorldToScreen(left).X, 0.1f);
        Assert.True(camera.IsInPicture(left));
        Assert.False(camera.IsInPicture(camera.ScreenToWorld(new(-1100, 500, 10))));

        var view = page.Host.RenderScene.Collect(page.Host.Clock).Cameras.Single();
        var drawn = Vector4.Transform(left, view.ViewProjection);
        // The projection spans the whole window: -900 lies 1400 left of the middle at 500, and
        // half the width is 1500.
        Assert.Equal(-1400f / 1500, drawn.X / drawn.W, 0.001f);
    }
}
