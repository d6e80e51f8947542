using MorvaneWorld.Content.Items;
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Encounter;

/// <summary>
/// The lists for selecting a sword, bombs or a lure. They slide up from the bottom. In a wide window they appear beside their panel, or above
/// it if it is a bar.
/// </summary>
internal static class Drawers
{
    public const float TopOffset = 520;

    /// <param name="panel">Contains the slots.</param>
    public static CombatPrepItemsList Equipment(Column panel, IReadOnlyList<CombatSlot> slots)
    {
        var sword = PreparationSlots.Equipment(CombatSlotType.Sword, takesFocus: false);
        CombatSlot[] bombs = [.. slots.Where(slot => slot.SlotType == CombatSlotType.Bomb)
            .Select(slot => PreparationSlots.Equipment(slot.SlotType))];
        var done = PrimaryButton(PreparationTemplates.Term("DONE"));
        var header = Row(16, Name("").ShrinkTo(28).Out(out var title).Grow(), sword).Holds(bombs);
        title.Align = TextAlign.Left;
        var drawer = Sheet(panel, header, done, [done], out var group, out var entries, out var above);
        drawer.Close.With(new PressedByMainKey());
        drawer.Slot = slots[0].Rect;
        var equipment = drawer.Object.Add(new CombatPrepItemsList
        {
            Group = group,
            Panel = group.Rect,
            Covered = panel.Object.Add<CanvasGroup>(),
            TopListOffset = TopOffset,
            Card = drawer,
            Entries = entries,
            SwordSlot = sword,
            BombSlots = bombs,
            Title = title,
            CloseButtons = [done, above],
        });
        drawer.Outside.With(new SlotSwitch(equipment, slots));
        return equipment;
    }

    /// <param name="panel">The drawer opens beside or above it in a wide window.</param>
    /// <param name="narrowParts">
    /// What a wide window does not need because of the close button in the corner: a button that only leads back.
    /// </param>
    /// <param name="group">What moves and fades.</param>
    /// <param name="above">Covers the area above the open list. The close button and a click beside the list do the same as a click on it.</param>
    public static DrawerCard Sheet(
        Column panel,
        Row header,
        Part footer,
        IReadOnlyList<Component> narrowParts,
        out CanvasGroup group,
        out PreparationEntries entries,
        out Button above)
    {
        var items = Grid(1, 18).Named("Items");
        items.HasOwnHeights = true;
        var list = Scroll(0, items).Grow().FadesBelowWhenWide();
        var empty = Note(PreparationTemplates.Term("EMPTY_INFO")).Centered().Stretch(new Edges(0, 120, 0, 0));
        entries = list.Holds(empty).Object.Add(new PreparationEntries
        {
            PreparationItemSlotPrefab = SlotTemplates.Preparation,
            Scroll = list,
            Items = items,
            EmptyInfo = empty.Object,
        });
        above = InvisibleButton("Above").Size(Screen.DefaultWidth, TopOffset).Pin(Anchor.Top, 0, TopOffset).Heard();

        var close = IconButton(IconBook.Get("close"), 80).Explained(CloseTerm).OnClick(above.Clicked.Invoke);
        var outside = Element<Image>("Outside").With(new OutsideClick(close)).Stretch(new Edges(0, -Screen.DefaultHeight));
        var besideScreen = new OutsideClick(above, onlyBesideScreen: true);
        var sheet = DrawerSheet(Row(Gap, header.Grow(), close).Place(Align.Start, Align.Start), Divider(), list, footer).With(besideScreen);
        group = Element<CanvasGroup>("Drawer", outside, above, sheet).Stretch();
        var canvas = Canvas("Drawer", order: null, group).Stretch();
        return canvas.Object.Add(new DrawerCard
        {
            Canvas = canvas,
            Neighbour = panel.Rect,
            Sheet = sheet,
            Style = Plates.Panel,
            List = list,
            Items = items,
            BesideScreen = besideScreen,
            Close = close,
            Outside = outside,
            NarrowParts = [above, .. narrowParts],
        });
    }
}
