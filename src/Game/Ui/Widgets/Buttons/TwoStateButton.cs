/*
 * Switches a label, an optional animator and an optional text style between two states.
 * ChangeButtonState and ToggleButtonInteractivity both end in ShowStyle, which works out the style
 * from the button's Interactable flag and the current state. The text setters only store their
 * value, so a new text appears at the next ChangeButtonState.
 */
namespace MorvaneWorld.Ui;

/// <summary>A button with two states, such as start and pause, and a text for each.</summary>
public sealed class TwoStateButton : Component
{
    private string defaultText = "";
    private string secondaryText = "";

    public required Label Text { get; init; }

    public required Button Button { get; init; }

    public Animator? Animator { get; init; }

    public TextStyle? NormalStyle { get; init; }

    public TextStyle? SecondaryStyle { get; init; }

    public TextStyle? DisabledStyle { get; init; }

    public bool IsInDefaultState { get; private set; } = true;

    public void SetDefaultText(string text) => defaultText = text;

    public void SetSecondaryText(string text) => secondaryText = text;

    public void ChangeButtonState(bool defaultState)
    {
        IsInDefaultState = defaultState;
        Animator?.SetBool(AnimatorHashes.DefaultButtonState, defaultState);
        Text.Text = defaultState ? defaultText : secondaryText;
        ShowStyle();
    }

    public void ToggleButtonInteractivity(bool enable)
    {
        Button.Interactable = enable;
        ShowStyle();
    }

    private void ShowStyle()
    {
        // Being disabled outranks the state. A null style leaves the label with whatever style it
        // had before.
        var style = !Button.Interactable ? DisabledStyle : IsInDefaultState ? NormalStyle : SecondaryStyle;
        if (style is not null)
            Text.Style = style;
    }
}
