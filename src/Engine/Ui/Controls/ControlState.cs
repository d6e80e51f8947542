/*
 * Names the looks of a control, which Control.FindState picks with Disabled ahead of the others.
 */
namespace MorvaneWorld.Engine.Ui;

public enum ControlState
{
    Normal,
    Highlighted,
    Pressed,
    Selected,
    Disabled,
}
