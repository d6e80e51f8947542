using MorvaneWorld.Content.Items;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The lists for selecting a sword, bombs or a lure, which slide up from the bottom.</summary>
internal static class Drawers
{
    public const float TopOffset = 520;

    /// <summary>Shows the lower border of the sheet, and covers that of the panel behind it.</summary>
    public const float WideBottomOffset = 130;

    public static CombatPrepItemsList Equipment(int bombSlots, CanvasGroup covered)
    {
        var sword = PreparationSlots.Equipment(CombatSlotType.Sword);
        CombatSlot[] bombs = [.. Enumerable.Range(0, bombSlots).Select(_ => PreparationSlots.Equipment(CombatSlotType.Bomb))];
        var done = PrimaryButton(PreparationTemplates.Term("DONE"));
        var sheet = Sheet(Row(16, Name("").Out(out var title).Grow(), sword).Holds(bombs), done, out var entries, out var above);
        title.Align = TextAlign.Left;
        return sheet.Object.Add(new CombatPrepItemsList
        {
            Group = sheet,
            Panel = sheet.Rect,
            Covered = covered,
            TopListOffset = TopOffset,
            WideBottomOffset = WideBottomOffset,
            Entries = entries,
            SwordSlot = sword,
            BombSlots = bombs,
            Title = title,
            CloseButtons = [done, above],
        });
    }

    /// <param name="above">Covers the area above the open list.</param>
    public static CanvasGroup Sheet(Part header, Part footer, out PreparationEntries entries, out Button above)
    {
        var list = Scroll(18).Grow();
        var empty = Note(PreparationTemplates.Term("EMPTY_INFO")).Centered().Stretch(new Edges(0, 120, 0, 0));
        entries = list.Holds(empty).Object.Add(new PreparationEntries
        {
            PreparationItemSlotPrefab = SlotTemplates.Preparation,
            Scroll = list,
            EmptyInfo = empty.Object,
        });
        above = InvisibleButton("Above").Size(Screen.DefaultWidth, TopOffset).Pin(Anchor.Top, 0, TopOffset);

        var sheet = DrawerSheet(header, Divider(), list, footer).With(new OutsideClick(above, onlyBesideScreen: true));
        return Element<CanvasGroup>("Drawer", above, sheet).Stretch();
    }
}
