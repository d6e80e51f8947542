namespace MorvaneWorld.Engine.Ui;

public class Button : Control, IPointerClick, ISubmit
{
    public Listeners Clicked { get; set; } = new();

    /// <summary>
    /// Asked before a click or a key presses the button. Null accepts all of them. What is not accepted neither looks nor sounds like a press.
    /// </summary>
    public Func<bool>? AcceptsInput { get; set; }

    public bool IgnoresInput => AcceptsInput?.Invoke() == false;

    /// <summary>Simulates a click. Ignored while disabled.</summary>
    public void Press()
    {
        if (IsActiveAndEnabled && IsInteractable)
            Clicked.Invoke();
    }

    /// <summary>Presses the button for a key, or for a click elsewhere. Returns false if it does not accept them now.</summary>
    public bool PressByInput()
    {
        if (IgnoresInput)
            return false;
        Press();
        return true;
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Press();

    /// <summary>Whoever has moved the focus to the button means it, so that it always accepts this.</summary>
    public virtual void OnSubmit() => Press();
}
