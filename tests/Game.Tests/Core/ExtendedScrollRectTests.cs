/*
 * Checks the scroll list that shows many items through a small pool of slots, reused as it
 * scrolls. Make builds a list in a view 1000 high, counts the slots created and runs one frame,
 * and Visible reads the items of the enabled slots in order. Tests then change the position or the
 * data and compare those items. Setting a position property is followed by a frame before reading,
 * while data changes and jumps are read at once.
 */
namespace MorvaneWorld.Tests.Game.Core;

public sealed class ExtendedScrollRectTests : IDisposable
{
    private const int ViewHeight = 1000;

    private readonly TestGame game = new();
    private readonly UiCanvas canvas = Elements.Canvas("Page", 0);
    private int made;

    private sealed class Slot : DefaultExtendedScrollRectElement<int>;

    private sealed class List : ExtendedScrollRect<int>;

    [Fact]
    public void List_of_10000_rows_creates_only_visible_slots()
    {
        var list = Make(10_000);
        // Rows start 110 apart, so row 9 at 990 is the last to begin inside the view, and the
        // eleventh slot is a spare row beyond the edge.
        Assert.Equal(11, made);
        Assert.Equal(10_000 * 110 - 10, list.Content!.Size.Y);
        Assert.Equal(Enumerable.Range(0, 11), Visible(list));

        list.VerticalPosition = 0.5f;
        game.Frame();
        // Half of the scroll range of 1,098,990 is 549,495, which lies in row 4995, since 4995 *
        // 110 is 549,450.
        Assert.Equal(Enumerable.Range(4995, 10), Visible(list).Where(item => item is >= 4995 and < 5005));
        list.VerticalPosition = 0f;
        game.Frame();
        Assert.Equal(Enumerable.Range(9990, 10), Visible(list).TakeLast(10));
        Assert.Equal(11, made);
    }

    [Fact]
    public void List_is_scrolled_by_wheel_and_by_dragging()
    {
        var list = Make(500);
        var middle = new Vector2(500, game.Host.Screen.Height - 500);
        game.Host.Input.MovePointer(middle);
        for (var notch = 0; notch < 10; notch++)
        {
            game.Host.Input.TurnWheel(-1);
            game.Frames(10);
        }

        game.Frames(60);
        var byWheel = Visible(list)[0];
        Assert.InRange(byWheel, 15, 25);

        game.Host.Input.PressPointer(middle);
        game.Frames(2);
        for (var step = 1; step <= 10; step++)
        {
            // Pulling the content down by 400 goes back about 3.6 rows.
            game.Host.Input.MovePointer(middle - new Vector2(0, 40 * step));
            game.Frame();
        }

        game.Frames(10);
        game.Host.Input.ReleasePointer(middle - new Vector2(0, 400));
        game.Frames(60);
        Assert.True(Visible(list)[0] < byWheel);
    }

    [Fact]
    public void Visible_items_are_correct_after_changes_and_jumps()
    {
        var list = Make(5);
        Assert.Equal(5 * 100 + 4 * 10, list.Content!.Size.Y);
        list.RemoveData(2);
        Assert.Equal([0, 1, 3, 4], Visible(list));
        var shown = 0;
        list.AddData(Enumerable.Range(5, 45), _ => shown++);
        // Four of the eleven slots are already in use, so just seven new items are shown and call
        // back.
        Assert.Equal(7, shown);
        // The argument is an index: without item 2, index 25 holds item 26.
        list.GoToPositionOf(25);
        Assert.Equal(26, Visible(list)[0]);
        list.SortData((a, b) => b.CompareTo(a));
        list.ResetPosition();
        Assert.Equal(49, Visible(list)[0]);
        list.ClearData();
        Assert.Empty(Visible(list));
    }

    [Fact]
    public void Grid_can_have_an_incomplete_last_row()
    {
        var list = Make(7, grid: true, itemSize: new Vector2(300, 100));
        Assert.Equal(Enumerable.Range(0, 7), Visible(list));
        Assert.Equal(3 * 100 + 2 * 10, list.Content!.Size.Y);
        var places = new List<Vector2>();
        list.ForEachSlot<Slot>((slot, _) =>
        {
            places.Add(slot.RectTransform.AnchoredPosition);
            return true;
        });
        // Three items of 300 with two gaps of 10 take 920 of the width of 1000. Item 4 is
        // therefore second in the second row, and y falls downwards.
        Assert.Equal(new Vector2(310, -110), places[4]);
    }

    /// <summary>
    /// No item fits the width of 1000, yet the column count must not drop to zero.
    /// </summary>
    [Fact]
    public void Grid_narrower_than_an_item_has_one_column() =>
        Assert.Equal([0, 1, 2], Visible(Make(3, grid: true, itemSize: new Vector2(5000, 100))));

    [Fact]
    public void Horizontal_list_scrolls_sideways()
    {
        var list = Make(100, vertical: false, itemSize: new Vector2(200, 100));
        // Unlike the vertical position, where 0 is the end of the list, the end is at 1 here.
        list.HorizontalPosition = 1f;
        game.Frame();
        Assert.Equal(99, Visible(list)[^1]);
    }

    public void Dispose() => game.Dispose();

    private List Make(int count, bool vertical = true, bool grid = false, Vector2? itemSize = null)
    {
        var content = Elements.Element<CanvasGroup>("Content");
        var view = Elements.Element<List>("List", content).With(new Image());
        canvas.Holds(view);
        view.Size(1000, ViewHeight).Pin(Anchor.TopLeft);
        view.Content = content.Rect;
        view.Vertical = vertical;
        view.Horizontal = !vertical;
        view.IsGrid = grid;
        view.ItemSize = itemSize ?? new Vector2(0, 100);
        view.Spacing = new Vector2(10, 10);
        view.Initialize(Enumerable.Range(0, count), _ =>
        {
            made++;
            return Elements.Element<Slot>("Slot");
        });
        game.Frame();
        return view;
    }

    private static List<int> Visible(List list)
    {
        var items = new List<int>();
        list.ForEachSlot<Slot>((slot, item) =>
        {
            if (slot.IsEnabled)
                items.Add(item);
            return true;
        });
        return items;
    }
}
