namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>The background of a <c>BottomList</c>. Its round lower corners are below the edge of the screen.</summary>
    public static Column DrawerSheet(params ReadOnlySpan<Part> children) =>
        Elements.Column(Gap, children).Pad(new Edges(ScreenSide, 52, ScreenSide, 130))
            .With(new Box { Style = Plates.Panel with { Corner = 44, RimInset = 0 } }).Stretch(new Edges(0, 0, 0, -60));
}
