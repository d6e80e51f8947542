/*
 * Shows a circular selector with four entries on a test page, clicks through them and then narrows
 * the screen. Build makes the selector with a frame and a factory for its boxes, and Template
 * copies it onto the canvas. Frames have to pass after each change before positions or visibility
 * are read.
 */
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class CircularSelectorTests
{
    [Fact]
    public void A_wide_window_shows_all_filters_and_a_narrow_one_three()
    {
        using var page = new UiPage(height: 2000, beside: 1200);
        var container = new Container();
        container.Complete();
        var selector = new Template(Build).Copy(page.Canvas.Transform, container).Require<CircularSelector>();
        var chosen = new List<int>();
        // Subscribed before SetEntries, so the later check of chosen also shows that filling the
        // selector reports no choice.
        selector.Changed += chosen.Add;
        selector.SetEntries([("All", null), ("Fight", null), ("Signs", null), ("Brews", null)]);
        page.Game.Frames(2);
        Assert.All(selector.Boxes, box => Assert.True(box.Button.Object.ActiveSelf));
        foreach (var index in (int[])[3, 1, 0, 2])
        {
            page.Click(selector.Boxes[index].Button);
            // The choice is reached by a movement, so the centres are compared after 90 frames and
            // within one pixel.
            page.Game.Frames(90);
            Assert.Equal(selector.Boxes[index].Button.Rect.ScreenRect.Center.X, selector.Frame.ScreenRect.Center.X, 1f);
        }

        Assert.Equal([3, 1, 0, 2], chosen);

        page.Host.Screen.Resize(1125, 2000, 1);
        page.Game.Frames(2);
        // Four boxes need 3 * 337 + 331 = 1342 and do not fit into 1125, three need 1005. Entry 2
        // is chosen, so its neighbours 1 and 3 stay and 0 is hidden.
        Assert.Equal([false, true, true, true], selector.Boxes.Select(box => box.Button.Object.ActiveSelf));
    }

    private static SceneObject Build()
    {
        var frame = Element<CanvasGroup>("Frame").Size(320, 90).Pin(Anchor.Center);
        var root = Element<Image>("Selector", frame).Size(1037, 116).Pin(Anchor.Center);
        return root.Object.Add(new CircularSelector
        {
            Spacing = 337,
            Frame = frame.Rect,
            CreateBox = (_, _) =>
            {
                var button = Element<Button>("Entry").With(new Image()).Size(331, 100).Pin(Anchor.Center);
                root.Holds(button);
                return new SelectorBox(button, _ => { });
            },
        }).Object;
    }
}
