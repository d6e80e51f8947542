/*
 * Builds the character panel in code: three pages in a pager, their tabs, the drawer for items,
 * and a controller that receives the parts it works with. Panel creates the equipment buttons
 * first, because Details places them in its chest. Each page returns an arrange callback, and the
 * pager runs them when it has laid itself out, to switch between one page at a time and all pages
 * side by side. The stat bars exist twice, once for either layout, while the equipment buttons are
 * moved between the two.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Hud;

namespace MorvaneWorld.Content.Character;

/// <summary>The character panel with its first tab, the dressing room.</summary>
internal static class CharacterPanelTemplate
{
    private const float ChestHeight = 370, NavigationWidth = 336;

    public static SceneObject Panel()
    {
        var swords = Navigation("SWORDS", "sword_plain", out var newSwords);
        var armors = Navigation("ARMORS", "armor_plain", out var newArmors);
        var trinkets = Navigation("TRINKETS", "trophy_first_blood", out var newTrinkets);
        trinkets.NameText!.Text = Translate("TRINKETS_NOTE");
        var details = Details([swords, armors, trinkets], out var arrangeDetails);
        var skills = SkillTemplates.Tab(out var arrangeSkills);
        var path = PathTemplates.Tab(out var arrangePath);
        var tabs = Tabs(out var toggles, Translate("TAB_CHARACTER"), Translate("TAB_SKILLS"), Translate("TAB_PATH"));
        // The enum's number is used as the index, so the labels passed to Tabs have to be in the
        // order of CharacterTab.
        toggles[(int)CharacterTab.MorvanePath].Holds(
            Marks(Keys.Preset.MorvanePathNotifiContainerIds).Free().Pin(Anchor.TopRight, 0, 10));
        var pager = Pager(details, skills, path).Follows(tabs);
        CharacterSpread.Arrange(pager, details, skills, path);
        // Can run repeatedly and switch in either direction, so an arrange callback has to set
        // everything that differs between the layouts, as the one of Details does.
        pager.OnArranged += () =>
        {
            tabs.Object.ActiveSelf = !pager.ShowsAll;
            arrangeDetails(pager.ShowsAll);
            arrangeSkills(pager.ShowsAll);
            arrangePath(pager.ShowsAll);
        };
        var canvas = PanelFrames.Room(
            Texts.Translate(MenuTexts.Of(GUIPanelIdentifier.Character)), "character", out var back, tabs,
            PanelFrames.FullWidth(CharacterSpread.Timber(pager), pager, CharacterSpread.Beams(pager, path)));
        canvas.ExtraWidth = 0.75f;
        // Comes after PanelFrames.Room, which takes in the tabs, because the drawer is built under
        // their parent.
        var drawer = WardrobeTemplates.Drawer(
            tabs.Object.Parent!.Add<CanvasGroup>(), skills.Object.Require<CanvasGroup>(), newSwords, newArmors, newTrinkets);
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

    /// <param name="arrange">Called with whether the page is the left part of a wide window.</param>
    private static CharacterDetailsPanel Details(EquipmentButton[] equipment, out Action<bool> arrange)
    {
        var types = Enum.GetValues<PlayerStatType>().Where(type => type != PlayerStatType.None).ToList();
        // The first three badges go to the left of the avatar and the others to the right; with
        // fewer than three, the ranges below would throw.
        StatBar[] badges = [.. types.Select(Statistic)];
        // The same stats again, for the card of the wide layout. StatBars gets both sets, so the
        // code that uses it need not know which one is visible.
        StatBar[] lines = [.. types.Select(StatisticLine)];
        var header = Row(
            Gap,
            RankArt.Emblem(190).Out(out var emblem),
            Column(
                6,
                Label("", Lettering.Name with { Size = 68, Capitals = false, LetterSpacing = 2 }).OneLine().ShrinkTo(46).Out(out var name),
                Row(Gap, Text("").In(Palette.EmberLit).OneLine().Grow().Out(out var level), Small("").OneLine().Out(out var experience)),
                Bar(Palette.Ember, height: 26).Out(out var fill)).Grow());
        // The player chooses the name, so a character such as < has to appear as it is.
        name.HasMarkup = false;
        var table = Grid(2, 14).Holds(lines).Stretch(new Edges(26, 244, 26, 26));
        // Two cells and the gap fill the card's width exactly: 2 * 292 + 14 = 598, which is 650
        // less 26 on either side.
        table.CellSize = new Vector2(292, 118);
        var chest = Box(DressingRoomWoodwork.Cabinet).Named("Chest");
        var row = Row(18).Place(Align.Start, Align.Stretch).Stretch(new Edges(50, 36, 50, 96));
        var column = Column(18).Stretch(new Edges(32, 32, 32, 32));
        var page = Element<CanvasGroup>(
            "Details",
            DressingRoom.Stage(out var player, out var walls).Out(out var stage),
            TopScrim(380, 0.95f).Out(out var scrim),
            Box(Plates.Panel).Size(650, 650).Pin(Anchor.TopLeft, 24, -24).Holds(table).Out(out var card),
            header,
            Column(18).Holds(badges[..3]).Fit().Pin(Anchor.Left, 30, 250).Out(out var left),
            Column(18).Holds(badges[3..]).Fit().Pin(Anchor.Right, -30, 250).Out(out var right),
            chest.Holds(row, column));
        arrange = isWide =>
        {
            walls.ShowHall(isWide);
            // Wide: the stage begins where the card ends, at 24 + 650 = 674. Narrow: it ends 10
            // units below the chest's upper edge, so no gap shows between them.
            stage.Stretch(isWide ? new Edges(674, 0, 414, 0) : new Edges(0, 150, 0, ChestHeight - 10));
            scrim.Object.ActiveSelf = left.Object.ActiveSelf = right.Object.ActiveSelf = row.Object.ActiveSelf = !isWide;
            card.Object.ActiveSelf = column.Object.ActiveSelf = isWide;
            foreach (var button in equipment)
            {
                // The same three buttons move between row and column, so the references in the
                // controller stay valid. Without the world pose, they take their place from the
                // new parent's layout.
                button.SlotButton!.Transform.SetParent(isWide ? column.Transform : row.Transform, keepWorldPose: false);
                // 366 is the chest's 430 less the column's padding of 32 on either side.
                button.SlotButton.Width(isWide ? 366 : NavigationWidth).Grow(isWide ? 1 : 0);
            }

            if (isWide)
            {
                // Lies over the top of the card: 50 = 24 + 26, and 598 is the width of the table,
                // which starts below the header at 24 + 244 = 268.
                header.Size(598, 200).Pin(Anchor.TopLeft, 50, -44);
                chest.Dock(Anchor.Right, 430, 16);
            }
            else
            {
                header.Size(Screen.DefaultWidth - 2 * ScreenSide, 200).Pin(Anchor.Top, 0, -14);
                // 60 units hang below the screen, which is why the row's lower edge is 96 instead
                // of 36.
                chest.Size(Screen.DefaultWidth + 20, ChestHeight + 60).Pin(Anchor.Bottom, 0, -60);
            }
        };
        // Gives header and chest their first size and place, before the pager has arranged
        // anything.
        arrange(false);
        page.With(new PageRoomListener(room =>
        {
            foreach (var button in equipment)
                button.Icon.Size(room == PageRoom.WideAndHigh ? 250 : 150, room == PageRoom.WideAndHigh ? 250 : 150);
        }));
        return page.Cut().Object.Add(new CharacterDetailsPanel
        {
            SpinnablePlayer = player,
            MorvanePathUISettings = RankArt.Settings,
            Emblem = emblem,
            NameText = name,
            LevelText = level,
            ExperienceText = experience,
            LevelFill = fill,
            StatBars = [.. badges, .. lines],
        });
    }

    private static StatBar Statistic(PlayerStatType type)
    {
        var plate = Plates.Pill with { Corner = 30, ShadowBlur = 16 };
        var button = Element<Button>(
            type.ToString(),
            Image(null, 84).Across(Align.Center).Out(out var icon),
            Label("", Lettering.Count with { Size = 42 }).Centered().OneLine().ShrinkTo(34).Out(out var value),
            Small(NameOf(type)).Centered().OneLine().ShrinkTo(24));
        // Kept in a variable because the listener below changes its padding along with the
        // button's size.
        var column = new Column();
        button.With(column).With(new Box { Style = plate }).Heard();
        button.With(new WidthListener(isWide =>
        {
            column.Padding = new Edges(10, isWide ? 14 : 12);
            button.Size(isWide ? 198 : 178, isWide ? 216 : 204);
        }));
        return Statistic(type, button, plate, icon, value);
    }

    /// <summary>In a wide window.</summary>
    private static StatBar StatisticLine(PlayerStatType type)
    {
        var plate = Plates.Slot with { Corner = 20 };
        var button = Element<Button>(
            type.ToString(),
            Image(null, 84).Out(out var icon),
            Column(
                -4,
                Label("", Lettering.Count with { Size = 46 }).OneLine().ShrinkTo(34).Out(out var value),
                Small(NameOf(type)).OneLine().ShrinkTo(24)).Grow())
            .With(new Row { Spacing = 16, Padding = new Edges(18, 8) }).With(new Box { Style = plate }).Heard();
        return Statistic(type, button, plate, icon, value);
    }

    private static StatBar Statistic(PlayerStatType type, Button button, BoxStyle plate, Image icon, Label value)
    {
        SetPlate(button, plate, plate);
        // The description of adrenaline does not say what it is for.
        button.Explained(type == PlayerStatType.Adrenaline ? "HINTS/FINISHER" : $"ITEMS/DESCRIPTIONS/BASIC_STATS/STAT_{KeyOf(type)}");
        return button.Object.Add(new StatBar { StatType = type, Icon = icon, Value = value, SlotButton = button });
    }

    private static string NameOf(PlayerStatType type) => Texts.Translate($"ITEMS/NAMES/BASIC_STATS/STAT_{KeyOf(type)}");

    /// <summary>
    /// The names of the enum members are part of the translation keys: Adrenaline becomes
    /// STAT_ADRENALINE, so renaming a member breaks its texts. The invariant culture keeps i from
    /// becoming a dotted capital in Turkish.
    /// </summary>
    private static string KeyOf(PlayerStatType type) => type.ToString().ToUpperInvariant();

    private static EquipmentButton Navigation(string term, string fallback, out SceneObject unread)
    {
        var button = Element<Button>(
            term,
            Heading(Translate(term)).Centered().OneLine().ShrinkTo(30),
            Image(IconBook.Get(fallback), 150).Across(Align.Center).Out(out var icon),
            Label("", Lettering.Small with { Color = Palette.Bone, LineHeight = 0.85f }).Centered().ShrinkTo(28).Grow().Out(out var name),
            UnreadMark().Width(52).Free().Off().Pin(Anchor.TopRight, 8, 8).Out(out var dot));
        button.With(new Column { Padding = new Edges(12, 14, 12, 8) }).With(new Box { Style = DressingRoomWoodwork.Drawer })
            .Width(NavigationWidth).Heard();
        SetPlate(button, DressingRoomWoodwork.Drawer, DressingRoomWoodwork.Drawer);
        // The mark starts switched off. Panel hands the three marks to the drawer's template.
        unread = dot.Object;
        name.Place = TextPlace.Midline;
        return button.Object.Add(
            new EquipmentButton { Icon = icon, NameText = name, SlotButton = button, FallbackIcon = IconBook.Get(fallback) });
    }
}
