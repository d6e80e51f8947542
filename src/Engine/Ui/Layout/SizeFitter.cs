/*
 * Writes the preferred size of the content into the element's own RectTransform, width before
 * height because the height is measured for that width. Enabling registers the fitter with the
 * rect and marks the layout.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>Resizes an element to its content. Ignored inside a layout group, which sets the size itself.</summary>
public class SizeFitter : Component
{
    public bool FitsWidth
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    }

    public bool FitsHeight
    {
        get;
        set
        {
            field = value;
            Mark();
        }
    }

    private RectTransform Rect => (RectTransform)Transform;

    internal void Fit()
    {
        if (Rect.ParentRect is { Group: not null } && !Rect.IgnoresLayout)
            return;
        var size = Rect.Size;
        if (FitsWidth)
            size.X = LimitWidth(Rect.PreferredWidth);
        // Applies the new width before the height is measured; size.Y is still the old height,
        // which stays if FitsHeight is off.
        Rect.SetSize(size);
        if (FitsHeight)
            size.Y = LimitHeight(Rect.HeightFor(size.X));
        Rect.SetSize(size);
    }

    protected virtual float LimitWidth(float wanted) => wanted;

    protected virtual float LimitHeight(float wanted) => wanted;

    protected internal override void OnEnabled()
    {
        Rect.Fitter = this;
        Rect.MarkLayout();
    }

    protected internal override void OnDisabled() => Rect.Fitter = null;

    private void Mark()
    {
        // Without an Object there is no Transform to mark yet; OnEnabled marks the layout later.
        if (Object is not null)
            Rect.MarkLayout();
    }
}
