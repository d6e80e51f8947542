/*
 * Reuses one button for changing purposes by replacing its click handler on each assignment, so
 * that actions do not pile up.
 */
namespace MorvaneWorld.Ui;

/// <summary>A button whose text and action change with each use.</summary>
public sealed record ButtonController(Button Button, Label Text)
{
    /// <summary>Called before the button's own action.</summary>
    public Action? OnButtonClickedAction { get; set; }

    public void Activate(string message, Action? action)
    {
        AssignAction(action);
        Button.Object.ActiveSelf = true;
        SetText(message);
    }

    public void Deactivate()
    {
        RemoveActions();
        Button.Object.ActiveSelf = false;
    }

    public void AssignAction(Action? action)
    {
        RemoveActions();
        // OnButtonClickedAction is looked up at the click, so it can be set later and outlasts
        // RemoveActions, while the action is fixed until the next assignment.
        Button.OnClick(() =>
        {
            OnButtonClickedAction?.Invoke();
            action?.Invoke();
        });
    }

    public void RemoveActions() => Button.Clicked.RemoveAll();

    public void SetText(string text) => Text.Text = text;
}
