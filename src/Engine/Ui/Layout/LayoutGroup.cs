namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Base of layouts for the direct children of an element. Widths are resolved first, then the heights that depend on them. Inactive
/// children and those that ignore layout are skipped.
/// </summary>
public abstract class LayoutGroup : Component
{
    private readonly List<RectTransform> children = [];

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Space along its sides.</summary>
    public Edges Padding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Space between elements.</summary>
    public float Spacing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The elements to arrange, in order. The list is reused by the next call.</summary>
    protected List<RectTransform> Arranged
    {
        get
        {
            children.Clear();
            for (var i = 0; i < Transform.Children.Count; i++)
            {
                if (Transform.Children[i] is RectTransform { IgnoresLayout: false, Object: { ActiveSelf: true, IsDestroyed: false } } child)
                    children.Add(child);
            }

            return children;
        }
    }

    protected internal abstract float MeasureWidth();

    protected internal abstract float MeasureHeight(float width);

    protected internal abstract void Arrange();

    /// <summary>Places a child relative to the upper left corner.</summary>
    protected void Place(RectTransform child, float left, float top, float width, float height)
    {
        var own = Rect.Rect;
        child.Place(new Rect(own.X + left, own.Top - top - height, width, height));
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Object is not null)
            Rect.MarkLayout();
    }

    protected internal override void OnEnabled()
    {
        Rect.Group = this;
        Rect.MarkLayout();
    }

    protected internal override void OnDisabled()
    {
        if (Rect.Group == this)
            Rect.Group = null;
    }
}
