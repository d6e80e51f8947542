namespace MorvaneWorld.Engine.Ui;

public class Button : Control, IPointerClick
{
    public Listeners Clicked { get; set; } = new();

    /// <summary>As if the player had clicked it; does nothing while it is disabled.</summary>
    public void Press()
    {
        if (IsActiveAndEnabled && IsInteractable)
            Clicked.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Press();
}
