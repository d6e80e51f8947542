namespace MorvaneWorld.Ui;

/// <summary>A button that gets another word and meaning each time.</summary>
public sealed record ButtonController(Button Button, Label Text)
{
    /// <summary>Before the button's own action, whatever that is.</summary>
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
        Button.OnClick(() =>
        {
            OnButtonClickedAction?.Invoke();
            action?.Invoke();
        });
    }

    public void RemoveActions() => Button.Clicked.RemoveAll();

    public void SetText(string text) => Text.Text = text;
}
