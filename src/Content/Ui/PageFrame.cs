namespace MorvaneWorld.Content.Ui;

/// <summary>Beams and posts around the pages of a panel while all are visible, so that they look like parts of one room.</summary>
internal static class PageFrame
{
    public const float Thickness = 30;

    private const float OuterPost = 22, Corner = 40;

    private static readonly Color Wood = Color.FromHex("5A3D29");

    private static readonly BoxStyle Timber = new()
    {
        Top = Wood,
        Bottom = Wood.Darker(0.62f),
        Grain = 0.16f,
        RimWidth = 2,
        RimTop = Wood.Lighter(0.22f),
        RimBottom = Wood.Darker(0.35f),
        Shadow = Color.Black.WithAlpha(0.7f),
        ShadowBlur = 30,
        ShadowOffset = new(0, 6),
    };

    /// <summary>A beam or post. It does not block the pointer.</summary>
    public static Box Piece(string name)
    {
        var piece = Box(Timber).Named(name);
        piece.TakesPointer = false;
        return piece;
    }

    /// <summary>Posts beside the pages and a beam below them. To be placed over the pager.</summary>
    public static CanvasGroup Around(SlidesPanel pager)
    {
        var pages = pager.Transform.Children.Count;
        var frame = Element<CanvasGroup>("Frame").Stretch();
        for (var i = 0; i <= pages; i++)
        {
            var (width, outside) = i == 0 ? (OuterPost, 0) : i == pages ? (OuterPost, OuterPost) : (Thickness, Thickness / 2);
            frame.Holds(Piece("Post").Dock(Anchor.Left, width, i * pager.PanelWidth - outside));
        }

        return ShownWith(pager, frame.Holds(Piece("Sill").Dock(Anchor.Bottom, Thickness)));
    }

    /// <summary>The beam above the pages, behind their headings. Only its upper corners are round.</summary>
    /// <param name="tabs">Already followed by the pager.</param>
    /// <param name="below">Distance from the headings to the pages.</param>
    public static void AddLintel(Row tabs, SlidesPanel pager, float below)
    {
        var beam = Piece("Beam").Stretch(new Edges(0, 0, 0, -Corner));
        beam.Style = Timber with { Corner = Corner };
        var lintel = Element<CanvasGroup>("Lintel", beam).Cut().Free().Stretch(new Edges(-ScreenSide, -0.5f * below, -ScreenSide, -below));
        tabs.Holds(ShownWith(pager, lintel));
        tabs.Transform.Children[^1].SetAsFirst();
    }

    public static T ShownWith<T>(SlidesPanel pager, T part)
        where T : Component
    {
        part.Object.ActiveSelf = false;
        pager.OnArranged += () => part.Object.ActiveSelf = pager.ShowsAll;
        return part;
    }
}
