using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Ui;

/// <summary>Presses the back button. It is no control itself, so that the window has no second one for the same action.</summary>
/// <param name="isAsWideAsScreen">Whether only clicks beside the screen are outside, which meet everything that is as wide.</param>
internal sealed class OutsideClick(Button back, bool isAsWideAsScreen = false) : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (!isAsWideAsScreen || pointer.Position.X < 0 || pointer.Position.X >= Host.Current.Screen.Width)
            back.PressByInput();
    }
}
