/*
 * Builds the contracts panel: two tabs and a pager with the daily page and the season page, all
 * handed to a DailyContractsMainPanel. The pages contain no contract cards at first; their
 * sub-panels receive ContractCards.Daily or ContractCards.Season as a template and the row in
 * which cards belong. Elements needed by the main panel, such as the stamp card, the padlock and
 * the arrow, travel outwards through out parameters.
 */
using MorvaneWorld.Contracts;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Contracts;

/// <summary>The contracts panel with its two pages.</summary>
public static class ContractsPanelTemplate
{
    public static SceneObject Build()
    {
        // The order of the labels must match the values of ContractsTab, which index the toggles
        // below, and the order of the pages in the pager.
        var tabs = Tabs(out var toggles, ContractTexts.Get("DAILY"), ContractTexts.Get("SEASON"));
        var dailyTab = toggles[(int)ContractsTab.Daily];
        var seasonTab = toggles[(int)ContractsTab.Season];
        dailyTab.Holds(Marks(Keys.Preset.ContractDailyNotifiContainerIds).Free().Pin(Anchor.Right, -30));
        // The padlock and the arrow are pinned to the same place at the left of the tab. The main
        // panel gets both.
        seasonTab.Holds(
            Marks(Keys.Preset.ContractSeasonNotifiContainerIds).Free().Pin(Anchor.Right, -30),
            Image(IconBook.Get("lock"), 56).Free().Pin(Anchor.Left, 70).Out(out var padlock),
            Arrow().Out(out var arrow));

        var pager = Pager(DailyPage(out var stampCard).Out(out var daily), SeasonPage().Out(out var season)).Follows(tabs);
        pager.WidePage = (int)ContractsTab.Daily;
        var canvas = PanelFrames.Room(
            Texts.Translate("UI/MENU/TASKS"),
            "tasks",
            out var close,
            tabs,
            PanelFrames.OnBoards(pager));
        // The stamp card is listed as a sub-panel of its own, although it lies within the scroll
        // view of the daily page.
        return canvas.With(new DailyContractsMainPanel
        {
            Canvas = canvas,
            CloseButton = close,
            Slides = pager,
            SubPanels = [daily, stampCard, season],
            SeasonContracts = season,
            SeasonTab = seasonTab,
            SeasonLock = padlock,
            SeasonTutorialArrow = arrow,
        }).Object;
    }

    /// <summary>
    /// The image bounces inside an element with a fixed size of 52, so the movement does not shift
    /// the anchor.
    /// </summary>
    private static TutorialArrow Arrow()
    {
        var arrow = Image(IconBook.Get("forward"), 52).Stretch();
        arrow.Color = Palette.EmberLit;
        return Element<CanvasGroup>("Arrow", Bouncing(arrow, 52)).Size(52, 52).Free().Pin(Anchor.Left, 70).Object
            .Add(new TutorialArrow { FeatureType = FeatureType.TimedTasks, TutorialTag = "SeasonContractsArrow" });
    }

    private static DailyContractsSubPanel DailyPage(out WeeklyContractsPanel stampCard)
    {
        stampCard = StampCardTemplate.Build();
        // One placeholder for each contract that a player can have at once, up to CONTRACTS_CAP.
        // They share the row with the cards.
        TimeLeftLabel[] placeholders = [.. Enumerable.Range(0, DailyContractsModule.CONTRACTS_CAP).Select(_ => Placeholder())];
        var cards = WrappingRow(Gap).Holds(placeholders);
        // Side by side, they are all as high as this.
        cards.With(new PageRoomListener(room => cards.AtLeast(0, room switch
        {
            PageRoom.Wide => 560,
            PageRoom.WideAndHigh => 780,
            _ => 0,
        })));
        // The empty spaces at both ends make the scroll view add its gap there too, as a margin
        // above the first and below the last element.
        var scroll = Scroll(Gap, Space(0), stampCard, Section(ContractTexts.Get("DAILY_HEADING")).Height(70), cards, Space(0))
            .FadesBelowWhenWide();
        return Page(scroll).Add(new DailyContractsSubPanel
        {
            ScrollRect = scroll,
            CardTemplate = ContractCards.Daily,
            CardsRoot = cards.Transform,
            Placeholders = placeholders,
        });
    }

    /// <summary>
    /// Has the same minimum width as a daily card, so that the row wraps in the same way whether a
    /// place is filled or empty.
    /// </summary>
    private static TimeLeftLabel Placeholder()
    {
        var place = Row(
            32,
            Image(IconBook.Get("timer"), 96).Fade(0.45f),
            Column(4, Text(ContractTexts.Get("NO_CONTRACT")).In(Palette.Ash), Small("").OneLine().Out(out var timer)).Grow());
        place.Pad(new Edges(68, 32)).Place(Align.Start, Align.Center).AtLeast(ContractCards.MinWidth, 230).Grow()
            .With(new Box { Style = Plates.EmptySlot });
        return place.Object.Add(new TimeLeftLabel { Text = timer, Format = ContractTexts.DailyTimer });
    }

    /// <summary>
    /// The tasks and the two notices are stacked on one page. The sub-panel receives them as
    /// Season, NoSeason and Locked, and the scroll view serves both as Season and as ScrollRect.
    /// </summary>
    private static SeasonContractsSubPanel SeasonPage()
    {
        var completion = ContractCards.Completion(out var timer);
        var scroll = Scroll(
            Gap, Space(0), completion, Section(ContractTexts.Get("SEASON_TASKS")).Height(70), WrappingRow(Gap).Out(out var cards), Space(0))
            .FadesBelowWhenWide();
        var noSeason = Notice("sky_night", ContractTexts.Get("NO_SEASON"), Note(ContractTexts.Get("NO_SEASON_NOTE")));
        var locked = Notice("lock", ContractTexts.Get("SEASON_LOCKED"), Note("").Out(out var lockedText));
        return Page(scroll, noSeason, locked).Add(new SeasonContractsSubPanel
        {
            ScrollRect = scroll,
            CardTemplate = ContractCards.Season,
            CardsRoot = cards.Transform,
            SeasonCompletionSlot = completion,
            Timer = timer,
            Season = scroll,
            NoSeason = noSeason,
            Locked = locked,
            LockedText = lockedText,
        });
    }

    /// <summary>
    /// A fixed width of 800 lets the text wrap, while the height follows the content.
    /// </summary>
    private static Column Notice(string icon, string title, Label text) => Column(
        Gap, Image(IconBook.Get(icon), 280).Across(Align.Center), Title(title).Centered(), text.Centered())
        .Fit(width: false).Width(800).Pin(Anchor.Center, 0, 160);

    /// <summary>
    /// The overlays come after the scroll view, so they are in front of it.
    /// </summary>
    private static SceneObject Page(ScrollView scroll, params ReadOnlySpan<Part> overlays) =>
        Element<CanvasGroup>("Page", scroll.Stretch(new Edges(ScreenSide, 0))).Holds(overlays).Object;
}
