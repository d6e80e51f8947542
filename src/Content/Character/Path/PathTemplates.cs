/*
 * Builds the path of levels, the template of one level for the upright layout, and the window
 * shown for a new rank. Tab returns the panel together with a callback that chooses between two
 * looks, each a pair of settings and a level factory that have to agree in their sizes. The
 * private Level assembles its parts from Milestone, Rank, LootBox and Road and passes them to the
 * public Level, which binds them to the view component and adds Reward as the template for
 * unlocks.
 */
using MorvaneWorld.Character;
using SkiaSharp;

namespace MorvaneWorld.Content.Character;

/// <summary>The path as a road over terraces, and the window of a new rank.</summary>
internal static class PathTemplates
{
    /// <summary>
    /// DrawCobbles lays stones in steps of 40, so 120 gives three to a row. With another width only
    /// the last stone of each row would change.
    /// </summary>
    private const float RoadWidth = 120;
    private const float MilestoneSize = 150;

    // From a level's top to the middle of its milestone.
    private const float MilestoneDepth = 100;

    public static readonly BoxStyle Sign = Plates.Card with { Shadow = Color.Black.WithAlpha(0.5f), ShadowBlur = 20 };
    private static readonly Color Cobble = Color.FromHex("6B6258");

    private static MorvanePathUISettings Settings => RankArt.Settings;

    /// <param name="arrange">Called with whether the path is the lower part of a wide window, where it leads to the right.</param>
    public static MorvanePathSubPanel Tab(out Action<bool> arrange)
    {
        var content = Element<CanvasGroup>("Content").Dock(Anchor.Top, 0);
        var view = Element<ScrollView>("Levels", content).With(new Image()).Cut().Stretch();
        view.Content = content.Rect;
        view.WheelStep = 420;
        var page = Element<CanvasGroup>("Path", view, TopScrim(70, 0.8f).Out(out var scrim), ScrollBar().Out(out var bar));
        var path = page.Object.Add(new MorvanePathSubPanel
        {
            ScrollRect = view,
            Scroll = view.Object.Add(new MorvanePathPooledScroll { ScrollRect = view }),
            Usual = new(Settings, Level),
            Sideways = new(RankArt.SidewaysSettings, SidewaysLevelTemplate.Level),
        });
        // Below the road.
        bar.View = view;
        bar.Rect.Dock(Anchor.Bottom, 14, 13);
        bar.Rect.OffsetMin = bar.Rect.OffsetMin with { X = ScreenSide };
        bar.Rect.OffsetMax = bar.Rect.OffsetMax with { X = -ScreenSide };
        // Tab does not call this itself, so the caller has to, or the path gets no Look from here.
        // The scrim goes with the upright path and the bar with the sideways one.
        arrange = isWide =>
        {
            scrim.Object.ActiveSelf = !isWide;
            bar.Object.ActiveSelf = isWide;
            path.Look = isWide ? path.Sideways : path.Usual;
        };
        return path;
    }

    public static SceneObject NewRank()
    {
        var emblem = RankArt.Emblem(520);
        // The start values match the first fade keys of the clip below, with new frame, rays and
        // name at 0 and the old frame at 1, so nothing flashes when it begins.
        var newFrame = emblem.FrameImage!.Fade(0);
        var oldFrame = Image(null, 520).Fade(1);
        var picture = Column(
            Gap, Heading(Translate("NEW_RANK")).Centered(), Stack(RewardRays(1100).Fade(0).Out(out var rays), emblem, oldFrame).Height(680));
        var texts = Column(
            Gap,
            Label("", Lettering.Name with { Size = 110, Color = Palette.Gold }).Centered().OneLine().ShrinkTo(60).Fade(0).Out(out var name),
            Divider(),
            Text(Translate("NEW_RANK_NOTE")).Centered(),
            Space(Gap),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var back));
        var canvas = WindowFrames.Moving("NewRank", WindowFrames.Backdrop(), Column(0).Halves(860, picture, texts));
        canvas.Columns = 2;
        // Keys are pairs of time and value. The old frame stands until 0.4 and is gone at 0.7,
        // while the new one appears and shrinks from 1.8 to 0.96 at 0.75, then settles at 1. Rays
        // and name follow, and the last key at 1.1 lies within the length of 1.2.
        var promote = new Clip("Promote", 1.2f)
            .Fades(Group(oldFrame), (0, 1), (0.4f, 1), (0.7f, 0))
            .Fades(Group(newFrame), (0, 0), (0.4f, 0), (0.7f, 1))
            .Scales(newFrame, (0, 1.8f), (0.4f, 1.8f), (0.75f, 0.96f), (0.9f, 1))
            .Fades(Group(rays), (0, 0), (0.65f, 0), (0.9f, 1))
            .Fades(Group(name), (0, 0), (0.7f, 0), (1.1f, 1));
        return canvas.With(new MorvanePathNewRankWindow
        {
            Canvas = canvas,
            BackButton = back,
            Emblem = emblem,
            FrameOld = oldFrame,
            RankNameLabel = name,
            Promotion = emblem.Object.Add(ClipTracks.Playing(promote)),
            OnOpenAudioTags = [AudioEventTag.PathNewRankAppear],
            OnCloseAudioTags = [AudioEventTag.PathNewRankDisappear],
            PlayOnlyOnce = true,
        }).Object;

        // The fades work on a CanvasGroup, so an element needs one before it is handed over here.
        static CanvasGroup Group(Component element) => element.Object.Require<CanvasGroup>();
    }

    public static Milestone Milestone()
    {
        var number = Label("", Lettering.Number with { Size = 76, Color = Palette.Bone }).Centered().OneLine().Stretch();
        number.Place = TextPlace.Midline;
        // A corner as large as the side rounds the box to a circle. It covers the stone and is
        // held before the number, so that the number stays visible on top.
        var reached = Box(Plates.PrimaryButton with { Corner = MilestoneSize, Shadow = Palette.Ember, ShadowBlur = 40, ShadowOffset = default })
            .Stretch();
        var stone = Box(Plates.Button with { Corner = MilestoneSize, RimWidth = 5 }).Size(MilestoneSize, MilestoneSize).Holds(reached, number);
        return new(stone, number, reached);
    }

    /// <summary>Makes an element a level of the path. It has the same parts whether the path leads up or to the right.</summary>
    public static SceneObject Level(
        CanvasGroup view,
        Image background,
        Image pattern,
        Image bar,
        (Component Road, SceneObject Glow) topLine,
        SceneObject bottomGlow,
        Milestone milestone,
        PlayerEmblem emblem,
        RankCard rank,
        Grid unlocks,
        PathLootBox box) => view.With(new MorvanePathPooledScrollElementView
        {
            Background = background,
            Pattern = pattern,
            Bar = bar,
            TopLine = (topLine.Road.Object, topLine.Glow),
            BottomLineGlow = bottomGlow,
            LevelCircleGlow = milestone.Reached.Object,
            LevelText = milestone.Number,
            PlayerEmblem = emblem,
            RankButton = rank.Button,
            RankArt = rank.Art,
            RankText = rank.Name,
            RankClaimedIcon = rank.Claimed.Object,
            UnlocksParent = unlocks,
            UnlockTemplate = Reward,
            LootBox = box,
        }).Object;

    public static string Translate(string key) => Texts.Translate($"UI/PANELS/PATH/{key}");

    private static SceneObject Level()
    {
        // Cells are 24 lower than UnlockRowSize, and the gaps and the lower padding are 24, so the
        // grid takes exactly that size for each row. Two rows are two cells, one gap and the
        // padding.
        var unlocks = Grid(Settings.UnlockRowLength, 24).Pad(new Edges(0, 0, 0, 24));
        unlocks.Along = Align.Center;
        unlocks.CellSize = new Vector2(290, Settings.UnlockRowSize - 24);
        var milestone = Milestone();
        var rank = Rank();
        // The road comes in two pieces that meet at the middle of the milestone, 100 below the
        // top, so each can glow on its own. Side margins of half the remaining width leave the
        // lower piece 120 wide, in line with the upper one.
        var view = Element<CanvasGroup>(
            "Level",
            Image(Plain).Out(out var background),
            Image(null).Size(RankArt.LandSize.X, RankArt.LandSize.Y).Pin(Anchor.Bottom).Out(out var pattern),
            Road(out var topGlow).Size(RoadWidth, MilestoneDepth).Pin(Anchor.Top).Out(out var topRoad),
            Road(out var bottomGlow)
                .Stretch(new Edges((Screen.DefaultWidth - RoadWidth) / 2, MilestoneDepth, (Screen.DefaultWidth - RoadWidth) / 2, 0)),
            Image(null).Size(Screen.DefaultWidth, Settings.BarSize).Pin(Anchor.Bottom).Out(out var bar),
            Column(0, Stack(milestone.Stone).Height(Settings.BaseSize), Stack(rank.Button.Pin(Anchor.Top)).Height(Settings.ProgressSize),
                unlocks, LootBox().Out(out var box))
                .Stretch(new Edges(ScreenSide, 0)),
            RankArt.Emblem(190).Pin(Anchor.Top, -180, -4).Out(out var emblem)).Width(Screen.DefaultWidth);
        // The sprite is a square of 8, which has to stretch over a level of whatever height.
        background.KeepsAspect = false;
        // Named because several of them have the same type, so a swap would still compile.
        return Level(
            view, background: background, pattern: pattern, bar: bar, topLine: (topRoad, topGlow), bottomGlow: bottomGlow,
            milestone: milestone, emblem: emblem, rank: rank, unlocks: unlocks, box: box);
    }

    private static RankCard Rank()
    {
        var button = Element<Button>(
            "Rank",
            Image(null, 190).Out(out var art),
            Column(0, Heading(Translate("RANK")), Label("", Lettering.Name with { Color = Palette.Gold }).OneLine().ShrinkTo(46)
                .Out(out var name)).Grow(),
            Image(IconBook.Get("check"), 64).Out(out var claimed))
            .With(new Row { Spacing = Gap, Padding = new Edges(36, 0) }).With(new Box()).Size(860, Settings.ProgressSize - 30).Heard();
        SetPlate(button, Sign.Rimmed(Palette.Gold.Darker(0.8f), 4), Sign);
        return new(button, art, name, claimed);
    }

    public static Sprite Plain { get; } = new VectorSprite("plain", new Vector2(8), canvas => canvas.DrawColor(SKColors.White));

    private static Sketch Road(out SceneObject glow)
    {
        // Margins of 60 - 7 = 53 on a road 120 wide leave a strip of light 14 wide. Its object is
        // handed out separately, so that the light can be switched without the road.
        var light = Box(BoxStyle.Empty.Filled(Palette.EmberLit) with { Shadow = Palette.Ember, ShadowBlur = 26 })
            .Stretch(new Edges(RoadWidth / 2 - 7, 0));
        glow = light.Object;
        return Sketch("Road", DrawCobbles).Holds(light);
    }

    /// <summary>Runs up and down.</summary>
    public static void DrawCobbles(SKCanvas canvas, Vector2 size)
    {
        // The dark ground shows as the joints between the stones, so it has to be painted first.
        using var paint = new SKPaint { IsAntialias = true, Color = Cobble.Darker(0.4f).ToSkia() };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
        // A road 100 high gets three rows of 33.3, which fill it exactly. Below 33 the division
        // gives 0, and the minimum of 1 still draws a row.
        var rows = Math.Max(1, (int)(size.Y / 33));
        for (var stone = 0; stone < rows * 3; stone++)
        {
            // Rows shift by 8 to either side, so that their joints do not line up. In row 0 the
            // stones run from 0 to 32, 32 to 72 and 72 to 120, in row 1 from 0 to 48, 48 to 88 and
            // 88 to 120.
            var (row, place) = Math.DivRem(stone, 3);
            var left = place == 0 ? 0 : place * 40 + (row % 2 * 16 - 8);
            var right = place == 2 ? size.X : place * 40 + 40 + (row % 2 * 16 - 8);
            // Stones 0 to 4 get 0.72, 0.86, 1, 0.79 and 0.93, then the shades repeat. Five shades
            // over rows of three move the pattern along from row to row, and each repaint gives
            // the same picture.
            paint.Color = Cobble.Darker(0.72f + stone * 7 % 5 * 0.07f).ToSkia();
            canvas.DrawRoundRect(left + 2, row * size.Y / rows + 2, right - left - 4, size.Y / rows - 4, 9, 9, paint);
        }
    }

    public static SceneObject Reward()
    {
        var claimed = Element<CanvasGroup>(
            "Claimed",
            Box(BoxStyle.Empty.Rimmed(Palette.EdgeLit, 4) with { Corner = Sign.Corner, Light = Palette.Gold.WithAlpha(0.2f) }).Stretch(),
            Image(IconBook.Get("check"), 52).Pin(Anchor.TopRight, -12, -12)).Free().Stretch();
        var button = Element<Button>(
            "Reward",
            claimed,
            Image(null, 160).Across(Align.Center).Out(out var icon),
            Label("", Lettering.Small with { Color = Palette.Bone, LineHeight = 0.85f }).Centered().ShrinkTo(28).Grow().Out(out var name))
            .With(new Column { Padding = new Edges(12, 18, 12, 10) }).With(new Box { Style = Sign }).HeardAsSlot();
        name.Place = TextPlace.Midline;
        SetPlate(button, Sign, Sign);
        return button.With(new MorvanePathPassRewardSlot { Icon = icon, NameLabel = name, SlotButton = button, Claimed = claimed }).Object;
    }

    private static PathLootBox LootBox()
    {
        // The button is 34 lower than the stack that holds it and is pinned to its top, so that
        // much stays free below it. Rank keeps 30 free in the same way.
        var button = Element<Button>(
            "Box",
            Stack(Halo(Palette.Gold).Size(330, 300).Out(out var glow), Image(null, 210).Out(out var icon)).Size(230, 230),
            Column(
                14,
                Title("").ShrinkTo(36).OneLine().Out(out var name),
                ClaimButton(Translate("CLAIM")).Height(110).Out(out var claim)).Grow(),
            Image(IconBook.Get("check"), 64).Out(out var claimed))
            .With(new Row { Spacing = Gap, Padding = new Edges(30, 0) }).With(new Box { Style = Sign }).Size(800, Settings.LootboxSize - 34)
                .Heard();
        SetPlate(button, Sign, Sign);
        return Stack(button.Pin(Anchor.Top)).Height(Settings.LootboxSize).Object.Add(new PathLootBox
        {
            BoxButton = button,
            ClaimButton = claim,
            Icon = icon,
            NameText = name,
            Glow = glow.Object,
            ClaimedIcon = claimed,
        });
    }
}
