/*
 * Builds the journal panel: a tab bar above a pager with the quest list and the glossary. Build
 * makes both pages first, then the pager and the frame around them, and hands the finished parts
 * to JournalUI, which runs the panel. The pages carry their own panel components, which get the
 * slot templates as methods and can build a slot whenever they need one. The order quests, then
 * glossary, runs through tabs, marks, pager and sub-panels and must stay the same in all of them.
 */
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Journal;

namespace MorvaneWorld.Content.Journal;

/// <summary>The journal panel with its two tabs.</summary>
internal static class JournalTemplate
{
    private const string Terms = "UI/PANELS/JOURNAL/";

    /// <summary>
    /// Made once and shared by all quest slots. The texts are stored as full keys and not
    /// translated here, unlike those that go through Term.
    /// </summary>
    private static readonly QuestSlotSettings QuestLooks = new(
        Tracked: new(IconBook.Get("flag"), Terms + "STATUS_TRACKED", Palette.EmberLit, Color.White),
        Open: new(IconBook.Get("forward"), Terms + "STATUS_OPEN", Palette.Ash, Color.White),
        Locked: new(IconBook.Get("exclamation"), Terms + "STATUS_LOCKED", Palette.Bone, Color.FromHex("C0BAB0")),
        Completed: new(IconBook.Get("check"), Terms + "STATUS_COMPLETED", Palette.Moss, Color.FromHex("C0BAB0")));

    /// <summary>
    /// Puts the journal's prefix before the name: QUESTS is looked up as UI/PANELS/JOURNAL/QUESTS.
    /// The other journal templates use it too, so a name passed here must exist under that prefix.
    /// </summary>
    public static string Term(string name) => Texts.Translate(Terms + name);

    public static SceneObject Build()
    {
        var tabs = Tabs(out var toggles, Term("QUESTS"), Term("GLOSSARY"));
        // Zip pairs by position, so the first path marks the quest tab and the second the glossary
        // tab. It stops at the shorter list: a third tab without a path would silently get no
        // mark.
        IReadOnlyList<string>[] paths = [Keys.Preset.JournalQuestNotifiContainerIds, Keys.Preset.JournalGlossaryNotifiContainerIds];
        foreach (var (tab, path) in toggles.Zip(paths))
            tab.Holds(Marks(path).Free().Pin(Anchor.Right, -44, 4));

        var quests = Quests();
        var glossary = Glossary();
        var pager = Pager(quests, glossary).Follows(tabs);
        // The tab's number serves as a page index here, so the values of JournalTab must match the
        // order of the pages given to the pager.
        pager.WidePage = (int)JournalTab.Glossary;
        var canvas = PanelFrames.Room(
            Texts.Translate(MenuTexts.Of(GUIPanelIdentifier.Journal)), "journal", out var close, tabs, PanelFrames.OnBoards(pager));
        return canvas.With(new JournalUI
        {
            Canvas = canvas,
            CloseButton = close,
            Slides = pager,
            SubPanels = [quests, glossary],
            QuestsPanel = quests,
        }).Object;
    }

    private static JournalQuestsPanel Quests()
    {
        // Stands in the list between the open quests and the finished ones. The hint starts empty
        // and goes to the panel as NoQuestsHint, since its text is not fixed here.
        var none = Column(
            12,
            Image(IconBook.Get("journal"), 200).Across(Align.Center),
            Title(Term("NO_QUESTS")).Centered(),
            Note("").Centered().Out(out var hint)).Pad(new Edges(80, 120));
        var list = Scroll(
            GroupGap, Group("ACTIVE").Out(out var active), Group("OTHERS").Out(out var others), none,
            FoldableSection(Term("COMPLETED"), "journal_completed", 20).Out(out var completed))
            .FadesBelowWhenWide();
        return Page(list.Grow()).Object.Add(new JournalQuestsPanel
        {
            ScrollRect = list,
            ActiveQuestRoot = active,
            InactiveQuestsRoot = others,
            CompletedQuestsRoot = completed,
            NoQuests = none.Object,
            NoQuestsHint = hint,
            SlotTemplate = Quest,
        });

        static Column Group(string term) => StickyGroup(Section(Term(term)), 20);
    }

    private static JournalGlossaryPanel Glossary()
    {
        var search = SearchTemplates.Bar(Term("SEARCH"));
        var grid = Grid(0, Gap).Pad(new Edges(0, 16));
        // Cells are 312 by 380, or 1039 by 324 from PageRoom.Wide on. The slot picks its
        // arrangement from the width it gets, so the sizes must come from PersonSlotTemplate.
        grid.With(new PageRoomListener(room => grid.CellSize = PersonSlotTemplate.SizeIn(room)));
        var list = Scroll(Gap, grid, Note(Term("NOBODY_FOUND")).Centered().Out(out var nobody)).FadesBelowWhenWide();
        return Page(search, list.Grow()).Object.Add(new JournalGlossaryPanel
        {
            ScrollRect = list,
            ContentRoot = grid.Transform,
            SearchBar = search,
            NothingFound = nobody.Object,
            SlotTemplate = PersonSlotTemplate.Build,
        });
    }

    private static Column Page(params ReadOnlySpan<Part> parts) => Column(Gap, parts).Pad(new Edges(ScreenSide, Gap, ScreenSide, Gap));

    private static SceneObject Quest()
    {
        // The frame of a tracked quest. It takes its corner from the card so that both outlines
        // match, is left out of the row's layout, and lets the pointer through to the button
        // beneath.
        var rim = Box(BoxStyle.Empty.Rimmed(Palette.Ember, 4) with { Corner = Plates.Card.Corner }).Free().Stretch();
        rim.TakesPointer = false;
        var picture = Stack(Image(null, 140).Out(out var icon)).With(new Box { Style = Plates.Slot, TakesPointer = false }).Size(168, 168)
            .Holds(UnreadMark().Free().Size(52, 52).Pin(Anchor.TopLeft, -12, 12).Out(out var unread))
            .Holds(ClaimCount().Free().Pin(Anchor.TopRight, 12, 12).Out(out var claims));
        var words = Column(4, Title("").OneLine().ShrinkTo(36).Out(out var title), Note("").OneLine().ShrinkTo(32).Out(out var status)).Grow();
        var row = Element<Button>("Quest", rim, picture, words, Image(null, 56).Out(out var sign));
        row.With(new Row { Spacing = 28, Padding = new Edges(24, 24, 36, 24), Across = Align.Center }).With(new Box { Style = Plates.Card });
        // The plate changes with the button's state, but the title's colour does not follow by
        // itself, so the callback sets it: ash when disabled, bone otherwise.
        SetPlate(row, Plates.Card, Plates.EmptySlot, state => title.Color = state == ControlState.Disabled ? Palette.Ash : Palette.Bone);
        return row.Heard().With(new QuestSlot
        {
            SlotButton = row,
            IconImage = icon,
            TitleText = title,
            StatusText = status,
            TypeImage = sign,
            TrackingIndicator = rim.Object,
            UnreadIcon = unread.Object,
            Counter = claims,
            Settings = QuestLooks,
        }).Object;
    }
}
