/*
 * Evaluates an offer's condition groups against the synchronized clock and the player's inventory,
 * holding no state of its own, so each call answers for that moment.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

/// <summary>Checks whether an offer is available to this player now.</summary>
public sealed class ShopItemsAvailabilityChecker(IPlayerInventory inventory, ISyncedTimeSource time)
{
    /// <summary>
    /// Groups are alternatives, while the conditions inside one group must all hold: [[A, B], [C]]
    /// means (A and B) or C. An empty group counts as met, because All is true for an empty
    /// sequence.
    /// </summary>
    public bool IsShopItemAvailable(ShopItemAvailability availability) =>
        availability.Conditions.Count == 0 || availability.Conditions.Any(group => group.All(IsCustomConditionMet));

    /// <summary>Conditions of unknown types are never met.</summary>
    public bool IsCustomConditionMet(ShopItemAvailabilityConditions.Condition? condition) => condition switch
    {
        ShopItemAvailabilityConditions.AfterDate after => time.Now.UtcDateTime > after.DateTime,
        ShopItemAvailabilityConditions.BeforeDate before => time.Now.UtcDateTime < before.DateTime,
        ShopItemAvailabilityConditions.PossessionGreaterThan more => inventory.GetItemAmount(more.ItemTypeId, more.ItemId) > more.Amount,
        ShopItemAvailabilityConditions.PossessionLessThan fewer => inventory.GetItemAmount(fewer.ItemTypeId, fewer.ItemId) < fewer.Amount,
        _ => false,
    };
}
