/*
 * Tests popups opened through AuthoredWindows: the accept button takes the width set in its
 * content, and a click right after opening is ignored only if accepting would lose something.
 * Clicks are simulated by pressing and releasing the host's pointer with frames in between.
 */
using MorvaneWorld.Content.Ui;

namespace MorvaneWorld.Tests.Content.Ui;

public sealed class PopupTests : IDisposable
{
    private readonly AuthoredWindows windows = new(PopupWindows.All);

    public void Dispose() => windows.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(3.16f)]
    public void Button_has_the_width_that_the_content_asks_for(float widening)
    {
        Host.Current.Screen.Resize(Screen.DefaultWidth, 2000, widening);
        // AcceptButton is added twice, with a label and with a number; the number is the width
        // that the button must have at both widenings.
        var popup = windows.Show<ImageDescriptionOneButtonPopupTemplateWindow>(new ImageDescriptionOneButtonPopupTemplateWindow.Content()
            .Add(PopupProperty.Text01, "A text that leaves more room than the button needs")
            .Add(PopupProperty.AcceptButton, "OK")
            .Add(PopupProperty.AcceptButton, 640));
        windows.Frames(3);
        Assert.Equal(640, popup.Core.Accept!.Button.Rect.Size.X);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Click_that_comes_at_once_does_not_lose_anything(bool losesSomething, int expected)
    {
        var accepted = 0;
        // The popup appears where the player is still clicking.
        ClickAt(Host.Current.Screen.Size / 2);
        var popup = windows.Show<SimplePopupTemplate>(new SimplePopupTemplate.Content { LosesSomething = losesSomething }
            .Add(PopupProperty.Text01, "Part ways?")
            .Add(PopupProperty.AcceptButton, "Yes")
            .Add(PopupProperty.AcceptButton, () => accepted++));
        Click();
        Assert.Equal(expected, accepted);

        windows.Frames(40);
        Click();
        // After 40 more frames the click counts in both cases: 0 + 1 if something would be lost, 1
        // + 1 if not.
        Assert.Equal(expected + 1, accepted);

        void Click() => ClickAt(popup.Core.Accept!.Button.Rect.ScreenRect.Center);

        void ClickAt(Vector2 place)
        {
            // Frames run after the press and again after the release, so that the two reach the
            // game as separate input states.
            Host.Current.Input.PressPointer(place);
            windows.Frames(2);
            Host.Current.Input.ReleasePointer(place);
            windows.Frames(2);
        }
    }
}
