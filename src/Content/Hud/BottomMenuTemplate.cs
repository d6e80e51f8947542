using MorvaneWorld.Character;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Hud;
using MorvaneWorld.Items;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Hud;

/// <summary>A medallion at the lower edge; the menu opens above it.</summary>
public static class BottomMenuTemplate
{
    private const float TogglerSize = 176f;
    private const float FromBelow = 56f;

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

    /// <summary>All keys that open something in the menu, with its name.</summary>
    public static IEnumerable<(Key Key, string Term)> PageKeys =>
        Panels.Select(entry => (entry.Key, MenuTexts.Of(entry.Panel))).Append((BottomMenu.NewsKey, "UI/MENU/NEWS"));

    /// <summary>The key that opens a panel.</summary>
    public static Key KeyOf(GUIPanelIdentifier panel) => Panels.First(entry => entry.Panel == panel).Key;

    public static SceneObject Build()
    {
        var buttons = Panels.Select(entry => PanelButton(entry.Panel, entry.Key, entry.Icon, entry.Marks)).ToArray();
        Motion.AppearInTurn(buttons);
        var background =
            Element<UpDownButton>("Background").With(new Box { Style = BoxStyle.Empty.Filled(Palette.Night.WithAlpha(0.6f)) }).Stretch();
        background.TakesFocus = false;
        background.Heard(SoundGroups.Deselect);
        var padHint = Element<Button>("PadHint", Note(Texts.Translate("UI/MENU/LOCKED")).Centered()).With(new Image());
        padHint.Heard(SoundGroups.Deselect).With(new Column { Across = Align.Stretch });
        var plate = Panel(padHint, Rows(buttons)).Pad(new Edges(36, 44)).Width(1037);
        var hints = IconButton(IconBook.Get("question"), 112);
        var training = IconButton(IconBook.Get("sword_plain_answer"), 112);
        training.With(new TrainingButton
        {
            Button = training,
            TutorialGraph = GraphsFeature.TrainingAddress,
            CombatSfxes = [AudioEventTag.PreBattle2],
        });
        hints.Holds(Caption("UI/MENU/HINTS"));
        training.Holds(Caption("UI/MENU/TRAINING"));
        var news = IconButton(IconBook.Get("scroll_letter"), 112)
            .Holds(Caption("UI/MENU/NEWS"), Marks(Keys.Preset.NewsHubNotifContainerIds).Free().Pin(Anchor.TopRight, 14, 14),
            KeyCap(BottomMenu.NewsKey).Pin(Anchor.BottomRight, 8, -2));
        var besideToggler = Row(24, news, Spring(), training, hints).Size(1036, TogglerSize);
        var menu = Column(36, plate, besideToggler).Place(Align.End, Align.Center).Fit().Pin(Anchor.Bottom, 0, FromBelow);
        var overlay = Element<CanvasGroup>("Overlay", background, menu).Stretch();

        var toggler = Element<UpDownButton>("Toggler", Image(IconBook.Get("menu"), 92).Out(out var icon));
        var style = Plates.Button with
        {
            Corner = TogglerSize / 2,
            RimWidth = 5,
            RimTop = Palette.EdgeLit.Lighter(0.15f),
            RimBottom = Palette.Edge,
            ShadowBlur = 30,
        };
        toggler.With(new Stack()).With(new Box { Style = style }).Size(TogglerSize, TogglerSize).Pin(Anchor.Bottom, 0, FromBelow);
        SetPlate(toggler, style, Plates.DisabledButton with { Corner = TogglerSize / 2 });
        toggler.Heard().Explained("UI/TOOLTIPS/MENU");

        var badge = Marks(Keys.MAIN).Free().Pin(Anchor.Bottom, 70, 132);
        toggler.Holds(badge, KeyCap(BottomMenu.MenuKey).Pin(Anchor.BottomRight, 0, 0));
        var everything = Element<CanvasGroup>("Everything", overlay, toggler).Stretch();
        var room = Element<CanvasGroup>("Room", everything).Stretch();
        var canvas = Canvas("Bottom menu", CanvasOrder.BottomMenu, Tagged(UITagsManager.Menu, room));
        return canvas.With(new BottomMenu
        {
            Canvas = canvas,
            Room = room,
            Group = everything,
            TogglerButton = toggler,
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
            Buttons = [.. buttons.Select(button => button.Object.Require<MenuButton>())],
            Portrait = plate.Object.GetComponentInChildren<PlayerEmblem>()!,
        }).Object;
    }

    /// <summary>The name of a round button, below it.</summary>
    private static Label Caption(string term) =>
        Small(Texts.Translate(term)).In(Palette.Bone).Centered().OneLine().Size(150, 44).Free().Pin(Anchor.Bottom, 0, -50);

    /// <summary>Four buttons in the first row, and the others centred below them.</summary>
    private static Column Rows(UpDownButton[] buttons) =>
        Column(28, Row(20).Holds(buttons.Take(4)).Place(Align.Center), Row(20).Holds(buttons.Skip(4)).Place(Align.Center));

    private static UpDownButton PanelButton(GUIPanelIdentifier panel, Key key, string icon, string[] marks)
    {
        const float width = 224, height = 248;
        var name = Small(Texts.Translate(MenuTexts.Of(panel))).In(Palette.Bone).Centered().OneLine().ShrinkTo(26);
        var picture = Image(IconBook.Get(icon), 124).Across(Align.Center);
        if (panel == GUIPanelIdentifier.Character)
            picture.Object.Add(new PlayerEmblem { HeadImage = picture });
        var button = Element<UpDownButton>("Panel", picture, name);
        button.With(new Column { Spacing = 14, Padding = new Edges(8, 28, 8, 8), Across = Align.Stretch })
            .With(new Box { Style = Plates.Card }).Size(width, height);
        SetPlate(button, Plates.Card, Plates.EmptySlot, state =>
            name.Color = state == ControlState.Disabled ? Palette.Ash.WithAlpha(0.6f) : Palette.Bone);
        button.Heard();
        var badge = marks.Length > 0 ? Marks(marks).Pin(Anchor.TopRight, -14, 8) : null;
        if (badge is not null)
            button.Holds(badge.Free());
        button.Holds(KeyCap(key).Pin(Anchor.TopLeft, 10, -10));
        return button.With(new MenuButton { PanelIdentifier = panel, Key = key, Button = button, Badge = badge });
    }
}
