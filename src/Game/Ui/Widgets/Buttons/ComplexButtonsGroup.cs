/*
 * Keeps at most one pressed button: a ComplexButton reports its selection to OnButtonPress, which
 * deselects the previous one before selecting the new one.
 */
namespace MorvaneWorld.Ui;

/// <summary>A group of buttons of which one is selected.</summary>
public sealed class ComplexButtonsGroup : Component
{
    private List<ComplexButton> buttons = [];
    private ComplexButton? pressedButton;

    public void OnButtonPress(ComplexButton button)
    {
        if (button == pressedButton)
            return;
        pressedButton?.Deselect();
        pressedButton = button;
        button.Select();
    }

    public void ResetToDefaultButton()
    {
        Host.Current.Ui.Focus.Select(null);
        pressedButton?.Deselect();
        // Without this, OnButtonPress would return early for a default button that was just
        // deselected.
        pressedButton = null;
        PressDefaults();
    }

    protected override void OnCreated() => buttons = Object.GetComponentsInChildren<ComplexButton>(includeInactive: true);

    protected override void OnStarted() => PressDefaults();

    private void PressDefaults()
    {
        // If several buttons start as selected, the last one wins.
        foreach (var button in buttons)
        {
            if (button.IsStartAsSelected)
                OnButtonPress(button);
        }
    }
}
