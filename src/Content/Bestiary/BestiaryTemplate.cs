/*
 * Builds the bestiary panel and the template of its cards. Panel calls List once per rarity, in
 * the order common, rare, legendary. Each call adds a bookmark to the shared row and toggle group,
 * and its plate and paper sheet to lists that Panel reads afterwards, so all of them must be built
 * before the pager is connected. Card puts a locked and an unlocked look into one button, and
 * gives the same parts to BestiaryCardLayout for their places and to BestiaryCard for their
 * contents.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Character;
using MorvaneWorld.Content.Data;
using MorvaneWorld.Content.Hud;

namespace MorvaneWorld.Content.Bestiary;

/// <summary>The bestiary as an open book, with a bookmark for each rarity.</summary>
internal static class BestiaryTemplate
{
    /// <summary>Widths of the pictures on a high card.</summary>
    private const float TrophySize = 330, TracksSize = 300;

    /// <summary>
    /// Cards stand two in a row. The unlocked column has a padding of 22 on both sides, so 444 - 2
    /// * 22 = 400 remains, which is just the width of the halo behind the picture.
    /// </summary>
    private static readonly Vector2 CardSize = new(444, 650);

    public static SceneObject Panel()
    {
        var group = new ToggleGroup();
        var tabs = Row(14).Named("Bookmarks").Pad(new Edges(10, 0));
        List<Image> sheets = [];
        List<Box> plates = [];
        // The spread runs List at once, not lazily, so the group, the sheets and the plates are
        // filled when the next statements use them. The order of the slugs is also the order of
        // the pager's slides.
        BeastList[] lists =
            [.. ((string[])["common", "rare", "legendary"]).Select(slug => List(CatalogueAssets.Rarity(slug), tabs, group, sheets, plates))];
        // Bookmark has put its toggles into the group by now, so index 0 exists and belongs to the
        // common monsters, the pager's first slide.
        group.Toggles[0].SetQuietly(true);
        var pager = Pager([.. lists.Select(list => (Part)list)]).Follows(tabs);
        Paper.Bind(pager, sheets);
        // As headings they must not look like buttons.
        pager.OnArranged += () => plates.ForEach(plate => plate.Enabled = !pager.ShowsAll);
        var canvas = PanelFrames.Room(
            Texts.Translate(MenuTexts.Of(GUIPanelIdentifier.Bestiary)), "bestiary", out var close, tabs, PanelFrames.FullWidth(pager));
        // Empty here and handed to the panel as TotalProgress, because the number depends on the
        // player.
        canvas.Holds(Label("", Lettering.Title).In(Palette.Gold).RightAligned().OneLine().Size(170, 70)
            .Pin(Anchor.TopRight, -ScreenSide, -86).Out(out var total));
        return canvas.With(new BestiaryPanel
        {
            Canvas = canvas,
            CloseButton = close,
            Slides = pager,
            Lists = lists,
            TotalProgress = total,
            CardTemplate = Card,
        }).Object;
    }

    /// <summary>
    /// Besides returning the list, this adds one entry each to the tabs, the plates and the sheets.
    /// The same index therefore means the same rarity in all of them.
    /// </summary>
    private static BeastList List(RaritySettings rarity, Row tabs, ToggleGroup group, List<Image> sheets, List<Box> plates)
    {
        tabs.Holds(Bookmark(rarity, group, out var progress, out var fill, out var plate));
        plates.Add(plate);
        var list = LongList<BestiaryCardScroll, KnowledgeProxy>(CardSize, Gap);
        // Two cards per row. The height is set separately, from the same size that the list was
        // created with, so a change of CardSize reaches both.
        list.IsGrid = true;
        list.GridFixedSize = 2;
        list.CardHeight = CardSize.Y;
        var page = Paper.Page(
            out var sheet,
            Label(Texts.Translate(rarity.Name), Lettering.Name with { Size = 64, Color = Paper.RedInk, Shadow = Color.Clear }).Centered()
                .OneLine(),
            list.Grow()).Stretch(new Edges(0, 0, Paper.Gutter, 24));
        sheets.Add(sheet);
        // The progress text and its bar stand in the bookmark, outside this page, so they are
        // passed on as references and not searched for below the page.
        return Element<CanvasGroup>(rarity.Slug, page).Object
            .Add(new BeastList { Rarity = rarity, BestiaryScrollRect = list, ProgressText = progress, ProgressFill = fill });
    }

    private static Toggle Bookmark(RaritySettings rarity, ToggleGroup group, out Label progress, out Bar fill, out Box plate)
    {
        // A lambda or local function can't capture an out parameter, so Show uses this second
        // variable for the same box.
        var ground = plate = new Box();
        var toggle = Element<Toggle>(
            "Bookmark",
            Row(14, Image(rarity.BestiaryTierIcon, 64), Title("").OneLine().Out(out progress)).Place(Align.Center),
            Bar(rarity.Color, height: 20).Out(out fill),
            Marks([.. BestiaryKnowledge.CONTAINER_IDS, rarity.Slug]).Free().Pin(Anchor.TopRight, 6, 12));
        toggle.With(new Column { Spacing = 8, Padding = new Edges(28, 18) }).With(ground).Grow().Heard(SoundGroups.Select);
        var chosen = Plates.Card.Filled(rarity.Color.Darker(0.5f), rarity.Color.Darker(0.26f)).Rimmed(rarity.Color, 4);
        // Both the value and the control state decide the style. A change of either one must
        // therefore lead to Show, which reads the other from the toggle.
        toggle.ShowValue = (_, _) => Show(toggle.State);
        toggle.StateChanged += Show;
        toggle.Group = group;
        return toggle;

        // Being chosen comes before having the focus: a bookmark that is on keeps the colours of
        // its rarity even while it is selected.
        void Show(ControlState state) =>
            ground.Style = toggle.IsOn ? chosen : state == ControlState.Selected ? Plates.Card.Focused() : Plates.Card;
    }

    private static SceneObject Card()
    {
        var bar = BestiaryWidgets.ProgressBar(isOnPaper: true);
        bar.ProgressText!.Color = Paper.FadedInk;
        bar.RewardText.Color = Paper.RedInk;
        // Free takes the badge out of the column's flow; BestiaryCardLayout gets it separately as
        // Badge.
        var badge = BestiaryWidgets.Trophy(84).Free();
        badge.TrophyText!.Color = Paper.FadedInk;
        badge.TrophyTextMax!.Color = Paper.RedInk;
        var claim = Box(Plates.PrimaryButton).Named("Claim").Free().Pin(Anchor.Bottom).Holds(
            Sketch("Shine").With(new ButtonHighlight()).Stretch(),
            Label(Texts.Translate("UI/PANELS/BESTIARY/CLAIM"), Lettering.Button with { Size = 40, Color = Paper.Ink }).Centered().OneLine()
                .Stretch()
                .Out(out var claimText)).Cut(20);
        claimText.Place = TextPlace.Midline;
        // The layers share one centre. Their sizes and the height of 390 must be set before
        // CardPicture is created below, because it reads them once as the full size.
        var picture = Stack(
            Halo(Paper.FadedInk.WithAlpha(0.45f)).Size(400, 400),
            Image(null, 250).Fade(0.55f).Out(out var noTrophy),
            Image(null, TrophySize).Out(out var trophy)).Height(390);
        // The stack with the level's name moves from the badge's own column into this one,
        // directly below the title. The badge still refers to the texts, so it can fill them here.
        var unlocked = Column(
            0,
            picture,
            Label("", Lettering.Title with { Size = 44, Color = Paper.Ink }).Centered().OneLine().ShrinkTo(30).Out(out var title),
            // The name of the level would overlap the trophy below its badge.
            badge.TrophyText.Object.Parent,
            Spring(),
            bar,
            Small(Texts.Translate("UI/PANELS/BESTIARY/MAX_PROGRESS")).In(Paper.RedInk).Centered().Out(out var max),
            badge,
            claim).Stretch(new Edges(22, 22, 22, 26));
        var locked = Column(
            6,
            Stack(Halo(Paper.FadedInk.WithAlpha(0.25f)).Size(400, 400), Image(Tracks, TracksSize)).Height(400).Out(out var tracks),
            Note(Texts.Translate("UI/PANELS/BESTIARY/UNKNOWN")).In(Paper.FadedInk).Centered()).Stretch(new Edges(22));
        var button =
            Element<Button>("Card", locked, unlocked, UnreadMark().Width(52).Free().Off().Out(out var unread))
            .With(new Box { Style = Paper.Frame }).Heard();
        // The box is looked up by Require, so it has to be on the button already. The focus shows
        // as a red rim of 5 in the states other than Normal and Disabled.
        button.Look = (state, _) => button.Object.Require<Box>().Style =
            state is ControlState.Normal or ControlState.Disabled ? Paper.Frame : Paper.Frame.Rimmed(Paper.RedInk, 5);
        // CardPicture scales by the size given here, not by the halo. With 165 available for the
        // trophy the scale is 165 / 330 = 0.5, so the trophy becomes 165 and its halo 200 wide.
        button.With(new BestiaryCardLayout
        {
            Unlocked = unlocked,
            Picture = new(picture, TrophySize),
            Badge = badge,
            Level = badge.TrophyText.Object.Parent!,
            Progress = [bar.Rect, max.Rect],
            Claim = claim.Rect,
            Unread = unread.Rect,
            Locked = locked,
            Tracks = new(tracks, TracksSize),
        });
        // In the Claim clip the badge grows to 1.9 times its size at 0.2 s and is back at the
        // clip's end, while the picture peaks earlier, with 1.1 at 0.15 s. Both end at scale 1, so
        // the card looks as before.
        return button.With(new BestiaryCard
        {
            ActivateButton = button,
            Locked = locked.Object,
            Unlocked = unlocked.Object,
            NoTrophy = noTrophy,
            Trophy = button.Object.Add(new TrophyPicture { Images = [trophy] }),
            TrophySpriteRefresher = badge,
            Title = title,
            ProgressBar = bar,
            MaxProgress = max.Object,
            ClaimView = claim.Object,
            UnreadIcon = unread.Object,
            Animator = button.Object.Add(ClipTracks.Playing(
                new Clip("Idle", 0.1f),
                new Clip("Claim", 0.7f).Scales(badge, (0, 1), (0.2f, 1.9f), (0.7f, 1)).Scales(picture, (0, 1), (0.15f, 1.1f), (0.5f, 1)))),
        }).Object;
    }

    // Shown for monsters that the player has not met.
    private static Sprite Tracks { get; } = new VectorSprite("unknown-tracks", new Vector2(IconPen.Field), canvas =>
    {
        var pen = new IconPen(canvas);
        pen.Turned(22, () =>
        {
            // The paws alternate between two columns and fade with each step: (20, 66) with alpha
            // 0.6, (48, 35) with 0.42 and (20, 4) with 0.24.
            for (var step = 0; step < 3; step++)
                pen.Emblem("paw", step % 2 == 0 ? 20 : 48, 66 - step * 31, 32, Paper.FadedInk.WithAlpha(0.6f - step * 0.18f));
        });
    });
}
