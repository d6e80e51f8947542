/*
 * Measures and places children from top to bottom. MeasureHeight and Arrange both take widths from
 * WidthAcross, because a child's height can depend on its width; differing widths would make the
 * measured height wrong for the arranged children.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>Stacks elements vertically, as wide as the column unless told otherwise.</summary>
public sealed class Column : LinearGroup
{
    public Column() => Across = Align.Stretch;

    protected internal override float MeasureWidth()
    {
        var width = 0f;
        foreach (var child in Arranged)
            width = Math.Max(width, child.PreferredWidth);
        return width + Padding.Horizontal;
    }

    protected internal override float MeasureHeight(float width)
    {
        var children = Arranged;
        var height = Spacing * Math.Max(0, children.Count - 1);
        foreach (var child in children)
            height += child.HeightFor(WidthAcross(child, width - Padding.Horizontal));
        return height + Padding.Vertical;
    }

    protected internal override void Arrange()
    {
        var children = Arranged;
        var room = Rect.Size.X - Padding.Horizontal;
        var roomAlong = Rect.Size.Y - Padding.Vertical;
        var heights = Share(children, roomAlong, isVertical: true, room);
        // Sum includes the spacing: heights of 50 and 70 with spacing 10 take 130, so in a room of
        // 300 the first child starts 85 below the padding for Center and 170 for End.
        var top = Padding.Top + Offset(Along, roomAlong - Sum(heights));
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            var width = WidthAcross(child, room);
            Place(child, Padding.Left + Offset(child.Align ?? Across, room - width), top, width, heights[i]);
            top += heights[i] + Spacing;
        }
    }
}
