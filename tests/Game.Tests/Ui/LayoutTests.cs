/*
 * Builds small pages from layout components and compares the resulting heights, angles, widths,
 * header positions and model rotation with calculated values. UiPage supplies the canvas, the
 * pointer and the frames. Each test composes its elements inside Show or a Template and keeps
 * references to the components that it changes or measures later. Where a component reacts during
 * a frame, the test lets frames pass before it reads the result.
 */
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly UiPage page = new();

    public void Dispose() => page.Dispose();

    [Fact]
    public void Automatic_heights_include_nested_layouts()
    {
        var group = new AutoHeightGridLayout();
        var whole = new AutoHeightVerticalLayout();
        var cells = Enumerable.Range(0, 7).Select(_ => new AutoHeightLayoutElement { Height = 100 }).ToArray();
        Grid grid = null!;
        page.Show(() =>
        {
            grid = Grid(3, 5);
            grid.Padding = new Edges(0, 10);
            foreach (var cell in cells)
                grid.Holds(Element<Image>("Cell").With(cell));
            var column = Column(20, grid.With(group)).With(whole);
            // The layouts need their rect and group before elements are added, and these exist
            // only once the page is built.
            group.Initialize(grid.Rect, grid);
            whole.Initialize(column.Rect, column);
            return column;
        });

        foreach (var cell in cells)
            group.AddElement(cell);
        whole.AddElement(group);
        // Seven cells in three columns make three rows: 3 * 100 + 2 * 5 for the gaps + 2 * 10 for
        // the padding = 330. The column has a single child, so its spacing of 20 adds nothing.
        Assert.Equal((330f, 330f, 330f), (group.Height, whole.Height, grid.Rect.Height));

        foreach (var cell in cells)
            cell.Height = 50;
        // Only the cells were changed, and the new height travels up through both layouts: 3 * 50
        // + 10 + 20 = 180.
        Assert.Equal(180f, whole.Height);
        // Six cells fill two rows, so the height is 2 * 50 + 5 + 20 = 125. The group notices the
        // destroyed cell without being told.
        cells[6].Object.DestroyNow();
        Assert.Equal(125f, whole.Height);
    }

    /// <summary>
    /// WholeLayout divides 360 degrees by three stones. Angle spreads them over FillAngle, so 90 /
    /// 2 gives steps of 45 from 10 to 100. AngleOffset with Circular starts at 90 and adds 30 per
    /// stone, while Mirror places them evenly around 90.
    /// </summary>
    [Theory]
    [InlineData(CircularLayout.Method.WholeLayout, CircularLayout.Side.Circular, 0f, 0f, 120f, 240f)]
    [InlineData(CircularLayout.Method.Angle, CircularLayout.Side.Circular, 10f, 10f, 55f, 100f)]
    [InlineData(CircularLayout.Method.AngleOffset, CircularLayout.Side.Circular, 90f, 90f, 120f, 150f)]
    [InlineData(CircularLayout.Method.AngleOffset, CircularLayout.Side.Mirror, 90f, 45f, 90f, 135f)]
    public void Elements_are_arranged_in_a_circle(CircularLayout.Method method, CircularLayout.Side side, float offset, params float[] expected)
    {
        var layout = new CircularLayout { Placing = method, Direction = side, FillAngle = 90, AnglePerObject = 30, AngleOffset = offset };
        page.Show(() => Element<Image>("Circle", Stone(), Stone(), Stone()).Size(200, 200).With(layout));
        var angles = layout.Transform.Children.Select(child => MathF.Atan2(child.LocalPosition.Y, child.LocalPosition.X) * 180f / MathF.PI);
        // Atan2 returns angles from -180 to 180, so 240 arrives as -120. Adding 360 before the
        // remainder brings it back.
        Assert.Equal(expected, angles.Select(angle => MathF.Round((angle + 360f) % 360f)));
        Assert.All(layout.Transform.Children, child => Assert.Equal(100f, child.LocalPosition.Length(), 2));
    }

    private static Image Stone() => Element<Image>("Stone").With(new Charge());

    private sealed class Charge : Component, ICircularLayoutObject
    {
        public bool Order() => true;

        public Transform GetTransform() => Transform;
    }

    /// <summary>
    /// The limits are 80 and 200: 50 is raised, 120 fits unchanged and 300 is cut.
    /// </summary>
    [Theory]
    [InlineData(50, 80)]
    [InlineData(120, 120)]
    [InlineData(300, 200)]
    public void Size_is_limited(float wanted, float expected)
    {
        Row row = null!;
        page.Show(() => row = Row(0, Element<Image>("Content").Size(wanted, 10))
            .With(new BoundedContentSizeFitter { FitsWidth = true, MinX = 80, MaxX = 200 }));
        Assert.Equal(expected, row.Rect.Size.X);
    }

    [Fact]
    public void Header_is_visible_as_long_as_its_section()
    {
        ScrollView view = null!;
        HeaderCard header = null!;
        page.Show(() =>
        {
            var title = Element<Image>("Header").Size(300, 50).Free().Pin(Anchor.Top);
            var section = Element<Image>("Section", title).Size(300, 400);
            var content = Column(0, Element<Image>("Before").Size(300, 100), section, Element<Image>("After").Size(300, 900)).Fit();
            // With anchors and pivot at the top, the content's Y position equals the distance
            // scrolled.
            content.Rect.AnchorMin = Anchor.Top;
            content.Rect.AnchorMax = Anchor.Top;
            content.Rect.Pivot = Anchor.Top;
            view = Element<ScrollView>("Scroll", content).With(new Image()).Size(300, 300);
            view.Content = content.Rect;
            title.With(header = new HeaderCard { Context = section.Rect, ScrollRect = view });
            return view;
        });
        // The section begins at 100, so up to there the header rests at 0. At 180 it moves down by
        // 80 to stay in view. At 700 it stops at -350, the section's height of 400 less its own
        // 50. The last step shows that it returns.
        foreach (var (scrolled, expected) in ((float, float)[])[(60, 0), (100, 0), (180, -80), (700, -350), (0, 0)])
        {
            view.Content!.AnchoredPosition = new Vector2(0, scrolled);
            page.Game.Frame();
            Assert.Equal(expected, header.Rect.AnchoredPosition.Y, 1);
        }
    }

    [Fact]
    public void Model_is_rotated_by_dragging_with_inertia()
    {
        var scope = new Container();
        var pointer = scope.Create<TouchController>();
        // Bound before the copy is made, because the area receives its input controller from this
        // container.
        scope.BindInstance<IInputController>(pointer);
        var area = new SpinnableArea();
        Template template = () => Element<Image>("Area").Size(400, 400).With(area).Object;
        template.Copy(page.Canvas.Transform, scope);
        var model = new SceneObject("Model").Transform;
        area.SetTransformToSpin(model);
        var middle = area.Rect.ScreenRect.Center;

        page.Press(middle);
        page.Move(middle + new Vector2(40, 0));
        // The front of the model moves to the right with the pointer.
        Assert.True(Vector3.Transform(-Vector3.UnitZ, model.Rotation).X > 0f);
        Assert.True(area.IsSpinning);
        page.Release();
        // Releasing ends the spinning state at once, but the model keeps turning for a while.
        // After 600 frames the remaining spin has to be exactly 0.
        Assert.False(area.IsSpinning);
        var after = model.Rotation;
        page.Game.Frames(5);
        Assert.NotEqual(after, model.Rotation);
        page.Game.Frames(600);
        Assert.Equal(0f, area.SpinValue);
        area.ResetRotation();
        Assert.Equal(Quaternion.Identity, model.Rotation);
    }
}
