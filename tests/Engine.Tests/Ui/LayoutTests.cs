/*
 * Checks where anchors, columns and rows place their elements, and how much of a canvas is painted
 * again after a change. Block makes the white boxes that are arranged, and UiPage supplies the
 * canvas and runs the frames. Columns and rows arrange their children during page.Frame(), so
 * sizes are read after it, while anchored rectangles are correct as soon as they are read. Screen
 * rectangles have their origin at the bottom left with y upwards.
 */
using MorvaneWorld.Engine.Ui;
using SkiaSharp;

using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Engine.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly UiPage page = new();

    public void Dispose() => page.Dispose();

    private static Box Block(float width, float height) => Box(BoxStyle.Empty.Filled(Color.White)).Size(width, height);

    [Fact]
    public void Anchors_determine_size_and_position()
    {
        var parent = Block(200, 100).Pin(Anchor.TopLeft, 10, -20);
        page.Canvas.Holds(parent);
        var corner = Block(30, 20).Pin(Anchor.BottomRight, -5, 5);
        var stretched = Block(0, 0).Stretch(new Edges(10, 20, 30, 40));
        var left = Block(0, 0).Dock(Anchor.Left, 30, 5);
        var bottom = Block(0, 0).Dock(Anchor.Bottom, 20, -4);
        parent.Holds(corner, stretched, left, bottom);

        // The screen is 600 high, so a top edge 20 below it and a height of 100 put the bottom at
        // 480. The corner ends 5 before the right edge at 210, hence 205 - 30 = 175. The edges are
        // left, top, right and bottom: 200 - 10 - 30 = 160 and 100 - 20 - 40 = 40.
        Assert.Equal(new Rect(10, 480, 200, 100), parent.Rect.ScreenRect);
        Assert.Equal(new Rect(175, 485, 30, 20), corner.Rect.ScreenRect);
        Assert.Equal(new Rect(20, 520, 160, 40), stretched.Rect.ScreenRect);

        // The parent keeps its top left corner, so its bottom drops to 380 and its right edge
        // moves to 310. Docked elements take the full length of their side; a positive offset
        // moves them inwards and a negative one outwards, here to 376.
        parent.Rect.Size = new Vector2(300, 200);
        Assert.Equal(new Rect(275, 385, 30, 20), corner.Rect.ScreenRect);
        Assert.Equal(new Vector2(260, 140), stretched.Rect.Size);
        Assert.Equal(new Rect(15, 380, 30, 200), left.Rect.ScreenRect);
        Assert.Equal(new Rect(10, 376, 300, 20), bottom.Rect.ScreenRect);

        var before = parent.Rect.ScreenRect;
        parent.Rect.LocalScale = new Vector3(0.5f, 0.5f, 1);
        Assert.NotEqual(before, parent.Rect.ScreenRect);
    }

    [Fact]
    public void Column_and_rows_fit_their_content()
    {
        var column = Column(10,
            Block(50, 20),
            Row(4, Block(30, 40), Block(0, 10).Grow(), Block(0, 10).Grow(2)).Out(out var row),
            Label("", new TextStyle()).Height(0)).Pad(5);
        column.Fit(width: false).Width(200).Pin(Anchor.TopLeft);
        page.Canvas.Holds(column);
        page.Frame();

        // Padding, children and the gaps between them. The label without height still costs a gap.
        Assert.Equal(5 + 20 + 10 + 40 + 10 + 0 + 5, column.Rect.Size.Y);
        Assert.Equal(new Vector2(190, 40), row.Rect.Size);
        var last = (RectTransform)row.Rect.Children[2];
        // From the 190 inside the padding go the fixed 30 and two gaps of 4. The remaining 152 are
        // shared 1 to 2, which gives the last block about 101.3.
        Assert.Equal((190 - 30 - 8) * 2 / 3f, last.Size.X, 0.01f);
        Assert.Equal(195, last.ScreenRect.Right, 0.01f);

        // Without its block of 40 the row is only as high as the others, 10, and the column must
        // follow.
        row.Rect.Children[0].Object.ActiveSelf = false;
        page.Frame();
        Assert.Equal(5 + 20 + 10 + 10 + 10 + 5, column.Rect.Size.Y);
    }

    [Fact]
    public void A_row_continues_below_where_the_width_is_too_small()
    {
        var row = WrappingRow(10, Block(50, 20), Block(0, 30).AtLeast(100, 0).Grow(), Block(0, 40).AtLeast(100, 0).Grow());
        row.Fit(width: false).Width(300).Pin(Anchor.TopLeft);
        page.Canvas.Holds(row);
        // 50 + 100 + 100 and two gaps need 270 of the 300. The spare 30 are shared equally, so
        // both growing blocks get 115.
        AssertArranged(40, new(0, 50), new(60, 115), new(185, 115));

        // Only the first two fit, using 160 of 200, and the second takes the spare 40. The third
        // gets a line of its own and fills it.
        row.Rect.Width = 200;
        AssertArranged(30 + 10 + 40, new(0, 50), new(60, 140), new(0, 200));

        // Every block has its own line, and the minimum of 100 wins over the row's width of 80.
        row.Rect.Width = 80;
        AssertArranged(20 + 10 + 30 + 10 + 40, new(0, 50), new(0, 100), new(0, 100));

        void AssertArranged(float height, params Vector2[] leftAndWidth)
        {
            page.Frame();
            Assert.Equal(height, row.Rect.Size.Y);
            Assert.Equal(leftAndWidth, row.Rect.Children.Cast<RectTransform>().Select(child => new Vector2(child.ScreenRect.X, child.Size.X)));
        }
    }

    [Fact]
    public void Elements_that_follow_the_size_of_others_are_never_painted_in_between()
    {
        var boxes = Enumerable.Range(0, 3).Select(_ => Block(100, 20)).ToArray();
        // Links the boxes in a chain, the second following the first and the third the second.
        foreach (var (followed, follower) in boxes.Zip(boxes[1..]))
            followed.With(new FollowedByHalf(follower.Rect));
        page.Canvas.Holds(boxes);
        page.Frame();

        boxes[0].Rect.Width = 360;
        // One frame must carry the change through the whole chain, although each new width is set
        // only after a layout.
        page.Frame();

        Assert.Equal([360, 180, 90], boxes.Select(box => box.Rect.Size.X));
    }

    [Fact]
    public void Wrapped_text_makes_its_column_higher()
    {
        var style = new TextStyle { Size = 20 };
        page.Canvas.Holds(Column(0, Label("one two three four five six seven", style).Out(out var label)).Fit(width: false).Width(100)
            .Pin(Anchor.TopLeft).Out(out var column));
        page.Frame();
        var narrow = column.Rect.Size.Y;
        Assert.InRange(label.LineCount, 3, 5);

        // The text now fits on one line, so the column must shrink again and not only grow.
        column.Rect.Width = 390;
        page.Frame();
        Assert.Equal(1, label.LineCount);
        Assert.True(column.Rect.Size.Y < narrow);
    }

    [Fact]
    public void Only_changed_areas_are_repainted()
    {
        var rows = Column(2).Stretch();
        for (var i = 0; i < 20; i++)
            rows.Holds(Block(100, 20));
        page.Canvas.Holds(rows);
        page.Frame();
        page.Frame();
        // The counter keeps adding up, so only differences tell what a frame has painted. An
        // unchanged frame must add nothing.
        var before = page.Canvas.PaintedElements;
        page.Frame();
        Assert.Equal(before, page.Canvas.PaintedElements);

        var third = (RectTransform)rows.Rect.Children[2];
        third.Object.Require<Box>().Style = BoxStyle.Empty.Filled(new Color(1, 0, 0));
        page.Frame();
        Assert.InRange(page.Canvas.PaintedElements - before, 1, 3);
        var middle = third.ScreenRect.Center;
        Assert.Equal(SKColors.Red, page.At(middle.X, middle.Y));

        // The blocks below move up by 22, their height and a gap. The fourth now covers the place
        // of the third, and 5 below the last block lies where that block was before, which must be
        // black again.
        rows.Rect.Children[2].Object.ActiveSelf = false;
        page.Frame();
        Assert.Equal(SKColors.White, page.At(middle.X, middle.Y));
        var end = ((RectTransform)rows.Rect.Children[19]).ScreenRect;
        Assert.Equal(SKColors.Black, page.At(middle.X, end.Y - 5));
    }

    private sealed class FollowedByHalf(RectTransform follower) : Component
    {
        /// <summary>
        /// The width is set after the layout, not during it, and is computed only then, from the
        /// size that has come out.
        /// </summary>
        protected override void OnRectChanged() => Host.Current.Ui.AfterLayout(() => follower.Width = this.Rect.Size.X / 2);
    }
}
