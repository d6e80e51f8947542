/*
 * Shows the common interface elements on sample screens in the gallery, with fixed texts and
 * numbers and no game state. Each page builds its whole screen in Build and returns the outermost
 * part, which InterfacePage displays. The first page collects the single elements, the second
 * combines them into a realistic screen, the third lays a dialog over a list and the last tries
 * out text markup and scripts. A change to a shared element can be checked here in many states at
 * once.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Look;

public sealed class WidgetPage : InterfacePage
{
    public override string Name => "widgets";

    public override string About => "Buttons, switches, sliders, fields and bars in their states";

    /// <summary>
    /// The values are picked to show states next to each other: bars from 0.04 to 0.9, switches on
    /// and off, slots with a count, without one and with no item at all. When an element gains a
    /// new state, add it here.
    /// </summary>
    protected override Part Build() => Panel(
        Name("Fittings"),
        Divider(),
        Scroll(22,
            Elements.Row(24, Button("Leave").Grow(), ClaimButton("Claim", IconBook.Get("coins")).Grow(1.2f)),
            Elements.Row(24, DangerButton("Delete").Grow(), Disabled(Button("Sold out")).Grow(),
                Disabled(PrimaryButton("Locked", IconBook.Get("lock"))).Grow()),
            Elements.Row(20, IconButton(IconBook.Get("back")), IconButton(IconBook.Get("settings")), IconButton(IconBook.Get("close")),
                QuietButton("Restore"), Elements.Spring(), Badge("7"), Badge("new", Palette.Ember)),
            Section("Choices"),
            Tabs("Potions", "Oils", "Bombs"),
            Elements.Row(24, Text("Sound of the town").Grow(), Switch(true)),
            Elements.Row(24, Text("Vibration").Grow(), Switch()),
            Elements.Row(24, Checkbox("I have read it", true).Grow(), Checkbox("All of it").Grow()),
            Slider(value: 0.62f),
            Field("Name of your traveller"),
            Section("Amounts"),
            Bar(Palette.Blood.Lighter(0.08f), 0.64f, 34),
            Elements.Row(24, Bar(Palette.Frost, 0.3f).Grow(), Bar(Palette.Moss, 0.9f).Grow(), Bar(Palette.Gold, 0.04f).Grow()),
            Elements.Row(20,
                Slot(IconBook.Get("potion_owl_tea"), "3").In(Palette.Moss), Slot(IconBook.Get("bomb_tar_pot"), "12").In(Palette.Frost),
                Slot(IconBook.Get("sword_widows_thread")).In(Palette.Gold), Slot(null)).Place(Align.Center),
            Section("Lists"),
            ListRow(IconBook.Get("gravegnaw"), "Gravegnaw", "Ghastril · hunts at dusk", Elements.Image(IconBook.Get("forward"), 44)),
            ListRow(IconBook.Get("potion_second_wind"), "Second wind", "Brewing, 4 minutes left",
                Small("2 / 5"))).Grow()).Stretch(new Edges(30));

    /// <summary>
    /// Changes the control it is given and returns it in its own type, so the call can wrap a
    /// button in the middle of a layout and still be followed by Grow.
    /// </summary>
    private static T Disabled<T>(T control)
        where T : Control
    {
        control.Interactable = false;
        return control;
    }
}

public sealed class EncounterPage : InterfacePage
{
    public override string Name => "look";

    public override string About => "The look on one screen: a hunter before a fight";

    /// <summary>
    /// The two pills are pinned to the upper corners, with offsets that point inwards: -60 is
    /// downwards, and the right one also has a negative x. The panel has a fixed width of 997, and
    /// only its height follows the content, so longer texts make it taller and not wider.
    /// </summary>
    protected override Part Build() => Elements.Element<CanvasGroup>("Page",
        Pill(
            Elements.Stack(Elements.Image(IconBook.Get("character"), 84)),
            Elements.Column(6, Title("Aldra"), Bar(Palette.Blood.Lighter(0.08f), 0.64f, 26).Width(300))).Fit().Pin(Anchor.TopLeft, 44, -60),
        Pill(Elements.Image(IconBook.Get("currency_soft"), 72), Title("1 240").In(Palette.Gold)).Fit().Pin(Anchor.TopRight, -44, -60),
        Panel(
            Name("Ditch hound"),
            Note("Beast · level 7 · hunts at dusk").Centered(),
            Divider(),
            Well(Portrait.OfCreature("ditch_hound", 820, 470, 215)).Cut(20),
            Elements.Row(36, Heading("Weak to"), Tag(IconBook.Get("damage_fire"), "Fire"), Tag(IconBook.Get("damage_silver"), "Silver")),
            Heading("Your blade"),
            Card(Elements.Row(28,
                Slot(IconBook.Get("sword_widows_thread")).In(Palette.Gold),
                Elements.Column(8, Title("Widow's Answer"), Note("Silver · 48 damage · +10% against beasts").In(Palette.Moss),
                    Bar(Palette.Frost, 0.72f)).Grow())),
            Heading("Recommended"),
            Elements.Row(20,
                Slot(IconBook.Get("potion_second_wind"), "3").In(Palette.Moss), Slot(IconBook.Get("potion_owl_tea"), "1").In(Palette.Frost),
                Slot(IconBook.Get("potion_short_temper"), "0"), Slot(IconBook.Get("bomb_saints_sneeze"), "5").In(Palette.Ember)),
            Elements.Space(4),
            Elements.Row(24, Button("Leave").Grow(), PrimaryButton("Fight").Grow(1.15f)))
            .Fit(width: false).Width(997).Pin(Anchor.Center, 0, -40).Appears()).Stretch();
}

public sealed class DialogPage : InterfacePage
{
    public override string Name => "dialog";

    public override string About => "A question over a dimmed screen, with a list behind it";

    protected override Part Build()
    {
        // The list lies behind the dialog and needs more rows than the screen's middle covers, so
        // that the dimming can be judged above and below the dialog.
        var list = Scroll(20).Stretch(new Edges(70, 140));
        // The cast gives the collection expression its type, which a foreach cannot infer. Each
        // name serves twice: as the icon's key and, reworked, as the title. For thornback_sow, the
        // first letter is raised and the underscore becomes a space, which gives Thornback sow. A
        // name must not be empty, as its first character is read.
        foreach (var (name, note) in ((string, string)[])[
            ("gravegnaw", "Graveyards, after rain"), ("bellwretch", "Near churches"), ("sexton_maw", "Old cellars"),
            ("ditch_hound", "Everywhere at dusk"),
            ("thornback_sow", "Parks"), ("cellar_clicker", "Damp walls"), ("loomspinner", "Mills"), ("pale_tenant", "Empty houses"),
            ("rain_widow", "Bridges"), ("toll_keeper", "Gates"),
            ("gutterdrake", "Sewers"), ("kilnback", "Brickworks"), ("bridge_lout", "Under bridges"), ("mossjaw", "Woods"),
            ("grandfather_hill", "Far out")])
            list.Content!.Object.Require<Column>().Holds(
                ListRow(IconBook.Get(name), char.ToUpperInvariant(name[0]) + name[1..].Replace('_', ' '), note,
                    Elements.Image(IconBook.Get("forward"), 40)));
        // The list comes before the dialog among the children, so the dialog covers it. The
        // message also tests markup inside a text that wraps: a colour in its short form around
        // bold words.
        return Elements.Element<CanvasGroup>("Page", list, Dialog(
            "Leave the workshop?",
            "The kettle is still warm. What is brewing will be ready in <#EE9350><b>4 minutes</b></color>; you can come back for it at any time.",
            Button("Stay"), PrimaryButton("Leave"))).Stretch();
    }
}

public sealed class RichTextPage : InterfacePage
{
    public override string Name => "rich-text";

    public override string About => "Weights, colours, sizes, icons, links and scripts in one text";

    /// <summary>
    /// Each text tries one group of features. The first has weights, colours, sizes and a raised
    /// figure, the second icons within a line, one of them tinted. The third holds a link and two
    /// things that must not be taken for markup: an unknown mark and a lone less-than sign. The
    /// scripts need glyphs beyond basic Latin, so missing ones show up here. Under Room, the first
    /// line is too long and gets cut, while the second may shrink, but not below 24.
    /// </summary>
    protected override Part Build() => Panel(
        Name("The written word"),
        Divider(),
        Text("Plain, <b>bold</b>, <s>struck</s>, <u>underlined</u>, <color=#EE9350>ember</color>, <#7FB2C8>frost</color>, <size=60>large</size> and <size=34>small</size>; m<voffset=0.4em><size=60%>2</size></voffset> raised."),
        Text("Reward: <sprite name=\"tmp_coin\"> 240, <sprite name=\"tmp_hard_currency\"> 3 and a <sprite name=\"tmp_legendary\"> <#D9B15F>legendary blade</color>. <sprite name=\"tmp_timer\"> 4 h left <sprite name=\"tmp_checked\" tint=1>"),
        Text("More in the <link=\"almanac\"><u><#EE9350>almanac</color></u></link>, if you dare. An <unknown> mark stays as typed, and 3 < 4."),
        Section("Scripts"),
        Text("Latin: Größe, façade, żółć, Ørsted, Đặng"),
        Text("Ελληνικά: Καλημέρα, κόσμε"),
        Text("Кириллица: Съешь ещё этих мягких булок"),
        Text("日本語：灰の丘で狼が吠える。夜明けまで待とう、と彼女は言った。"),
        Section("Room"),
        Well(Text("This sentence is far too long for the one line that it was given here").OneLine().Named("Cut"),
            Text("This one gets smaller until it fits into its line").OneLine().ShrinkTo(24)),
        Elements.Row(24, Well(Note("Left")).Grow(), Well(Note("Centre").Centered()).Grow(), Well(Note("Right").RightAligned()).Grow()),
        Name("Names shrink before they break"),
        Number("1 240")).Stretch(new Edges(30));
}
