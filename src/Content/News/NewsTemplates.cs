/*
 * Builds the news hub and the article window. Each method first creates the visible elements,
 * collects references to them through Out, and then hands these to the window component that works
 * with them. Cards, paragraphs and pictures inside an article are passed as methods, so that each
 * call builds a new object. Both sizes of hub card come from EntryOf, and the covers of cards and
 * articles from Picture, which gives them one shared default sprite.
 */
using MorvaneWorld.News;
using SkiaSharp;

namespace MorvaneWorld.Content.News;

/// <summary>The news hub and an article.</summary>
internal static class NewsTemplates
{
    private static readonly Sprite DefaultCover = new VectorSprite("default-cover", new Vector2(900, 520), canvas =>
    {
        // The gradient starts in the middle of the 900 by 520 picture. A corner is about 519.7
        // away from there, so the radius of 520 just reaches it and the darkest tone lies in the
        // corners.
        using var light = SKShader.CreateRadialGradient(
            new(450, 260), 520, [Palette.Edge.ToSkia(), Palette.Coal.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(0, 0, 900, 520, paint);
        // Centres the letter: (900 - 300) / 2 = 300 from the left and (520 - 300) / 2 = 110 from
        // the top.
        canvas.DrawImage(IconBook.Get("scroll_letter").ImageFor(300, 300), SKRect.Create(300, 110, 300, 300), SKSamplingOptions.Default);
    });

    public static SceneObject Hub()
    {
        var noNews = Column(
            Gap,
            Image(IconBook.Get("scroll_letter"), 240).Across(Align.Center),
            Title(Term("NO_NEWS")).Centered(),
            Note(Term("NO_NEWS_HINT")).Centered(),
            Space(Gap),
            PrimaryButton(Term("RELOAD")).Out(out var reload)).Pad(new Edges(110, 360, 110, 40));
        // A wide window gets more space at the sides, 520 instead of 110, and less above, 60
        // instead of 360. This replaces the padding set while the column was built.
        noNews.With(new WidthListener(isWide => noNews.Pad(isWide ? new Edges(520, 60, 520, 40) : new Edges(110, 360, 110, 40))));
        var room = PanelFrames.RoomAsWindow(
            Term("TITLE"), "scroll_letter", out var close, Scroll(Gap, noNews).FadesBelowWhenWide().Grow().Out(out var scroll));
        return room.With(new NewsHubWindow
        {
            Canvas = room,
            BackButton = close,
            IsFullscreen = true,
            HidesPanel = true,
            Scroll = scroll,
            NoNews = noNews.Object,
            ReloadButton = reload,
            HighlightedTemplate = Highlighted,
            EntryTemplate = Entry,
        }).Object;
    }

    public static SceneObject Article()
    {
        // Created before the canvas, because the button needs both the component and its OpenLink
        // method. The window gets the same instance as ReadMore, so the two must not be separated.
        var link = new LinkMono();
        var canvas = WindowFrames.Sheet("News", out var scaler, out var back,
            Picture().Height(568).Grow().Out(out var cover),
            Column(
                Gap,
                Heading("").Out(out var date),
                Label("", Lettering.Title with { Size = 64, Font = Lettering.SemiBold, LineHeight = 0.95f }).Out(out var title),
                Text("").In(Palette.Ash).Out(out var subtitle),
                Divider()),
            Column(36).Out(out var body),
            Space(Gap).Grow(),
            Row(Gap,
                Button(Term("READ_MORE")).With(link).OnClick(link.OpenLink).Width(480),
                PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Grow().Out(out var next)));
        var window = new NewsWindow
        {
            Canvas = canvas,
            BackButton = back,
            ScrollableWindowScaler = scaler,
            IsFullscreen = true,
            HidesPanel = true,
            Cover = cover,
            Title = title,
            Subtitle = subtitle,
            Date = date,
            ReadMore = link,
            EntriesParent = body.Rect,
            TextTemplate = () => Label("", Lettering.Text with { Size = 42, LineHeight = 1.08f }).With(new OpenHyperlinks()).Object,
            ImageTemplate = () => Picture().Size(900, 300).Across(Align.Center).Object,
            OnOpenAudioTags = [AudioEventTag.GlobalPaperAppear],
        };
        // Can only be connected here, since the button is built before the window that it closes.
        next.OnClick(() => window.Close());
        return canvas.With(window).Object;
    }

    private static string Term(string name) => Texts.Translate("UI/NEWS/" + name);

    /// <summary>
    /// The picture and the spinner are both pinned to the centre of the same clipped box. The
    /// spinner is handed over as the loading state, apart from the image, so that it can be shown
    /// and hidden alone.
    /// </summary>
    private static NewsPicture Picture()
    {
        var image = Image(null).Pin(Anchor.Center).With(new CoverImage());
        var loading = LoadingSpinner.Make(72).Pin(Anchor.Center);
        return Element<CanvasGroup>("Picture", Box(Plates.Well).Stretch(), image, loading).Cut(18).Object
            .Add(new NewsPicture { Image = image, DefaultSprite = DefaultCover, LoadingState = loading.Object });
    }

    /// <summary>
    /// In a narrow window the cover fills the card: the screen's width less, on both sides, the
    /// screen's margin and the card's own padding of 20. If that padding changes, the 20 in the
    /// width must change too.
    /// </summary>
    private static SceneObject Highlighted() => EntryOf(
        new Column { Spacing = Gap, Padding = new Edges(20, 20, 20, 28), Across = Align.Stretch },
        cover: new(ScreenMetrics.WIDTH - 2 * (ScreenSide + 20), 540), wideCover: new(700, 400), titleSize: 54);

    private static SceneObject Entry() => EntryOf(
        new Row { Spacing = 16, Padding = new Edges(20), Across = Align.Center },
        cover: new(290, 240), wideCover: new(340, 194), titleSize: 44);

    /// <summary>In a wide window, picture, words and date stand in one line.</summary>
    private static SceneObject EntryOf(LayoutGroup layout, Vector2 cover, Vector2 wideCover, float titleSize)
    {
        var picture = Picture();
        var words = Column(
            6,
            Small("").In(Palette.EdgeLit).Out(out var date),
            Label("", Lettering.Title with { Size = titleSize, LineHeight = 0.92f }).Out(out var title),
            Label("", Lettering.Note with { LineHeight = 0.92f }).Out(out var subtitle)).Pad(new Edges(12, 0)).Grow();
        var unread = UnreadMark().Free().Size(52, 52).Pin(Anchor.TopLeft, 8, -8);
        // The card carries two layouts, of which only one may be enabled, as both would place the
        // same children. This one starts disabled, and the listener below turns the old one off
        // before it turns the other on.
        var line = new Row { Enabled = false, Spacing = Gap, Padding = new Edges(20, 20, 48, 20) };
        var card = Element<Button>("Article", picture, words, unread).With(layout).With(line).With(new Box { Style = Plates.Card });
        card.With(new WidthListener(isWide =>
        {
            (isWide ? layout : line).Enabled = false;
            (isWide ? line : layout).Enabled = true;
            picture.Rect.Size = isWide ? wideCover : cover;
            // The date is one label that moves between two parents: in a wide window it joins the
            // card's line, otherwise it returns to the words. There it must be made the first
            // child again, to stand above the title as it was built.
            date.Transform.SetParent(isWide ? card.Transform : words.Transform, keepWorldPose: false);
            if (!isWide)
                date.Transform.SetAsFirst();
        }));
        SetPlate(card, Plates.Card, Plates.EmptySlot);
        return card.Heard().With(new NewsHubEntry
        {
            Button = card,
            Cover = picture,
            Title = title,
            Subtitle = subtitle,
            Date = date,
            UnreadMarker = unread.Object,
        }).Object;
    }
}
