using System.Runtime.InteropServices;

namespace MorvaneWorld.Ui;

/// <summary>
/// A column that can be split into two, side by side and about equally high. Elements keep their order and are never divided, so put a
/// heading into one element with what belongs to it. A picture among texts can have a half of its own.
/// </summary>
public sealed class SplitColumn : LinearGroup
{
    private bool willReport;

    public SplitColumn() => Across = Align.Stretch;

    public bool IsSplit
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// If set, this element alone is the first half, wherever it stands in the unsplit column, and the shorter half stands in the middle.
    /// While it is inactive, nothing is split.
    /// </summary>
    public RectTransform? FirstHalf
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Space between the halves.</summary>
    public float Gutter { get; init; }

    /// <summary>The preferred width of a half, and of the unsplit column. By default, that of the widest element.</summary>
    public float? HalfWidth
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The visible part, measured from the upper edge. The shorter half fills it if an element there can grow, and stays in view while the
    /// other one scrolls.
    /// </summary>
    public (float Top, float Height) View
    {
        get;
        set => Set(ref field, value);
    } = (0, float.PositiveInfinity);

    /// <summary>Called after a layout that has arranged the column.</summary>
    public Action? OnArranged { get; set; }

    /// <summary>The height without a split.</summary>
    public float UnsplitHeight => HeightOfColumn(WidthOfHalf(Rect.Size.X));

    private bool HasHalves => IsSplit && FirstHalf is not { Object.ActiveSelf: false };

    private ReadOnlySpan<RectTransform> Elements
    {
        get
        {
            var elements = Arranged;
            if (HasHalves && FirstHalf is not null && elements.Remove(FirstHalf))
                elements.Insert(0, FirstHalf);
            return CollectionsMarshal.AsSpan(elements);
        }
    }

    /// <summary>The height of a single column with this width between its margins.</summary>
    public float HeightOfColumn(float width) => HeightOf(Elements, width) + Padding.Vertical;

    protected override float MeasureWidth()
    {
        var width = HalfWidth ?? 0f;
        if (HalfWidth is null)
        {
            foreach (var child in Elements)
                width = Math.Max(width, child.PreferredWidth);
        }

        return (HasHalves ? 2 * width + Gutter : width) + Padding.Horizontal;
    }

    protected override float MeasureHeight(float width) => Split(Elements, WidthOfHalf(width)).Height + Padding.Vertical;

    protected override void Arrange()
    {
        var elements = Elements;
        var width = WidthOfHalf(Rect.Size.X);
        var (count, height) = Split(elements, width);
        Arrange(elements[..count], Padding.Left, width, height);
        Arrange(elements[count..], Padding.Left + width + Gutter, width, height);
        if (OnArranged is null || willReport)
            return;
        willReport = true;
        Host.Current.Ui.AfterLayout(Report);
    }

    private void Report()
    {
        willReport = false;
        if (!IsDestroyed)
            OnArranged?.Invoke();
    }

    private float WidthOfHalf(float width) => HasHalves ? (width - Padding.Horizontal - Gutter) / 2 : width - Padding.Horizontal;

    /// <summary>Returns the number of elements in the first half, and the height of the higher half.</summary>
    private (int Count, float Height) Split(ReadOnlySpan<RectTransform> elements, float width)
    {
        var best = (Count: elements.Length, Height: HeightOf(elements, width));
        if (!HasHalves)
            return best;
        if (FirstHalf is not null)
            return (1, Math.Max(HeightOf(elements[..1], width), HeightOf(elements[1..], width)));
        for (var count = 1; count < elements.Length; count++)
        {
            var height = Math.Max(HeightOf(elements[..count], width), HeightOf(elements[count..], width));
            if (height < best.Height)
                best = (count, height);
        }

        return best;
    }

    private float HeightOf(ReadOnlySpan<RectTransform> elements, float width)
    {
        var height = Spacing * Math.Max(0, elements.Length - 1);
        foreach (var element in elements)
            height += element.HeightFor(WidthAcross(element, width));
        return height;
    }

    private void Arrange(ReadOnlySpan<RectTransform> elements, float left, float width, float height)
    {
        var own = HeightOf(elements, width);
        var growing = 0f;
        foreach (var element in elements)
            growing += element.Grow;
        var spare = growing > 0 || FirstHalf is not null ? Math.Clamp(View.Height - Padding.Vertical, own, height) - own : 0;
        var hidden = Math.Max(0, own + spare + Padding.Vertical - View.Height);
        var top = Padding.Top + Math.Clamp(View.Top - hidden, 0, height - own - spare) + (growing > 0 ? 0 : spare / 2);
        foreach (var element in elements)
        {
            var across = WidthAcross(element, width);
            var along = element.HeightFor(across) + (growing > 0 ? spare * element.Grow / growing : 0);
            Place(element, left + Offset(element.Align ?? Across, width - across), top, across, along);
            top += along + Spacing;
        }
    }
}
