/*
 * Checks that a panel turns transparent only while a window that hides it is shown and the screen
 * is wide. The test fires the shown and all-closed signals by hand, without a windows manager, and
 * reads the panel's alpha at different widenings.
 */
using MorvaneWorld.Content.Ui;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Content.Ui;

public sealed class PanelBehindWindowsTests
{
    [Fact]
    public void Panel_is_hidden_while_a_window_takes_its_place_in_a_wide_window()
    {
        using var game = new TestGame();
        using var container = new Container();
        container.Complete();
        var panel = new Template(() => PanelFrames.Room("Friends", "social", out _).Object)
            .Copy(Canvas("Main", 0).Transform, container).Require<CanvasGroup>();
        var window = new MovingWindow { Canvas = Canvas("News", 1), HidesPanel = true };

        Assert.Equal(1, AlphaAt(3.8f));
        container.Signals.Fire(new WindowShownSignal(window));
        Assert.Equal(0, AlphaAt(3.8f));
        // Only the widening changes here, and the alpha goes 0, 1, 0: it follows each resize as
        // well as the signals.
        Assert.Equal(1, AlphaAt(1));
        Assert.Equal(0, AlphaAt(3.8f));
        container.Signals.Fire(new AllWindowsClosedSignal());
        Assert.Equal(1, AlphaAt(3.8f));

        float AlphaAt(float widening)
        {
            game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening);
            game.Frames(20);
            return panel.Alpha;
        }
    }
}
