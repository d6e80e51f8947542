namespace MorvaneWorld.Ui;

/// <summary>A screen inside a window that is switched on and off as a whole.</summary>
public class TogglableScreen : Component
{
    public bool IsVisible { get; protected set; }

    public virtual void Toggle(bool isVisible) => Object.ActiveSelf = IsVisible = isVisible;
}
