/*
 * Registers the reward windows and builds those that have no template class of their own. All
 * pairs each data type with the method that builds its window, and AddTo registers the opened pack
 * as a template by path. The builders share a pattern: they lay out empty elements, put them in a
 * frame from WindowFrames and give them to the window component, which gets its data later. A new
 * kind of window needs an entry in All.
 */
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Content.Rewards;

/// <summary>Windows for level-ups, trophies, claimed packs and letters.</summary>
public static class RewardWindows
{
    private const float Width = 945f;

    /// <summary>
    /// The with expression changes a copy, so other plates of paper keep their own corner and rim.
    /// </summary>
    private static readonly BoxStyle BookCover = Plates.Paper("DCCCA6", "BFA679") with
    {
        Corner = 30,
        RimWidth = 12,
        RimTop = Color.FromHex("5A3A26"),
        RimBottom = Color.FromHex("3A2418"),
    };

    /// <summary>
    /// The methods are passed without being called, so listing the kinds builds no window.
    /// </summary>
    public static IReadOnlyList<WindowKind> All { get; } =
    [
        WindowKind.Of<LevelUpWindowData>(LevelUpTemplate.Build),
        WindowKind.Of<AchievementWindowData>(Achievement),
        WindowKind.Of<ItemClaimWindowData>(ItemClaim),
        WindowKind.Of<NestAvailableData>(NestAvailable),
        WindowKind.Of<LetterData>(Letter),
    ];

    public static void AddTo(AssetTable table) => table.AddTemplate(Pack.DefaultPrefabPath, OpeningPackTemplate.Build);

    private static SceneObject Achievement()
    {
        var picture = Column(0, Stack(RewardRays(820), Image(null, 420).Out(out var icon)).Height(560));
        var texts = Column(
            Gap,
            Heading(Texts.Translate("UI/ACHIEVEMENT/TITLE")).Centered(),
            Name("").Out(out var name),
            Text("").Centered().Out(out var description),
            Text("").Centered().In(Palette.Gold).Out(out var reward),
            Space(8),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var next));
        // The sound is started by naming PlayUnlockSfx as the step for when the window is shown,
        // and not through OnOpenAudioTags as in the windows below.
        var canvas = WindowFrames.Announcement("Achievement", nameof(AchievementWindow.PlayUnlockSfx), picture, texts, next);
        return canvas.With(new AchievementWindow
        {
            Canvas = canvas,
            BackButton = next,
            Icon = icon,
            NameText = name,
            DescriptionText = description,
            RewardText = reward,
        }).Object;
    }

    private static SceneObject NestAvailable()
    {
        // Picture and texts are fixed here, so the window component gets no elements to fill, only
        // its canvas and button.
        var picture = Column(
            0, Stack(RewardRays(820, Palette.Blood.Lighter(0.1f)), Image(IconBook.Get("monster_gravegnaw"), 420)).Height(520));
        var texts = Column(
            Gap,
            Name(Texts.Translate("UI/NEST_AVAILABLE/TITLE")),
            Text(Texts.Translate("UI/NEST_AVAILABLE/MESSAGE")).Centered(),
            Space(8),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var next));
        var canvas = WindowFrames.Announcement("NestAvailable", onShown: null, picture, texts, next);
        return canvas.With(new NestAvailableWindow
        {
            Canvas = canvas,
            BackButton = next,
            IsFullscreen = true,
            OnOpenAudioTags = [AudioEventTag.NestOpen],
        }).Object;
    }

    private static SceneObject ItemClaim()
    {
        // Only the backdrop is built here. There is no button to hand over either, since the one
        // for continuing belongs to the template of the pack.
        var backdrop = WindowFrames.Backdrop();
        var canvas = WindowFrames.Moving("ItemClaim", backdrop);
        canvas.Area = CanvasArea.Window;
        // A wide window has a card.
        canvas.With(new WidthListener(isWide => backdrop.Enabled = !isWide));
        return canvas.With(new ItemClaimWindow { Canvas = canvas }).Object;
    }

    private static SceneObject Letter()
    {
        var text = Label("", Lettering.Text with { Color = Paper.Ink, Size = 44, LineHeight = 1.15f });
        var scroll = Scroll(Gap, text);
        // The sheet needs its own Box, because the window gets it through Require as the
        // background that it can restyle for each type of letter.
        var sheet = Column(Gap, scroll).Named("Letter").Pad(new Edges(90, 100)).With(new Box { Style = Plates.Paper() });
        // The width is fixed at 945 and the height follows the content, so the button stays right
        // below the sheet when the text's height changes.
        var canvas = WindowFrames.Plain(
            "Letter", Column(GroupGap, sheet, PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var close)).Fit(width: false).Width(Width)
                .Pin(Anchor.Center));
        var textHeight = new ListHeight { List = scroll, Around = 600 };
        // The settings begin with the same plain paper that the sheet is built with, followed by
        // the plates for books and journals. Scroll and height helper refer to the one list that
        // holds the text.
        return canvas.With(textHeight).With(new LetterWindow
        {
            Canvas = canvas,
            BackButton = close,
            Background = sheet.Object.Require<Box>(),
            ContentText = text,
            Scroll = scroll,
            TextHeight = textHeight,
            OnOpenAudioTags = [AudioEventTag.GlobalPaperAppear],
            Settings = new LetterSettings(
                Plates.Paper(),
                [
                    new LetterBackground(LetterBackgroundType.BOOK, BookCover),
                    new LetterBackground(LetterBackgroundType.JOURNAL, Plates.Paper("D3CBB4", "B3A888")),
                ]),
        }).Object;
    }
}
