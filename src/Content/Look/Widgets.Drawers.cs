using MorvaneWorld.Core;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>The plate of a <c>BottomList</c>. Its round lower corners hang over the edge of the screen.</summary>
    public static Column DrawerSheet(params ReadOnlySpan<Part> children) =>
        Elements.Column(Gap, children).Pad(new Edges(ScreenSide, 52, ScreenSide, 130))
            .With(new Box { Style = Plates.Panel with { Corner = 44, RimInset = 0 } }).Stretch(new Edges(0, 0, 0, -60));

    /// <summary>A vertical list that recycles rows of one height.</summary>
    public static TList LongList<TList, TItem>(float rowHeight)
        where TList : ExtendedScrollRect<TItem>, new()
    {
        // Shadows of the rows reach over the sides of the list.
        const float side = 20;
        var content = Elements.Element<CanvasGroup>("Content");
        var viewport = Elements.Element<CanvasGroup>("Viewport", content).Cut(12).Stretch(new Edges(-side, 0));
        var list = Elements.Element<TList>("List", viewport, ScrollBar().Out(out var bar)).With(new Image());
        (list.Content, list.Viewport, bar.View) = (content.Rect, viewport.Rect, list);
        (list.ItemSize, list.Spacing, list.Padding) = (new Vector2(0, rowHeight), new Vector2(0, 18), new Edges(side, 6));
        return list;
    }
}
