using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>Shows only what lies inside the element's rectangle of everything below it. The pointer does not meet the rest either.</summary>
public sealed class Mask : Component
{
    public float CornerRadius
    {
        get;
        set
        {
            field = value;
            MarkMoved();
        }
    }

    internal SKRoundRect? Outline { get; set; }

    internal SKMatrix Matrix { get; set; }

    internal SKRect Bounds { get; set; }

    internal void MarkMoved()
    {
        if (Object is not null && IsActiveAndEnabled)
            Host.Current.Ui.MarkStructure((RectTransform)Transform);
    }

    protected internal override void OnEnabled()
    {
        ((RectTransform)Transform).Mask = this;
        MarkMoved();
    }

    protected internal override void OnDisabled()
    {
        ((RectTransform)Transform).Mask = null;
        Host.Current.Ui.MarkStructure((RectTransform)Transform);
    }

    protected internal override void OnDestroyed() => Outline?.Dispose();
}
