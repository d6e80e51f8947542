namespace MorvaneWorld.Content.Ui;

/// <summary>Presses the back button. It is no control itself, so that the window has no second one for the same action.</summary>
/// <param name="onlyBesideScreen">For an element as wide as the screen, which receives the clicks beside the screen too.</param>
/// <param name="isSilent">For windows, which have a closing sound of their own.</param>
internal sealed class OutsideClick(Button back, bool onlyBesideScreen = false, bool isSilent = false) : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (onlyBesideScreen && pointer.Position.X >= 0 && pointer.Position.X < Host.Current.Screen.Width)
            return;
        if (isSilent)
            back.PressByInput();
        else
            Shortcut.Click(back);
    }
}
