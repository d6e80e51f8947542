/*
 * Registers itself on its RectTransform while enabled, and marks the interface structure when it
 * is enabled, disabled, moved or given another corner radius. It only holds Outline, Matrix and
 * Bounds for other code to fill, but disposes the outline when destroyed.
 */
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>Clips the descendants of its element to the element's rectangle, for painting and for the pointer.</summary>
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
        // While detached or inactive, a new radius is only stored; OnEnabled reports it later.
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
