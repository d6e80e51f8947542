namespace MorvaneWorld.Ui;

/// <summary>A part of a window that can be shown and hidden.</summary>
public class TogglableScreen : Component
{
    public bool IsVisible { get; protected set; }

    public virtual void Toggle(bool isVisible)
    {
        IsVisible = isVisible;
        Object.ActiveSelf = isVisible;
    }
}
