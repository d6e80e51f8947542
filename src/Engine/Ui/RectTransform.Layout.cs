using System.Numerics;

namespace MorvaneWorld.Engine.Ui;

/// <summary>What it wants to be, and how layout groups arrange it.</summary>
public sealed partial class RectTransform
{
    private float knownWidth = float.NaN;
    private Vector2 knownHeight = new(float.NaN);

    /// <summary>The share of a row's or column's spare room that it takes; 0 = none.</summary>
    public float Grow
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Never arranged smaller than this.</summary>
    public Vector2 MinSize
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where it lies across its row or column, when that is not where the others lie.</summary>
    public Align? Align
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Layout groups pass over it: it stays where its anchors put it.</summary>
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

    /// <summary>How wide it wants to be: what was set, else what its content needs.</summary>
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

    /// <summary>How high it wants to be when it is this wide.</summary>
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

    /// <summary>Lets the content decide again after a size was set.</summary>
    public void ForgetSize()
    {
        (FixedWidth, FixedHeight) = (float.NaN, float.NaN);
        MarkLayout();
    }

    /// <summary>
    /// What it wants to be has changed. Its parents are arranged anew at the end of the frame, up to the first whose size
    /// does not follow from what it holds.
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

    /// <summary>A layout group puts it here: the rectangle is given in the parent's own space.</summary>
    internal void Place(Rect at)
    {
        if (anchorMin != anchorMax)
            (anchorMin, anchorMax) = (Anchor.TopLeft, Anchor.TopLeft);
        SetSize(at.Size);
        LocalPosition = new Vector3(at.Min + pivot * at.Size, LocalPosition.Z);
    }

    /// <summary>A stack puts it at its anchor; the anchors stay.</summary>
    internal void PlaceAnchored(Edges padding, Vector2 room, Vector2 newSize)
    {
        SetSize(newSize);
        var low = new Vector2(padding.Left, padding.Bottom) - (ParentRect?.pivot ?? Vector2.Zero) * (ParentRect?.size ?? Vector2.Zero);
        var anchor = new Vector2(anchorMin.X == anchorMax.X ? anchorMin.X : 0.5f, anchorMin.Y == anchorMax.Y ? anchorMin.Y : 0.5f);
        LocalPosition = new Vector3(low + anchor * (room - newSize) + pivot * newSize, LocalPosition.Z);
    }

    /// <summary>Content decides about the size, through a fitter.</summary>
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
