using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.News;
using MorvaneWorld.Ui;
using SkiaSharp;

namespace MorvaneWorld.Content.News;

/// <summary>The news hub and an article.</summary>
internal static class NewsTemplates
{
    private static readonly Sprite DefaultCover = new VectorSprite("default-cover", new Vector2(900, 520), canvas =>
    {
        using var light = SKShader.CreateRadialGradient(
            new(450, 260), 520, [Palette.Edge.ToSkia(), Palette.Coal.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(0, 0, 900, 520, paint);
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
        noNews.With(new PageRoomListener(room => noNews.Pad(new Edges(110, room == PageRoom.Usual ? 360 : 140, 110, 40))));
        var room = PanelFrames.RoomAsWindow(
            Term("TITLE"), "scroll_letter", out var close, Scroll(Gap, noNews).FadesBelowWhenWide().Grow().Out(out var scroll));
        return room.With(new NewsHubWindow
        {
            Canvas = room,
            BackButton = close,
            IsFullscreen = true,
            Scroll = scroll,
            NoNews = noNews.Object,
            ReloadButton = reload,
            HighlightedTemplate = Highlighted,
            EntryTemplate = Entry,
        }).Object;
    }

    public static SceneObject Article()
    {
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
        next.OnClick(() => window.Close());
        return canvas.With(window).Object;
    }

    private static string Term(string name) => Texts.Translate("UI/NEWS/" + name);

    private static NewsPicture Picture()
    {
        var image = Image(null).Pin(Anchor.Center).With(new CoverImage());
        var loading = LoadingSpinner.Make(72).Pin(Anchor.Center);
        return Element<CanvasGroup>("Picture", Box(Plates.Well).Stretch(), image, loading).Cut(18).Object
            .Add(new NewsPicture { Image = image, DefaultSprite = DefaultCover, LoadingState = loading.Object });
    }

    private static SceneObject Highlighted() => EntryOf(
        new Column { Spacing = Gap, Padding = new Edges(20, 20, 20, 28), Across = Align.Stretch }, Picture().Height(540), titleSize: 54);

    private static SceneObject Entry() => EntryOf(
        new Row { Spacing = 16, Padding = new Edges(20), Across = Align.Center }, Picture().Size(290, 240), titleSize: 44);

    private static SceneObject EntryOf(LayoutGroup layout, NewsPicture cover, float titleSize)
    {
        var words = Column(
            6,
            Small("").In(Palette.EdgeLit).Out(out var date),
            Label("", Lettering.Title with { Size = titleSize, LineHeight = 0.92f }).Out(out var title),
            Label("", Lettering.Note with { LineHeight = 0.92f }).Out(out var subtitle)).Pad(new Edges(12, 0)).Grow();
        var unread = UnreadMark().Free().Size(52, 52).Pin(Anchor.TopLeft, 8, -8);
        var card = Element<Button>("Article", cover, words, unread).With(layout).With(new Box { Style = Plates.Card });
        SetPlate(card, Plates.Card, Plates.EmptySlot);
        return card.Heard().With(new NewsHubEntry
        {
            Button = card,
            Cover = cover,
            Title = title,
            Subtitle = subtitle,
            Date = date,
            UnreadMarker = unread.Object,
        }).Object;
    }
}
