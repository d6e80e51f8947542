/*
 * Measures and places children from left to right. The wanted width adds up preferred widths,
 * while the height is measured for a given width, since a child's height can depend on its share.
 * Height measuring and arranging both divide the width through Share.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>Arranges elements horizontally, vertically centred unless told otherwise.</summary>
public sealed class Row : LinearGroup
{
    public Row() => Across = Align.Center;

    protected internal override float MeasureWidth()
    {
        var children = Arranged;
        // Max keeps an empty row from subtracting a gap. Three children 50 wide with spacing 10
        // need 2 * 10 + 150 = 170, plus padding.
        var width = Spacing * Math.Max(0, children.Count - 1);
        foreach (var child in children)
            width += child.PreferredWidth;
        return width + Padding.Horizontal;
    }

    protected internal override float MeasureHeight(float width)
    {
        var children = Arranged;
        var widths = Share(children, width - Padding.Horizontal, isVertical: false);
        var height = 0f;
        for (var i = 0; i < children.Count; i++)
            height = Math.Max(height, children[i].HeightFor(widths[i]));
        return height + Padding.Vertical;
    }

    protected internal override void Arrange()
    {
        var children = Arranged;
        var room = Rect.Size.Y - Padding.Vertical;
        var roomAlong = Rect.Size.X - Padding.Horizontal;
        var widths = Share(children, roomAlong, isVertical: false);
        var left = Padding.Left + Offset(Along, roomAlong - Sum(widths));
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            var align = child.Align ?? Across;
            // Stretch fills the room only while FixedHeight is NaN, meaning unset; otherwise
            // HeightFor decides.
            var height = align == Align.Stretch && float.IsNaN(child.FixedHeight) ? room : child.HeightFor(widths[i]);
            Place(child, left, Padding.Top + Offset(align, room - height), widths[i], height);
            left += widths[i] + Spacing;
        }
    }
}
