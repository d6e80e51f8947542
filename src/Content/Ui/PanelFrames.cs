using SkiaSharp;

namespace MorvaneWorld.Content.Ui;

/// <summary>
/// Base canvases of full-screen panels, with a header and a back button. A pager inside shows its pages side by side where the window has
/// room for all.
/// <code>
/// var canvas = PanelFrames.Room("Shop", "shop", out var close, Scroll(…).Grow());
/// return canvas.With(new ShopPanelView { Canvas = canvas, CloseButton = close, … }).Object;
/// </code>
/// </summary>
public static class PanelFrames
{
    /// <summary>Of a panel with a <see cref="SlidesPanel.WidePage"/>, where the window has room for them.</summary>
    private const int WideColumns = 3;

    /// <summary>Of a panel without pages, in a wide window. Leaves room for banners beside it at 16:9.</summary>
    private const float CardWidth = 2080;

    /// <summary>From the padding of a panel's content to the sides and the lower edge of the screen.</summary>
    private static readonly Edges ToEdges = new(-ScreenSide, 0, -ScreenSide, -ScreenSide);

    /// <param name="icon">Shown large and faint in the background.</param>
    /// <param name="parts">Arranged vertically below the header. A part that grows extends to the lower edge.</param>
    public static UiCanvas Room(string title, string icon, out Button close, params ReadOnlySpan<Part> parts) =>
        RoomCanvas(title, CanvasOrder.Panels, Shade(), icon, out close, parts);

    /// <summary>For a window that looks like a panel. The map behind it is already dark.</summary>
    public static UiCanvas RoomAsWindow(string title, string icon, out Button close, params ReadOnlySpan<Part> parts) =>
        RoomCanvas(title, CanvasOrder.Windows, shade: default, icon, out close, parts);

    /// <summary>For a pager as the last part of a panel. Extends it to the sides and the lower edge of the screen.</summary>
    /// <param name="pages">With what is in front of them.</param>
    public static CanvasGroup FullWidth(params ReadOnlySpan<Part> pages) => Element<CanvasGroup>("Pages", Viewport(pages)).Grow();

    /// <summary>
    /// Like <see cref="FullWidth"/>, for pages without a background of their own. While all are visible, each has a board behind it, so that
    /// short lists do not end in the dark.
    /// </summary>
    public static CanvasGroup OnBoards(SlidesPanel pager)
    {
        var behind = Element<CanvasGroup>("Boards").Stretch(ToEdges);
        Box[] boards = [.. pager.Transform.Children.Select(_ => Board())];
        return Element<CanvasGroup>("Pages", behind.Holds(boards), Viewport(pager).Out(out var viewport)).Grow()
            .With(new PageBoards { Pager = pager, Viewport = viewport.Rect, Boards = boards });
    }

    private static UiCanvas RoomCanvas(string title, int order, Part shade, string icon, out Button close, ReadOnlySpan<Part> parts)
    {
        var header = Row(
            Gap,
            IconButton(IconBook.Get("back")).Explained("UI/TOOLTIPS/BACK").Out(out close),
            Name(title).Grow().Out(out var heading),
            // Centres the title.
            Space(112));
        var content = Column(Gap, header, Divider()).Holds(parts).Pad(new Edges(ScreenSide, 64, ScreenSide, ScreenSide)).Stretch()
            .With(new SafeArea());
        var ground = Ground();
        var outside = new OutsideClick(close);
        var frame = Box(Plates.Panel with { Corner = 44, RimInset = 0 }).Named("Frame").Off();
        var shadow = Shadow(icon);
        var room = Element<Mask>("Room", shadow, content).Stretch();
        var canvas = Canvas(title, order, shade, ground.With(outside), frame, room)
            .With(new CanvasGroup()).With(new ScreenEntrance());
        var pager = canvas.Object.GetComponentInChildren<SlidesPanel>(includeInactive: true);
        if (pager is not null)
        {
            canvas.Columns = pager.Transform.Children.Count;
            canvas.MaxColumns = pager.WidePage is null ? 0 : WideColumns;
            pager.Canvas = canvas;
            // Hidden while the pages stand side by side, because parts of the icon would be visible in the gaps between them.
            pager.OnArranged += () => shadow.Enabled = !pager.ShowsAll;
        }
        else
        {
            // A card can be lower than the icon.
            shadow.With(new WidthListener(isWide => shadow.Enabled = !isWide));
        }

        List<ScrollView> lists = pager is null ? content.Object.GetComponentsInChildren<ScrollView>(includeInactive: true) : [];
        var card = new PanelCard
        {
            Canvas = canvas,
            Ground = ground,
            Outside = outside,
            Frame = frame,
            Content = room,
            Title = heading,
            CardWidth = pager?.PanelWidth ?? CardWidth,
            List = lists.FirstOrDefault(),
        };
        lists.ForEach(list => list.Content!.Object.Add(new ListLength { Card = card }));
        return canvas.With(card);
    }

    private static CanvasGroup Viewport(params ReadOnlySpan<Part> pages) => Element<CanvasGroup>("Viewport", pages).Cut().Stretch(ToEdges);

    private static Box Board()
    {
        var board = Box(Plates.Panel).Named("Board");
        board.TakesPointer = false;
        board.Rect.AnchorMin = Anchor.BottomLeft;
        board.Rect.AnchorMax = Anchor.TopLeft;
        return board;
    }

    /// <summary>Darkens the map around a panel in a wide window. Higher than the screen, because the panel moves while it opens.</summary>
    private static Box Shade() => Box(BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.72f))).Named("Shade").Stretch(new Edges(0, -40));

    /// <summary>The opaque background of a full screen. It blocks the pointer.</summary>
    private static Graphic Ground()
    {
        var ground = Sketch("Ground", DrawGround).Stretch();
        ground.TakesPointer = true;
        return ground;
    }

    /// <summary>The panel's icon, large and faint in the background.</summary>
    private static Image Shadow(string icon)
    {
        var sign = Image(IconBook.Get(icon), 1000).Pin(Anchor.Bottom, 0, -140);
        sign.Alpha = 0.055f;
        return sign;
    }

    private static void DrawGround(SKCanvas canvas, Vector2 size)
    {
        using var light = SKShader.CreateRadialGradient(
            new SKPoint(size.X / 2, -200), size.Y * 0.9f,
            [Color.FromHex("3A3537").ToSkia(), Color.FromHex("20222A").ToSkia(), Palette.Night.Darker(0.8f).ToSkia()], [0, 0.45f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    private sealed class ListLength : Component
    {
        public required PanelCard Card { get; init; }

        protected override void OnRectChanged() => Host.Current.Ui.AfterLayout(Card.FitToList);
    }
}
