namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// The rectangle of an interface element. Its corners are attached to anchors, which are relative positions in the parent's rectangle (0 to
/// 1 on each axis). If both anchors are equal the element has a fixed size, otherwise it stretches with its parent. Sizes are always up to
/// date, except that layout groups arrange their children at the end of the frame.
/// </summary>
public sealed partial class RectTransform : Transform
{
    private Vector2 anchorMin = Anchor.Center;
    private Vector2 anchorMax = Anchor.Center;
    private Vector2 pivot = Anchor.Center;
    private Vector2 sizeDelta = new(100, 100);
    private Vector2 size = new(100, 100);

    /// <summary>Position of the pivot for an anchored position of zero.</summary>
    private Vector2 origin;

    /// <summary>The anchor of the lower left corner.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    /// <summary>The anchor of the upper right corner.</summary>
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    /// <summary>
    /// The point of its own rectangle, from 0 to 1, that lies at <see cref="AnchoredPosition"/> and is the centre of rotation and scaling.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            pivot = value;
            Fit();
            FitChildren();
            Graphic?.MarkMoved();
        }
    }

    /// <summary>The offset of the pivot from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => new Vector2(LocalPosition.X, LocalPosition.Y) - origin;
        set => LocalPosition = new Vector3(value + origin, LocalPosition.Z);
    }

    /// <summary>The size in addition to the distance between the anchors; the size itself if they are equal.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    /// <summary>Offset of the lower left corner from its anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - sizeDelta * pivot;
        set
        {
            var moved = value - OffsetMin;
            SizeDelta -= moved;
            AnchoredPosition += moved * (Vector2.One - pivot);
        }
    }

    /// <summary>Offset of the upper right corner from its anchor. Negative values are inside.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var moved = value - OffsetMax;
            SizeDelta += moved;
            AnchoredPosition += moved * pivot;
        }
    }

    /// <summary>The size of the rectangle. Setting it keeps the anchors and fixes the size for layout groups.</summary>
    public Vector2 Size
    {
        get => size;
        set
        {
            FixedWidth = value.X;
            FixedHeight = value.Y;
            SetSize(value);
            MarkLayout();
        }
    }

    public float Width
    {
        get => size.X;
        set
        {
            if (FixedWidth == value && size.X == value)
                return;
            FixedWidth = value;
            SetSize(size with { X = value });
            MarkLayout();
        }
    }

    public float Height
    {
        get => size.Y;
        set
        {
            if (FixedHeight == value && size.Y == value)
                return;
            FixedHeight = value;
            SetSize(size with { Y = value });
            MarkLayout();
        }
    }

    /// <summary>The rectangle relative to its own pivot.</summary>
    public Rect Rect => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    /// <summary>Offset at which the element and its descendants are painted, for small animations. Ignored by layout and pointer.</summary>
    public Vector2 Shift
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Invalidate();
        }
    }

    public RectTransform? ParentRect => Parent as RectTransform;

    internal UiCanvas? Canvas { get; set; }

    internal CanvasGroup? CanvasGroup { get; set; }

    internal Graphic? Graphic { get; set; }

    internal Mask? Mask { get; set; }

    /// <summary>Fills the parent except for the given margins.</summary>
    public RectTransform Stretch(Edges margins = default)
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = new Vector2(-margins.Horizontal, -margins.Vertical);
        Fit();
        OffsetMin = new Vector2(margins.Left, margins.Bottom);
        OffsetMax = new Vector2(-margins.Right, -margins.Top);
        return this;
    }

    /// <summary>Anchors a point of its own rectangle to the same relative point of the parent, with an offset.</summary>
    public RectTransform Pin(Vector2 anchor, Vector2 offset = default)
    {
        anchorMin = anchor;
        anchorMax = anchor;
        if (!float.IsNaN(FixedWidth))
            sizeDelta.X = FixedWidth;
        if (!float.IsNaN(FixedHeight))
            sizeDelta.Y = FixedHeight;
        Pivot = anchor;
        Fit();
        AnchoredPosition = offset;
        return this;
    }

    /// <summary>Stretches along an edge of the parent, such as <see cref="Anchor.Top"/>.</summary>
    /// <param name="thickness">Height at the upper or lower edge, or width at the left or right one.</param>
    /// <param name="offset">Distance from that edge, upwards or to the right.</param>
    public RectTransform Dock(Vector2 edge, float thickness, float offset = 0)
    {
        var across = edge.X == 0.5f ? Vector2.UnitY : Vector2.UnitX;
        AnchorMin = edge * across;
        AnchorMax = edge * across + Vector2.One - across;
        Pivot = edge;
        SizeDelta = thickness * across;
        AnchoredPosition = offset * across;
        return this;
    }

    /// <summary>Fills the parent's height except for the given margins.</summary>
    /// <param name="left">Position of the left edge, relative to the parent's middle.</param>
    /// <param name="right">Position of the right edge, relative to the parent's middle.</param>
    public RectTransform FillHeight(float left, float right, float bottom = 0, float top = 0)
    {
        AnchorMin = Anchor.Bottom;
        AnchorMax = Anchor.Top;
        OffsetMin = new Vector2(left, bottom);
        OffsetMax = new Vector2(right, -top);
        return this;
    }

    /// <summary>For an element that fills its parent's height: changes the space above and below it.</summary>
    public void SetMargins(float top, float bottom)
    {
        OffsetMin = OffsetMin with { Y = bottom };
        OffsetMax = OffsetMax with { Y = -top };
    }

    protected override void OnParentChanged(bool keptWorldPose)
    {
        if (keptWorldPose)
            origin = OriginFor(pivot);
        Canvas?.OnReparented();
        Fit();
        MarkLayout();
        Host.Current.Ui.MarkStructure(this);
    }

    protected override void OnChildrenChanged()
    {
        if (Group is not null)
            MarkLayout();
        Host.Current.Ui.MarkStructure(this);
        Host.Current.Ui.SortLayers();
    }

    protected internal override void OnActivityChanged()
    {
        if (NeedsArranging)
            Host.Current.Ui.Arrange(this);
        if (ParentRect is { Group: not null } parent)
            parent.MarkLayout();
        Host.Current.Ui.MarkStructure(this);
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Fit();
    }

    private Vector2 OriginFor(Vector2 ownPivot)
    {
        if (ParentRect is not { } parent)
            return Vector2.Zero;
        return (anchorMin + (anchorMax - anchorMin) * ownPivot - parent.pivot) * parent.size;
    }

    /// <summary>Updates size and position from the anchors and the parent.</summary>
    private void Fit()
    {
        var newOrigin = OriginFor(pivot);
        if (newOrigin != origin)
        {
            var moved = newOrigin - origin;
            origin = newOrigin;
            LocalPosition += new Vector3(moved, 0);
        }

        var newSize = sizeDelta + (ParentRect?.size ?? Vector2.Zero) * (anchorMax - anchorMin);
        if (newSize == size)
            return;
        size = newSize;
        FitChildren();
        Graphic?.MarkResized();
        Mask?.MarkMoved();
        if (Group is not null)
        {
            NeedsArranging = true;
            Host.Current.Ui.Arrange(this);
        }

        for (var i = 0; i < Object.Components.Count; i++)
        {
            var component = Object.Components[i];
            if (component.WasCreated)
                component.Call(component.OnRectChanged, nameof(component.OnRectChanged));
        }
    }

    private void FitChildren()
    {
        for (var i = 0; i < Children.Count; i++)
            (Children[i] as RectTransform)?.Fit();
    }
}
