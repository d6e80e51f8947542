namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Arranges elements in a row, and continues in further rows where the width is too small for all. Elements that grow share the width of
/// their row, and need at least their <see cref="RectTransform.MinSize"/>.
/// </summary>
public sealed class WrappingRow : LinearGroup
{
    private readonly List<RectTransform> line = [];

    public WrappingRow() => Across = Align.Stretch;

    protected internal override float MeasureWidth()
    {
        var width = 0f;
        foreach (var child in Arranged)
            width += WidthOf(child) + Spacing;
        return Math.Max(0f, width - Spacing) + Padding.Horizontal;
    }

    protected internal override float MeasureHeight(float width)
    {
        var children = Arranged;
        var height = 0f;
        for (var next = 0; next < children.Count;)
        {
            next = TakeLine(children, next, width - Padding.Horizontal);
            height += HeightOfLine(Share(line, width - Padding.Horizontal, isVertical: false)) + Spacing;
        }

        return Math.Max(0f, height - Spacing) + Padding.Vertical;
    }

    protected internal override void Arrange()
    {
        var children = Arranged;
        var room = Rect.Size.X - Padding.Horizontal;
        var top = Padding.Top;
        for (var next = 0; next < children.Count;)
        {
            next = TakeLine(children, next, room);
            var widths = Share(line, room, isVertical: false);
            // The last row takes the remaining height.
            var height = next < children.Count ? HeightOfLine(widths) : Rect.Size.Y - Padding.Bottom - top;
            var left = Padding.Left + Offset(Along, room - Sum(widths));
            for (var i = 0; i < line.Count; i++)
            {
                var align = line[i].Align ?? Across;
                var own = align == Align.Stretch && float.IsNaN(line[i].FixedHeight) ? height : line[i].HeightFor(widths[i]);
                Place(line[i], left, top + Offset(align, height - own), widths[i], own);
                left += widths[i] + Spacing;
            }

            top += height + Spacing;
        }
    }

    private static float WidthOf(RectTransform child) => child.Grow > 0f ? child.MinSize.X : child.PreferredWidth;

    /// <summary>Fills <see cref="line"/>, and returns the index of the first element of the next one.</summary>
    private int TakeLine(List<RectTransform> children, int first, float room)
    {
        line.Clear();
        var width = 0f;
        var next = first;
        for (; next < children.Count; next++)
        {
            width += WidthOf(children[next]);
            if (next > first && width > room)
                break;
            line.Add(children[next]);
            width += Spacing;
        }

        return next;
    }

    private float HeightOfLine(ReadOnlySpan<float> widths)
    {
        var height = 0f;
        for (var i = 0; i < line.Count; i++)
            height = Math.Max(height, line[i].HeightFor(widths[i]));
        return height;
    }
}
