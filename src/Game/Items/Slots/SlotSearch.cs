namespace MorvaneWorld.Items;

/// <summary>Finds the slot that shows an item, or the first free one.</summary>
public static class SlotSearch
{
    /// <summary>Returns the first slot with this item that the player may change.</summary>
    public static CombatSlot? FindExistingCombatSlot(int itemId, IReadOnlyList<CombatSlot> slots) =>
        slots.FirstOrDefault(slot => slot is { Object.ActiveSelf: true, IsLocked: false, CanBeAssigned: true } && slot.HeldItem?.Id == itemId);

    public static CombatSlot? FindEmptyCombatSlot(IReadOnlyList<CombatSlot> slots) =>
        slots.FirstOrDefault(slot => slot is { Object.ActiveSelf: true, IsLocked: false, HeldItem: null });

    public static T? FindExistingItemSlot<T>(int itemId, IReadOnlyList<T> slots)
        where T : ItemSlot => slots.FirstOrDefault(slot => slot.HeldItem?.Id == itemId);

    public static T? FindEmptyItemSlot<T>(IReadOnlyList<T> slots)
        where T : ItemSlot => slots.FirstOrDefault(slot => slot.HeldItem is null);
}
