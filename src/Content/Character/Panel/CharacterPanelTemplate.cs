using MorvaneWorld.Character;
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Character;

/// <summary>The character panel with its first tab, the dressing room.</summary>
internal static class CharacterPanelTemplate
{
    private const float ChestHeight = 370;

    public static SceneObject Panel()
    {
        var swords = Navigation("SWORDS", "sword_plain", out var newSwords);
        var armors = Navigation("ARMORS", "armor_plain", out var newArmors);
        var trinkets = Navigation("TRINKETS", "trophy_first_blood", out var newTrinkets);
        trinkets.NameText!.Text = Translate("TRINKETS_NOTE");
        var details = Details(Row(18, swords, armors, trinkets));
        var skills = SkillTemplates.Tab(out var arrangeSkills);
        var path = PathTemplates.Tab();
        var tabs = Tabs(out var toggles, Translate("TAB_CHARACTER"), Translate("TAB_SKILLS"), Translate("TAB_PATH"));
        toggles[(int)CharacterTab.MorvanePath].Holds(
            Marks(Keys.Preset.MorvanePathNotifiContainerIds).Free().Pin(Anchor.TopRight, 0, 10));
        var pager = Pager(details, skills, path).Follows(tabs);
        pager.OnArranged += () => arrangeSkills(pager.ShowsAll);
        var canvas = PanelFrames.Room(
            Texts.Translate(MenuTexts.Of(GUIPanelIdentifier.Character)), "character", out var back, tabs, PanelFrames.FullWidth(pager, PageFrame.Around(pager)));
        PageFrame.AddLintel(tabs, pager, Gap);
        var drawer = WardrobeTemplates.Drawer(
            tabs.Object.Parent!.Add<CanvasGroup>(), (skills.Object.Require<CanvasGroup>(), toggles[(int)CharacterTab.Skills].Object.GetComponentInChildren<Label>()!),
            newSwords, newArmors, newTrinkets);
        return canvas.Holds(drawer).With(new CharacterPanelController
        {
            Canvas = canvas,
            BackButton = back,
            Slides = pager,
            SubPanels = [details, skills, path, drawer],
            SwordsButton = swords,
            ArmorsButton = armors,
            TrinketsButton = trinkets.SlotButton!,
            ItemsPanel = drawer,
        }).Object;
    }

    public static string Translate(string key) => Texts.Translate($"UI/PANELS/CHARACTER/{key}");

    private static CharacterDetailsPanel Details(Row navigation)
    {
        StatBar[] stats = [.. Enum.GetValues<PlayerStatType>().Where(type => type != PlayerStatType.None).Select(Statistic)];
        var header = Row(
            Gap,
            RankArt.Emblem(190).Out(out var emblem),
            Column(
                6,
                Label("", Lettering.Name with { Size = 68, Capitals = false, LetterSpacing = 2 }).OneLine().ShrinkTo(46).Out(out var name),
                Row(Gap, Text("").In(Palette.EmberLit).OneLine().Grow().Out(out var level), Small("").OneLine().Out(out var experience)),
                Bar(Palette.Ember, height: 26).Out(out var fill)).Grow())
            .Size(Screen.DefaultWidth - 2 * ScreenSide, 200).Pin(Anchor.Top, 0, -14);
        name.HasMarkup = false;
        var page = Element<CanvasGroup>(
            "Details",
            DressingRoom.Stage(out var player, out _).Stretch(new Edges(0, 150, 0, ChestHeight - 10)),
            TopScrim(380, 0.95f),
            header,
            Column(18).Holds(stats[..3]).Fit().Pin(Anchor.Left, 30, 250),
            Column(18).Holds(stats[3..]).Fit().Pin(Anchor.Right, -30, 250),
            Box(DressingRoomWoodwork.Cabinet).Named("Chest").Size(Screen.DefaultWidth + 20, ChestHeight + 60).Pin(Anchor.Bottom, 0, -60)
                .Holds(navigation.Place(Align.Start, Align.Stretch).Stretch(new Edges(50, 36, 50, 96))));
        return page.Cut().Object.Add(new CharacterDetailsPanel
        {
            SpinnablePlayer = player,
            MorvanePathUISettings = RankArt.Settings,
            Emblem = emblem,
            NameText = name,
            LevelText = level,
            ExperienceText = experience,
            LevelFill = fill,
            StatBars = stats,
        });
    }

    private static StatBar Statistic(PlayerStatType type)
    {
        var name = type.ToString().ToUpperInvariant();
        var plate = Plates.Pill with { Corner = 30, ShadowBlur = 16 };
        var button = Element<Button>(
            type.ToString(),
            Image(null, 84).Across(Align.Center).Out(out var icon),
            Label("", Lettering.Count with { Size = 42 }).Centered().OneLine().ShrinkTo(34).Out(out var value),
            Small(Texts.Translate($"ITEMS/NAMES/BASIC_STATS/STAT_{name}")).Centered().OneLine().ShrinkTo(24));
        var column = new Column();
        button.With(column).With(new Box { Style = plate }).Heard();
        button.With(new WidthListener(isWide =>
        {
            column.Padding = new Edges(10, isWide ? 14 : 12);
            button.Size(isWide ? 198 : 178, isWide ? 216 : 204);
        }));
        SetPlate(button, plate, plate);
        // The description of adrenaline does not say what it is for.
        button.Explained(type == PlayerStatType.Adrenaline ? "HINTS/FINISHER" : $"ITEMS/DESCRIPTIONS/BASIC_STATS/STAT_{name}");
        return button.Object.Add(new StatBar { StatType = type, Icon = icon, Value = value, SlotButton = button });
    }

    private static EquipmentButton Navigation(string term, string fallback, out SceneObject unread)
    {
        var button = Element<Button>(
            term,
            Heading(Translate(term)).Centered().OneLine().ShrinkTo(30),
            Image(IconBook.Get(fallback), 150).Across(Align.Center).Out(out var icon),
            Label("", Lettering.Small with { Color = Palette.Bone, LineHeight = 0.85f }).Centered().ShrinkTo(28).Grow().Out(out var name),
            UnreadMark().Width(52).Free().Off().Pin(Anchor.TopRight, 8, 8).Out(out var dot));
        button.With(new Column { Padding = new Edges(12, 14, 12, 8) }).With(new Box { Style = DressingRoomWoodwork.Drawer }).Width(336).Heard();
        SetPlate(button, DressingRoomWoodwork.Drawer, DressingRoomWoodwork.Drawer);
        unread = dot.Object;
        name.Place = TextPlace.Midline;
        return button.Object.Add(
            new EquipmentButton { Icon = icon, NameText = name, SlotButton = button, FallbackIcon = IconBook.Get(fallback) });
    }
}
