/*
 * Shows the item slots in a gallery, filled with sample items that cover their different states.
 * Build lays out the empty rows and keeps them in fields, and Fill copies slot templates into
 * them, so Build has to run first. Put creates a slot below a row, and Hold gives it an item and a
 * count.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Items;

public sealed class SlotsPage : ItemsPage
{
    private Row counts = null!;
    private Row choices = null!;
    private Row ingredients = null!;
    private Row equipment = null!;
    private Column owned = null!;

    public override string Name => "slots";

    public override string About => "Items in their places: counted, chosen, missing, locked";

    protected override Part Build() => Panel(
        Name("The satchel"),
        Divider(),
        Scroll(
            Gap,
            Section("Counted"),
            SlotRow(out counts),
            Section("To choose from"),
            SlotRow(out choices),
            Section("For a brew"),
            SlotRow(out ingredients),
            Section("For the next fight"),
            SlotRow(out equipment),
            Elements.Column(18).Out(out owned)).Grow()).Stretch(new Edges(30));

    protected override void Fill(Catalogues all)
    {
        var potions = all.Potions.Records.ToArray();
        var bombs = all.Bombs.Records.ToArray();
        // Counts of one, two and four digits show how the badge copes with longer numbers.
        foreach (var (item, count) in (ReadOnlySpan<(Item, int)>)[(potions[0], 3), (potions[1], 1), (bombs[0], 42),
            (all.Oils.Records.First(), 1500)])
            Put<ItemSlot>(SlotTemplates.Item, counts).Hold(item, count);

        var chosen = new List<SelectableSlot>();
        foreach (var item in potions.Skip(2).Take(4))
        {
            var slot = Put<SelectableSlot>(SlotTemplates.Selectable, choices).Hold(item, 2);
            chosen.Add(slot);
            // The handler reads the list when clicked, so it also reaches slots that were added
            // later. It selects the clicked slot and deselects the others.
            slot.SlotButton!.OnClick(() => chosen.ForEach(other => other.ToggleSelection(other == slot)));
        }

        // Needs at least four potions, since the first two were skipped.
        chosen[1].ToggleSelection(true);

        var pool = new ObjectPool<SmallItemSlot, SmallItemSlotData>(Services, new PoolPlan(SlotTemplates.Ingredient));
        // Zip pairs by position: 5 of 2 and 1200 of 10 are enough, 3 of 5 and 0 of 1 are not.
        foreach (var (item, has, needs) in all.Ingredients.Records.Take(4).Zip([5, 3, 0, 1200], [2, 5, 1, 10]))
            pool.Spawn(new SmallItemSlotData(item, needs, RecipeView: true), ingredients.Transform).Assign(new Countable(has), null, null);

        // Four states: a sword, a bomb, an empty slot and a locked one.
        foreach (var (type, picture, isLocked, item) in ((CombatSlotType, string, bool, Item?)[])[
            (CombatSlotType.Sword, "sword_widows_thread", false, all.Swords.Records.First()),
            (CombatSlotType.Bomb, "bomb_tar_pot", false, bombs[1]),
            (CombatSlotType.Bomb, "bomb_tar_pot", false, null), (CombatSlotType.Bomb, "bomb_tar_pot", true, null)])
        {
            var slot = Put<CombatSlot>(() => SlotTemplates.Combat(type), equipment);
            slot.AssignType(IconBook.Get(picture), IconBook.Get("lock"), isLocked);
            slot.AssignItem(item, force: false);
            // A null item is not a Bomb, so only the filled bomb slot gets the outline and the
            // fire icon.
            slot.ToggleOutline(item is Bomb, vulnerable: true, item is Bomb ? IconBook.Get("damage_fire") : null);
        }

        // The counts are i * 4 + 1, so 1, 5 and 9. The lines below need all three slots.
        PreparationSlot[] list =
            [.. bombs.Take(3).Select((bomb, i) => Put<PreparationSlot>(SlotTemplates.Preparation, owned).Hold(bomb, i * 4 + 1))];
        list[0].ToggleTip(true);
        list[0].ToggleSelection(true);
        list[1].ToggleTip(false);
        list[2].ToggleTip(true);
        list[2].Fade(interactable: false);
    }

    private T Put<T>(Template template, Component parent)
        where T : BaseSlot => template.Copy(parent.Transform, Services).Require<T>();

    private static Row SlotRow(out Row row) => Elements.Row(20).Place(Align.Center).Out(out row);
}

internal static class SlotPageExtensions
{
    /// <summary>
    /// Returns the slot with its own type, so that a caller can go on with a SelectableSlot or
    /// PreparationSlot without a cast.
    /// </summary>
    public static T Hold<T>(this T slot, Item item, int count)
        where T : ItemSlot
    {
        slot.AssignItem(item);
        slot.Assign(new Countable(count), null, null);
        return slot;
    }
}
