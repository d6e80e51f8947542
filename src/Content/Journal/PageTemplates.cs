/*
 * Builds the windows of a quest and of a person, and the entries on their paper. Quest and Person
 * each put their parts into a sheet from WindowFrames and pass them to the window component that
 * fills them. Both hold a PageEntries, which gets Paragraph and Comic as templates and makes texts
 * and cutscenes from them. The quest window also splits its notes into two halves when it is wide.
 * Notepaper and Handwriting serve the quest item window as well.
 */
using MorvaneWorld.Journal;

namespace MorvaneWorld.Content.Journal;

/// <summary>The pages of quests and people: sheets with the player's notes on paper.</summary>
internal static class PageTemplates
{
    private const float PaperMargin = 56;

    /// <summary>Two of these stand side by side on a wide card.</summary>
    private const float MinRow = 800;

    /// <summary>
    /// Makes a new, empty label at each call; the caller keeps it to set the text later.
    /// </summary>
    public static Label Handwriting() => Label("", Lettering.Text with { Color = Paper.Ink, Size = 42, LineHeight = 1.08f });

    public static Column Notepaper(params ReadOnlySpan<Part> parts) =>
        Column(36, parts).Named("Paper").Pad(new Edges(PaperMargin)).With(new Box { Style = Plates.Paper() });

    public static SceneObject Quest()
    {
        var tracking = Row(Gap, Image(IconBook.Get("flag"), 64), Text(JournalTemplate.Term("TRACK")).Grow(), Switch().Out(out var toggle));
        var relocate = Button("", IconBook.Get("location"));
        // Each half of the open page is as wide as the page in a narrow window.
        var notes = new SplitColumn { Spacing = 36, Gutter = 2 * PaperMargin + 80, Padding = new Edges(PaperMargin) };
        // Does not use Notepaper, because the paper needs the split layout instead of a plain
        // column. The gutter is 2 * 56 + 80 = 192: the inner margins of both halves and 80 between
        // them.
        var entries = Element<CanvasGroup>("Paper").With(notes).With(new Box { Style = Plates.Paper() }).Object.Add(NewEntries());
        var journal = Column(Gap, Section(JournalTemplate.Term("NOTES")), entries);
        var items = Column(Gap, Section(JournalTemplate.Term("ITEMS")), WrappingRow(16).Out(out var itemList));
        // Both controls ask for at least 800, so they share a line only from 1600 plus the gap on.
        // In less room the button wraps below the card, and Grow lets each fill its line.
        var controls = WrappingRow(Gap, Card(tracking).AtLeast(MinRow, 0).Grow(), relocate.AtLeast(MinRow, 0).Grow());
        var canvas = WindowFrames.Sheet(
            "Quest", out var scaler, out var back, Name("").Out(out var name), Divider(), controls, items, journal);
        // The card must get the same SplitColumn that lies on the paper, as this ties the spread
        // of the window to the layout of the notes. A sheet without a card would fail here.
        scaler.Card!.Spread = notes;
        // The width at which the two controls just fit side by side. It must change together with
        // MinRow and the gap used in the controls' row.
        scaler.Card.UnsplitWidth = 2 * MinRow + Gap;
        return canvas.With(new QuestWindow
        {
            Canvas = canvas,
            BackButton = back,
            ScrollableWindowScaler = scaler,
            NameText = name,
            TrackingRoot = controls.Object,
            TrackingToggle = toggle,
            RelocationButton = relocate,
            RelocationText = relocate.TextLabel(),
            JournalRoot = journal.Object,
            Entries = entries,
            ItemsRoot = items.Object,
            ItemsContent = itemList.Transform,
            ItemTemplate = Item,
            OnOpenAudioTags = [AudioEventTag.GlobalPaperAppear],
        }).Object;
    }

    public static SceneObject Person()
    {
        // Made before the stage because it is used twice: the preview gets it as its AR button,
        // and the stage holds it in the corner.
        var ar = IconButton(IconBook.Get("camera")).Explained("UI/TOOLTIPS/AR").Pin(Anchor.BottomRight, -20, 20);
        var stage = Box(Plates.Well).Height(940).Grow()
            .Holds(Halo(Palette.Gold.WithAlpha(0.22f)).Stretch(), ModelPreview(arButton: ar).Stretch().Out(out var preview), ar);
        var canvas = WindowFrames.Sheet(
            "Person", out var scaler, out var back, Name("").Out(out var name), Divider(), stage, Entries().Grow().Out(out var entries));
        return canvas.With(new GlossaryCharacterWindow
        {
            Canvas = canvas,
            BackButton = back,
            ScrollableWindowScaler = scaler,
            NameText = name,
            PreviewArea = stage.Object,
            Preview = preview,
            Entries = entries,
            OnOpenAudioTags = [AudioEventTag.GlobalPaperAppear],
        }).Object;
    }

    private static PageEntries Entries() => Notepaper().Object.Add(NewEntries());

    /// <summary>
    /// Makes a new component each time, as each window needs its own. The templates are passed as
    /// methods and run once per entry, not here.
    /// </summary>
    private static PageEntries NewEntries() => new() { TextTemplate = Paragraph, CutsceneTemplate = Comic };

    private static SceneObject Paragraph() => Handwriting().Out(out var text).With(new TextEntry { TextField = text }).Object;

    private static SceneObject Comic()
    {
        // The picture's size without its border. The frame is 520 + 2 * 8 = 536 high, and the
        // aspect is 856 / 520, about 1.65. The constants are floats, so the division keeps its
        // fraction.
        const float width = 856, height = 520, border = 8;
        var picture = Element<RawImage>("Picture").Stretch(new Edges(border));
        picture.IsStill = true;
        picture.CornerRadius = 8;
        // Starts hidden, with the pulsing journal icon in its place. CutsceneEntry gets both, to
        // swap them once there is a picture.
        picture.Enabled = false;
        var caption = Pill(Image(IconBook.Get("forward"), 44), Small(JournalTemplate.Term("REPLAY")).In(Palette.Bone).OneLine())
            .Fit().Pin(Anchor.BottomRight, -24, 24);
        var waiting = Image(IconBook.Get("journal"), 150).Pulsing().Pin(Anchor.Center).Fade(0.5f);
        var frame = Element<Button>("Comic", waiting, picture, caption);
        frame.With(new Box { Style = BoxStyle.Empty.Filled(Paper.Ink) with { Corner = 14 } }).Height(height + 2 * border);
        ShrinkWhenPressed(frame);
        frame.Object.Require<Box>().ShowsFocus(frame);
        return frame.Heard().With(new CutsceneEntry
        {
            PlayButton = frame,
            IconImage = picture,
            Waiting = waiting.Object,
            Aspect = width / height,
        }).Object;
    }

    private static SceneObject Item()
    {
        // The question mark and the empty title are placeholders. QuestItemSlot gets the row's own
        // picture and label and replaces their content.
        var row = ListRow(IconBook.Get("question"), "", end: Row(Gap, ClaimCount().Out(out var claims), Image(IconBook.Get("forward"), 44)))
            .AtLeast(MinRow, 144).Grow();
        return row.With(new QuestItemSlot
        {
            SlotButton = row,
            IconImage = row.Picture(),
            TitleText = row.TextLabel(),
            Counter = claims,
        }).Object;
    }
}
