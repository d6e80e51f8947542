/*
 * Builds the bottom menu and hands its parts to the BottomMenu component. The table of panels
 * drives the page buttons, the list of keys and KeyOf, so an entry added there reaches all three.
 * Build creates each button once and puts the shared ones on the card of a narrow window. Bar
 * prepares the empty places of a wide window, and BottomMenuLayout moves the shared buttons
 * between the two when the width of the window changes.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Hud;

/// <summary>A button at the lower edge. The menu opens above it, or covers it with a bar in a wide window.</summary>
public static class BottomMenuTemplate
{
    /// <summary>The panels, with their keys and the path of the marks that are shown on the button.</summary>
    private static readonly (GUIPanelIdentifier Panel, Key Key, string Icon, string[] Marks)[] Panels =
    [
        (GUIPanelIdentifier.Character, Key.C, "character", [Keys.MAIN, Keys.CHARACTER]),
        (GUIPanelIdentifier.Alchemy, Key.I, "alchemy", [Keys.MAIN, Keys.ALCHEMY]),
        (GUIPanelIdentifier.Bestiary, Key.B, "bestiary", [Keys.MAIN, Keys.BESTIARY]),
        (GUIPanelIdentifier.Journal, Key.J, "journal", [Keys.MAIN, Keys.JOURNAL]),
        (GUIPanelIdentifier.Tasks, Key.K, "tasks", [Keys.CONTRACT]),
        (GUIPanelIdentifier.Shop, Key.P, "shop", []),
        (GUIPanelIdentifier.Social, Key.F, "social", [Keys.MAIN, Keys.SOCIAL]),
    ];

    /// <summary>All keys that open a page of the menu, with its name.</summary>
    public static IEnumerable<(Key Key, string Term)> PageKeys =>
    [
        .. Panels.Select(entry => (entry.Key, MenuTexts.Of(entry.Panel))),
        (BottomMenu.NewsKey, "UI/MENU/NEWS"), (BottomMenu.SettingsKey, "COMMON/SETTINGS"),
    ];

    /// <summary>The key that opens a panel.</summary>
    public static Key KeyOf(GUIPanelIdentifier panel) => Panels.First(entry => entry.Panel == panel).Key;

    /// <summary>
    /// The elements are nested as room, everything, then overlay and toggler side by side. The
    /// toggler stays outside the overlay because it has to remain usable while the overlay is
    /// closed.
    /// </summary>
    public static SceneObject Build()
    {
        // The array is needed because the buttons are used again below. A lazy query would build a
        // new set of buttons each time it is enumerated. Their order is that of the table: Rows
        // puts the first four above the other three.
        var buttons = Panels.Select(entry => MenuButtons.Page(entry.Panel, entry.Key, entry.Icon, entry.Marks)).ToArray();
        Motion.AppearInTurn(buttons);
        var background =
            Element<UpDownButton>("Background").With(new Box { Style = BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.6f)) }).Stretch();
        background.TakesFocus = false;
        background.Heard(SoundGroups.Deselect);
        var padHint = Element<Button>("PadHint", Note(Texts.Translate("UI/MENU/LOCKED")).Centered()).With(new Image());
        padHint.Heard(SoundGroups.Deselect).With(new Column { Across = Align.Stretch });
        var plate = Panel(padHint, Rows(buttons)).Pad(new Edges(36, 44)).Width(1037);
        var hints = MenuButtons.Other("question", "UI/MENU/HINTS");
        var training = MenuButtons.Other("sword_plain_answer", "UI/MENU/TRAINING");
        training.With(new TrainingButton
        {
            Button = training,
            TutorialGraph = GraphsFeature.TrainingAddress,
            CombatSfxes = [AudioEventTag.PreBattle2],
        });
        var news = MenuButtons.Other(
            "scroll_letter", "UI/MENU/NEWS", Marks(Keys.Preset.NewsHubNotifContainerIds), KeyCap(BottomMenu.NewsKey));
        // The spring pushes news to the left and the other two to the right, which leaves the
        // middle free for the toggler. The row is as high as the toggler, and the card is pinned
        // by the toggler's own distance, so that they stay level.
        var besideToggler = Row(24, news, Spring(), training, hints).Size(1036, MenuToggler.Size);
        var card = Column(36, plate, besideToggler).Place(Align.End, Align.Center).Fit().Pin(Anchor.Bottom, 0, MenuToggler.FromBelow);
        var settings = MenuButtons.Other("settings", "COMMON/SETTINGS", key: KeyCap(BottomMenu.SettingsKey));
        var close = MenuButtons.Other("close", CloseTerm, key: KeyCap(BottomMenu.MenuKey));
        // Settings and close belong to the bar from the start and have no place on the card. That
        // is why they are missing from the parts that move, but are listed among the buttons of
        // the bar.
        var bar = Bar(settings, close, out var hintPlace, out var pages, out var others);
        var overlay = Element<CanvasGroup>("Overlay", background, card, bar).Stretch();

        var badge = Marks(Keys.MAIN).Free();
        var toggler = MenuToggler.Build(badge, out var icon);
        var everything = Element<CanvasGroup>("Everything", overlay, toggler).Stretch();
        var room = Element<CanvasGroup>("Room", everything).Stretch();
        var canvas = Canvas("Bottom menu", CanvasOrder.BottomMenu, Tagged(UITagsManager.Menu, room));
        canvas.Area = CanvasArea.Window;
        // The order of the parts matters in both directions. Going to the bar, no index is set, so
        // they line up as they are moved: pages, news, training, hints. Going back, each part
        // takes its saved index in turn, so parts of one parent must be listed in ascending order:
        // news returns to 0, before the spring, then training to 2 and hints to 3. The twelve
        // buttons share the width of the bar evenly, up to a maximum.
        canvas.With(new BottomMenuLayout
        {
            Card = card.Object,
            Bar = bar.Object,
            Parts =
            [
                (padHint, hintPlace), .. buttons.Select(button => ((Component)button, (Component)pages)),
                (news, others), (training, others), (hints, others),
            ],
            Buttons = [.. buttons, news, training, hints, settings, close],
        });
        // Require expects that the toggler has a CanvasGroup and each page button a MenuButton.
        // The portrait is searched for in the finished overlay, so this has to come after the
        // buttons have been put into it.
        return canvas.With(new BottomMenu
        {
            Canvas = canvas,
            Room = room,
            Group = everything,
            TogglerButton = toggler,
            Toggler = toggler.Object.Require<CanvasGroup>(),
            CloseButton = close,
            MenuTogglerIcon = icon,
            TogglerClosedIcon = IconBook.Get("menu"),
            TogglerOpenIcon = IconBook.Get("close"),
            Badge = badge,
            Overlay = overlay,
            Background = background,
            PadHintButton = padHint,
            StartingHintsButton = hints,
            TrainingButton = training,
            NewsHubButton = news,
            SettingsButton = settings,
            Buttons = [.. buttons.Select(button => button.Object.Require<MenuButton>())],
            Portrait = overlay.Object.GetComponentInChildren<PlayerEmblem>(includeInactive: true)!,
        }).Object;
    }

    /// <summary>Four buttons in the first row, and the others centred below them.</summary>
    private static Column Rows(UpDownButton[] buttons) =>
        Column(28, Row(20).Holds(buttons.Take(4)).Place(Align.Center), Row(20).Holds(buttons.Skip(4)).Place(Align.Center));

    /// <summary>The menu of a wide window, without what it shares with that of a narrow one.</summary>
    private static Column Bar(Button settings, Button close, out Column hintPlace, out Row pages, out Row others)
    {
        const float spacing = MenuButtons.BarSpacing;
        // Reaches beyond the edges, so that only its upper border is visible.
        var plate = Box(Plates.Panel with { Corner = 0, RimInset = 0, ShadowOffset = new(0, -6) }).Free().Stretch(new Edges(-30, 0, -30, -30));
        // They appear after the pages.
        var rest = Row(spacing, Box(BoxStyle.Empty.Filled(Palette.Edge)).Size(3, 150), Row(spacing).Out(out others), Row(spacing, settings, close))
            .Place(Align.Start, Align.Center).Appears(Panels.Length * Motion.BetweenRows);
        // The places for pages and others are still empty here. The layout fills them on its first
        // change to a wide window.
        var row = Row(spacing, Row(spacing).Out(out pages), rest).Place(Align.Center);
        // The bar starts switched off because the layout begins with isBar at false and only acts
        // on a change. In a narrow window it would otherwise leave both card and bar visible.
        return Column(0, plate, Column(0).Out(out hintPlace), row).Pad(new Edges(0, 14, 0, 18)).Dock(Anchor.Bottom, 0).Fit(width: false).Off();
    }
}
