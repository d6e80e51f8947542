/*
 * Builds the skills page of the character panel and the window for one skill. Tab lays the list on
 * a paper book and returns a callback that turns the same elements from a single column into an
 * open book with two columns, and back. Entry makes a slot for that list. Texts and pictures start
 * out empty, and the panel and window components receive references to them.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Items;

namespace MorvaneWorld.Content.Character;

/// <summary>The tab with the player's skills, and the window that describes one.</summary>
internal static class SkillTemplates
{
    private const float EntryHeight = 240, EntrySpacing = 16;

    /// <param name="arrange">Called with whether the page stands beside the dressing room. The notebook then lies open on wood.</param>
    public static SkillsSubPanel Tab(out Action<bool> arrange)
    {
        var list = LongList<Skill>(new Vector2(0, EntryHeight), EntrySpacing);
        var wood = Box(DressingRoomWoodwork.Cabinet with { Corner = 0, RimWidth = 0, Shadow = Color.Clear }).Stretch().Off();
        var left = Paper.LeftHalf().Off();
        var book = Paper.Page(out var sheet, list.Grow()).Holds(left);
        left.Transform.SetAsFirst();
        var page = Element<CanvasGroup>("Skills", wood, Selector().Out(out var selector), book);
        // Kept before arrange changes it, so that the narrow layout gets back the padding the
        // paper came with.
        var padding = book.Padding;
        arrange = isWide =>
        {
            wood.Object.ActiveSelf = left.Object.ActiveSelf = isWide;
            sheet.Rect.AnchorMin = new Vector2(isWide ? 0.5f : 0, 0);
            selector.Pin(Anchor.Top, 0, isWide ? -20 : -4);
            book.Stretch(isWide ? new Edges(30, 156, 30, 24) : new Edges(0, 140, 8, 24));
            book.Padding = isWide ? padding with { Left = 70, Right = 70 } : padding;
            // Two columns with 70 at the outer edges and 140 between them leave 70 on either side
            // of the fold, so no entry crosses it.
            list.Spacing = new Vector2(isWide ? 140 : EntrySpacing, EntrySpacing);
            list.IsGrid = isWide;
            list.GridFixedSize = isWide ? 2 : 0;
        };
        // Fits the rows only while arrange has made the list a grid. A view 1000 high gives
        // floor(1016 / 4) = 254 for a row with its gap, so entries become 238 high, and four of
        // them with three gaps fill the view.
        list.With(new WholeRows
        {
            View = list,
            MinHeight = 232,
            UsualHeight = EntryHeight,
            Spacing = EntrySpacing,
            IsFitted = () => list.IsGrid,
            SetHeight = height =>
            {
                // Each layout pass calls this again, so an unchanged height is not applied a
                // second time.
                if (list.ItemSize.Y != height)
                    list.ChangeItemSize(height);
            },
        });
        // Gives the elements their narrow state before the caller has used arrange.
        arrange(false);
        return page.Object.Add(new SkillsSubPanel { Selector = selector, SkillsScroll = list, SlotTemplate = Entry });
    }

    public static SceneObject Details()
    {
        var canvas = WindowFrames.Sheet(
            "Skill",
            out var scaler,
            out var back,
            LitPicture(null, Palette.EdgeLit, out var icon).Out(out var picture),
            Name("").Out(out var name),
            Divider(),
            Text("").Centered().Out(out var description),
            SlotTemplates.Hints(CharacterPanelTemplate.Translate("HINTS")).Out(out var hints));
        scaler.ContentLayout.FirstHalf = picture.Rect;
        return canvas.With(new SkillDetailsWindow
        {
            Canvas = canvas,
            ScrollableWindowScaler = scaler,
            BackButton = back,
            Icon = icon,
            NameText = name,
            DescriptionText = description,
            Hints = hints,
            // A darker tint would hide the colours of the icons.
            DefaultIconColor = Color.FromHex("F4E4CE"),
        }).Object;
    }

    private static SceneObject Entry()
    {
        var words = Column(
            0,
            Label("", Lettering.Title with { Size = 46, Color = Paper.RedInk, LineHeight = 0.84f }).OneLine().ShrinkTo(36).Out(out var name),
            Label("", Lettering.Note with { Color = Paper.Ink, LineHeight = 0.92f }).Out(out var description)).Grow();
        var button = Element<Button>("Skill", Image(null, 170).Out(out var icon), words)
            .With(new Row { Spacing = Gap, Padding = new Edges(24, 10) }).With(new Box { Style = Paper.Frame }).Heard();
        SetPlate(button, Paper.Frame, Paper.Frame);
        return button.With(new SkillLongSlot { Icon = icon, SlotButton = button, NameLabel = name, DescriptionText = description }).Object;
    }
}
