/*
 * Gathers the player's non-ingredient storages into one list for the base panel to sort and show.
 */
namespace MorvaneWorld.Alchemy;

/// <summary>The items tab: every item that is not an ingredient.</summary>
public sealed class AlchemyInventoryPanel : AlchemyListPanel
{
    protected override bool RewindsOnRemoval => true;

    protected override int PoolSize(AlchemySlotSettings settings) => settings.ItemSlotsPool;

    /// <summary>
    /// The base panel sorts by priority and name, so the order here decides only ties. A storage
    /// left out here does not appear in the tab.
    /// </summary>
    protected override IEnumerable<CountableItemProxy> Stacks() =>
    [
        .. StacksOf(Inventory.OwnedPotions), .. StacksOf(Inventory.OwnedOils), .. StacksOf(Inventory.OwnedBombs),
        .. StacksOf(Inventory.OwnedSensesPotions), .. StacksOf(Inventory.OwnedLures), .. StacksOf(Inventory.OwnedPacks),
        .. StacksOf(Inventory.OwnedConsumables), .. StacksOf(Inventory.OwnedSummoningScrolls),
    ];
}
