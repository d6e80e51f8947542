namespace MorvaneWorld.Engine.Ui;

public class Button : Control, IPointerClick
{
    private readonly LiveList<Action> clicked = new();

    public void OnClick(Action action) => clicked.Add(action);

    public void RemoveClick(Action action) => clicked.Remove(action);

    public void RemoveAllClicks() => clicked.Clear();

    /// <summary>As if the player had clicked it; does nothing while it is disabled.</summary>
    public void Press()
    {
        if (!IsActiveAndEnabled || !IsInteractable)
            return;
        foreach (var action in clicked)
            Guard.Run(action, $"click on {Object}");
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Press();
}
