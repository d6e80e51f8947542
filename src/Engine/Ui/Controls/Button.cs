namespace MorvaneWorld.Engine.Ui;

public class Button : Control, IPointerClick
{
    public Listeners Clicked { get; set; } = new();

    /// <summary>Asked before a click or a key presses the button. Null accepts all of them.</summary>
    public Func<bool>? AcceptsInput { get; set; }

    /// <summary>Simulates a click. Ignored while disabled.</summary>
    public void Press()
    {
        if (IsActiveAndEnabled && IsInteractable)
            Clicked.Invoke();
    }

    /// <summary>Presses the button because of a click or a key, unless it does not accept them now.</summary>
    public void PressByInput()
    {
        if (AcceptsInput?.Invoke() != false)
            Press();
    }

    public virtual void OnPointerClick(PointerEvent pointer) => PressByInput();
}
