/*
 * Decides once per fight, separately for each item type, which storage the slots, lists and
 * automatic pickers draw from. The override flags tell callers which types the fight provides
 * instead of the inventory.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>
/// The items available for a fight. For each type these are either the player's own items or exactly those that the fight provides.
/// </summary>
public sealed class PreparationItems(CombatPreparationStartedSignal content, IPlayerInventory inventory)
{
    public PlayerStorage<Bomb> Bombs { get; } = Source(content.AvailableBombs, inventory.OwnedBombs);
    public PlayerStorage<Sword> Swords { get; } = Source(content.AvailableSwords, inventory.OwnedSwords);
    public PlayerStorage<Oil> Oils { get; } = Source(content.AvailableOils, inventory.OwnedOils);
    public PlayerStorage<Potion> Potions { get; } = Source(content.AvailablePotions, inventory.OwnedPotions);
    public bool PotionsOverridden => content.AvailablePotions is not null;
    public bool OilsOverridden => content.AvailableOils is not null;
    public bool SwordsOverridden => content.AvailableSwords is not null;
    /// <summary>
    /// Provided swords take precedence over the equipped one, even if there are none and the result
    /// is null.
    /// </summary>
    public Sword? FirstSword => SwordsOverridden ? Swords.GetFirst()?.Item : inventory.EquippedSword;

    public int CountOf(Bomb? bomb) => bomb is not null && Bombs.TryGetQuantity(bomb, out var count) ? count : 0;

    private static PlayerStorage<T> Source<T>(IReadOnlyList<T>? offered, PlayerStorage<T> owned) where T : Item
    {
        // Only null selects the inventory, whose live storage is passed on. An empty list yields
        // an empty storage, so the fight offers nothing of that type.
        if (offered is null)
            return owned;
        var storage = new PlayerStorage<T>();
        foreach (var item in offered)
            storage.Add(item, 1);
        return storage;
    }
}
