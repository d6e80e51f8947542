/*
 * Lets the player change the slots of the preparation screen from a list of owned items. Both open
 * methods go through Begin, which remembers the slots and copies them to the mirrors, then fill
 * Entries and show the list. A selection in Entries reaches OnSelected, which changes slots
 * through Set so that slot and mirror stay equal, and then raises Changed. Clear ends the session
 * by resetting monster, and until then Begin refuses to open another list.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>The list from which the player selects a sword or bombs. Its own row of slots mirrors the slots of the screen.</summary>
public sealed class CombatPrepItemsList : BottomList
{
    [Inject] private AutoEquipController autoEquip = null!;
    private IReadOnlyList<CombatSlot> editedSlots = [];
    private IReadOnlyList<CombatSlot> mirrors = [];
    private Monster? monster;
    private Item? swordAtOpening;
    /// <summary>
    /// Counts replacements since the list was opened, so that Place can go round the full slots.
    /// </summary>
    private int replacementIndex;
    /// <summary>
    /// One of the screen's slots, not its mirror. Null unless the player has pressed a bomb slot
    /// that may be changed.
    /// </summary>
    private CombatSlot? chosenSlot;

    /// <summary>Raised when the content of the screen's slots has changed.</summary>
    public event Action? Changed;

    public required PreparationEntries Entries { get; init; }
    public required CombatSlot SwordSlot { get; init; }
    public required IReadOnlyList<CombatSlot> BombSlots { get; init; }
    public required Label Title { get; init; }
    public required IReadOnlyList<Button> CloseButtons { get; init; }

    /// <summary>Also true during the opening and closing animation.</summary>
    public bool IsOpen => monster is not null;

    public void OpenCombatPrepSwordList(CombatSlot slot, PlayerStorage<Sword> swords, Monster enemy)
    {
        if (!Begin([slot], [SwordSlot], enemy, "UI/PANELS/COMBAT_PREPARATION/SWORD"))
            return;
        // Remembered before the list is toggled, so that OnStartToggle can tell whether another
        // sword has been selected.
        swordAtOpening = slot.HeldItem;
        Entries.Show(swords, stacks => stacks.OrderBy(stack => stack.Item.Priority).ThenBy(stack => stack.Item.Name, StringComparer.Ordinal));
        Toggle(true);
    }

    public void OpenCombatPrepItemList(IReadOnlyList<CombatSlot> slots, PlayerStorage<Bomb> bombs, Monster enemy)
    {
        if (!Begin(slots, BombSlots, enemy, "UI/PANELS/COMBAT_PREPARATION/BOMBS"))
            return;
        var ranking = autoEquip.CalculatePriority(bombs.GetAllItems(), enemy);
        // Follows the ranking: with A and B ranked and C not, the keys are 0, 1 and the maximum,
        // so C comes last. If nothing is ranked, the stacks keep their order.
        Entries.Show(bombs, stacks => stacks.OrderBy(stack => ranking.IndexOf(stack.Item) is >= 0 and var place ? place : int.MaxValue));
        Toggle(true);
    }

    /// <summary>Whether the open list changes this slot.</summary>
    public bool IsFor(CombatSlot slot) => IsOpen && editedSlots.Contains(slot);

    /// <summary>Closes the list without an animation.</summary>
    public void CleanUp()
    {
        CloseAtOnce();
        // Resets monster, without which the next Begin would be refused.
        Clear();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        OnToggleHide = Clear;
        Entries.Added += OnAdded;
        Entries.Selected += OnSelected;
        Entries.RanOut += OnItemRemoved;
        foreach (var button in CloseButtons)
            button.OnClick(() => Toggle(false));
    }

    protected override void OnStartToggle(bool isVisible)
    {
        // Compares by reference, so selecting another sword and then the first one again gives no
        // sound.
        if (SwordSlot.HeldItem is { } sword && !ReferenceEquals(sword, swordAtOpening))
            PlaySFX([AudioEventTag.SelectSword]);
    }

    private bool Begin(IReadOnlyList<CombatSlot> slots, IReadOnlyList<CombatSlot> row, Monster enemy, string titleTerm)
    {
        // Also refuses while the previous list is still closing, because its entries and mirrors
        // are in use until Clear runs.
        if (IsOpen)
            return false;
        editedSlots = slots;
        mirrors = row;
        monster = enemy;
        replacementIndex = 0;
        chosenSlot = null;
        Title.Text = Texts.Translate(titleTerm);
        Card?.Slot = slots[0].Rect;
        // Pairs slots and mirrors by position and stops at the shorter row. Remaining mirrors stay
        // hidden.
        foreach (var (slot, mirror) in slots.Zip(row))
        {
            mirror.Object.ActiveSelf = true;
            mirror.AssignType(slot.TypeImage, slot.LockedImage, slot.IsLocked);
            mirror.AssignItem(slot.HeldItem, force: !slot.CanBeAssigned);
            mirror.OnPressedAction = () => Choose(slot);
        }

        CombatSlot.MarkThrown(row);
        return true;
    }

    private void Clear()
    {
        // Must come while editedSlots and mirrors still match, because it removes the outlines
        // through them.
        Choose(null);
        monster = null;
        Entries.Clear();
        foreach (var mirror in BombSlots.Append(SwordSlot))
        {
            mirror.ClearItem();
            mirror.Object.ActiveSelf = false;
        }
    }

    private void OnAdded(PreparationSlot entry)
    {
        entry.AssociateSlot(FindLast(entry.HeldItem));
        var weakness = monster?.HitBy(entry.HeldItem);
        entry.ToggleTip(weakness is not null);
        entry.Effect?.ShowOrHide(weakness is null
            ? ""
            : LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/COMBAT_PREPARATION/EFFECTIVE"), 0, weakness.Name));
    }

    /// <summary>The next bomb that the player selects is placed in this slot, even if the same kind is in another one.</summary>
    private void Choose(CombatSlot? slot)
    {
        // Any other slot, including a sword slot, cancels the choice. Swords are therefore placed
        // without one.
        chosenSlot = slot is { IsLocked: false, CanBeAssigned: true, SlotType: CombatSlotType.Bomb } ? slot : null;
        foreach (var (edited, mirror) in editedSlots.Zip(mirrors))
            mirror.ToggleOutline(edited == chosenSlot, vulnerable: false);
    }

    private void OnSelected(PreparationSlot entry)
    {
        // A chosen slot with a different item takes the new one. Otherwise an item that is in no
        // slot is placed, and one that is already placed is taken out again. With 1 piece of a
        // bomb in slot 2 and slot 1 chosen, slot 2 is emptied first; with 2 pieces, both slots end
        // up holding it.
        if (chosenSlot is { } chosen && !ReferenceEquals(chosen.HeldItem, entry.HeldItem))
        {
            // The last piece moves from the other slot.
            if (entry.AssociatedSlot is { CanBeAssigned: true } other
                && editedSlots.Count(slot => ReferenceEquals(slot.HeldItem, entry.HeldItem)) >= entry.Countable?.Quantity)
                Set(other, null);
            Set(chosen, entry.HeldItem);
        }
        else if ((chosenSlot ?? entry.AssociatedSlot) is not { } placed)
        {
            Place(entry.HeldItem);
        }
        else if (entry.HeldItem is not Sword && placed.CanBeAssigned)
        {
            // Swords are excluded, so selecting the equipped sword again does not leave the slot
            // empty.
            Set(placed, null);
        }

        // A choice lasts for one selection only.
        Choose(null);
        MarkPlaced();
        Changed?.Invoke();
    }

    /// <summary>Uses the first empty slot. When all are full, they are replaced in turn.</summary>
    private void Place(Item? item)
    {
        var free = editedSlots.Where(slot => slot is { IsLocked: false, CanBeAssigned: true }).ToList();
        // The index advances only when no slot is empty: with two full slots, the first is
        // replaced, then the second, then the first again. The check of the count also prevents a
        // division by zero.
        if (free.Count > 0)
            Set(free.Find(slot => slot.HeldItem is null) ?? free[replacementIndex++ % free.Count], item);
    }

    /// <summary>Marks each item that is in any slot. The same kind of bomb can be in several.</summary>
    private void MarkPlaced()
    {
        foreach (var entry in Entries.Shown)
        {
            if (FindLast(entry.HeldItem) is { } slot)
                entry.AssociateSlot(slot);
            else
                entry.ClearSlot();
        }
    }

    /// <summary>
    /// Matches the same object, not an equal one. With a bomb in several slots the last one is
    /// found, so repeated selection empties them from the back.
    /// </summary>
    private CombatSlot? FindLast(Item? item) => editedSlots.LastOrDefault(slot => ReferenceEquals(slot.HeldItem, item));

    private void OnItemRemoved(PreparationSlot entry)
    {
        // Set changes what a slot holds but not editedSlots itself, so the slots can be filtered
        // while they are being emptied.
        foreach (var slot in editedSlots.Where(slot => slot.CanBeAssigned && ReferenceEquals(slot.HeldItem, entry.HeldItem)))
            Set(slot, null);
        Changed?.Invoke();
    }

    /// <summary>
    /// The only place where a selection changes a slot. The slot must be one of editedSlots with a
    /// mirror, otherwise First throws.
    /// </summary>
    private void Set(CombatSlot edited, Item? item)
    {
        foreach (var slot in (CombatSlot[])[edited, editedSlots.Zip(mirrors).First(pair => pair.First == edited).Second])
        {
            slot.ClearItem();
            slot.AssignItem(item);
        }

        // Runs after the change, because the marking is worked out for the row as a whole.
        CombatSlot.MarkThrown(mirrors);
    }
}
