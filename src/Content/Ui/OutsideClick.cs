using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Ui;

/// <summary>Presses the back button. It is no control itself, so that the window has no second one for the same action.</summary>
internal sealed class OutsideClick(Button back) : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer) => back.Press();
}
