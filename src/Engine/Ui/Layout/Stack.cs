namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Puts elements on top of each other, the last in front. Stretched elements fill the group; others have their own size and are anchored.
/// The group is as large as its largest element.
/// </summary>
public sealed class Stack : LayoutGroup
{
    protected internal override float MeasureWidth()
    {
        var width = 0f;
        foreach (var child in Arranged)
            width = Math.Max(width, child.PreferredWidth);
        return width + Padding.Horizontal;
    }

    protected internal override float MeasureHeight(float width)
    {
        var height = 0f;
        foreach (var child in Arranged)
            height = Math.Max(height, child.HeightFor(WidthOf(child, width - Padding.Horizontal)));
        return height + Padding.Vertical;
    }

    protected internal override void Arrange()
    {
        var room = Rect.Size - new Vector2(Padding.Horizontal, Padding.Vertical);
        foreach (var child in Arranged)
        {
            var width = WidthOf(child, room.X);
            var height = child.AnchorMin.Y != child.AnchorMax.Y ? room.Y : child.HeightFor(width);
            child.PlaceAnchored(Padding, room, new Vector2(width, height));
        }
    }

    private static float WidthOf(RectTransform child, float room) =>
        child.AnchorMin.X != child.AnchorMax.X ? room : Math.Min(child.PreferredWidth, room);
}
