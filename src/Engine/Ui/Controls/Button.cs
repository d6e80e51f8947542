namespace MorvaneWorld.Engine.Ui;

public class Button : Control, IPointerClick
{
    public Listeners Clicked { get; set; } = new();

    /// <summary>Simulates a click. Ignored while disabled.</summary>
    public void Press()
    {
        if (IsActiveAndEnabled && IsInteractable)
            Clicked.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Press();
}
