namespace MorvaneWorld.Engine.Ui;

/// <summary>Preferred size, and placement by layout groups.</summary>
public sealed partial class RectTransform
{
    private float knownWidth = float.NaN;
    private Vector2 knownHeight = new(float.NaN);

    /// <summary>Its share of the remaining space in a row or column; 0 for none.</summary>
    public float Grow
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Minimum size in layouts.</summary>
    public Vector2 MinSize
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Overrides the group's alignment across the row or column.</summary>
    public Align? Align
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Excluded from layout groups: positioned by its anchors only.</summary>
    public bool IgnoresLayout
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ParentRect?.MarkLayout();
        }
    }

    internal LayoutGroup? Group { get; set; }

    internal SizeFitter? Fitter { get; set; }

    internal bool NeedsArranging { get; set; }

    internal float FixedWidth { get; private set; } = float.NaN;

    internal float FixedHeight { get; private set; } = float.NaN;

    /// <summary>The preferred width: the fixed one if set, else that of its content.</summary>
    public float PreferredWidth
    {
        get
        {
            if (float.IsNaN(knownWidth))
            {
                var wish = !float.IsNaN(FixedWidth) ? FixedWidth
                    : Group is { } group ? group.MeasureWidth()
                    : Graphic is { HasNaturalSize: true } graphic ? graphic.NaturalWidth
                    : anchorMin.X == anchorMax.X ? sizeDelta.X : 0f;
                knownWidth = Math.Max(wish, MinSize.X);
            }

            return knownWidth;
        }
    }

    /// <summary>The preferred height at a given width.</summary>
    public float HeightFor(float width)
    {
        if (knownHeight.X != width)
        {
            var wish = !float.IsNaN(FixedHeight) ? FixedHeight
                : Group is { } group ? group.MeasureHeight(width)
                : Graphic is { HasNaturalSize: true } graphic ? graphic.NaturalHeight(width)
                : anchorMin.Y == anchorMax.Y ? sizeDelta.Y : 0f;
            knownHeight = new Vector2(width, Math.Max(wish, MinSize.Y));
        }

        return knownHeight.Y;
    }

    /// <summary>Removes a fixed size, so that the content decides again.</summary>
    public void ForgetSize()
    {
        FixedWidth = float.NaN;
        FixedHeight = float.NaN;
        MarkLayout();
    }

    /// <summary>
    /// Marks the layout as outdated. At the end of the frame it is updated from the first parent whose size does not depend on its content.
    /// </summary>
    public void MarkLayout()
    {
        for (var at = this; ; at = at.ParentRect!)
        {
            at.knownWidth = float.NaN;
            at.knownHeight = new Vector2(float.NaN);
            at.NeedsArranging |= at.Group is not null || at.Fitter is not null;
            if (at.ParentRect is { Group: not null } && !at.IgnoresLayout)
                continue;
            if (at.NeedsArranging)
                Host.Current.Ui.Arrange(at);
            return;
        }
    }

    /// <summary>Called by layout groups, with a rectangle in the parent's space.</summary>
    internal void Place(Rect at)
    {
        if (anchorMin != anchorMax)
        {
            anchorMin = Anchor.TopLeft;
            anchorMax = Anchor.TopLeft;
        }

        SetSize(at.Size);
        LocalPosition = new Vector3(at.Min + pivot * at.Size, LocalPosition.Z);
    }

    /// <summary>Called by stacks: sets the size and keeps the anchors.</summary>
    internal void PlaceAnchored(Edges padding, Vector2 room, Vector2 newSize)
    {
        SetSize(newSize);
        var low = new Vector2(padding.Left, padding.Bottom) - (ParentRect?.pivot ?? Vector2.Zero) * (ParentRect?.size ?? Vector2.Zero);
        var anchor = new Vector2(anchorMin.X == anchorMax.X ? anchorMin.X : 0.5f, anchorMin.Y == anchorMax.Y ? anchorMin.Y : 0.5f);
        LocalPosition = new Vector3(low + anchor * (room - newSize) + pivot * newSize, LocalPosition.Z);
    }

    /// <summary>Called by <see cref="SizeFitter"/>: sets the size of the content.</summary>
    internal void SetSize(Vector2 value)
    {
        var room = ParentRect?.size ?? Vector2.Zero;
        SizeDelta = value - room * (anchorMax - anchorMin);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkLayout();
    }
}
