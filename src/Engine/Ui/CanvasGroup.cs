namespace MorvaneWorld.Engine.Ui;

/// <summary>Opacity, interactability and pointer blocking of an element and all its descendants.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>At 0 the element still blocks the pointer.</summary>
    public float Alpha
    {
        get;
        set
        {
            value = Math.Clamp(value, 0f, 1f);
            if (field == value)
                return;
            field = value;
            if (Object is not null && Rect.Canvas is not { IsLayer: true })
                Host.Current.Ui.MarkStructure(Rect);
        }
    } = 1f;

    /// <summary>If false, all controls below are disabled.</summary>
    public bool TakesInput
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (Object is null)
                return;
            foreach (var control in Object.GetComponentsInChildren<Control>())
                control.RefreshState();
        }
    } = true;

    /// <summary>If false, the pointer passes through to what is behind.</summary>
    public bool BlocksPointer { get; set; } = true;

    private RectTransform Rect => (RectTransform)Transform;

    protected internal override void OnEnabled()
    {
        Rect.CanvasGroup = this;
        Host.Current.Ui.MarkStructure(Rect);
    }

    protected internal override void OnDisabled()
    {
        Rect.CanvasGroup = null;
        Host.Current.Ui.MarkStructure(Rect);
    }
}
