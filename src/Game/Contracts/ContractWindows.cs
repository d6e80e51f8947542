using MorvaneWorld.Friends;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Contracts;

/// <summary>The two windows that a claim may open.</summary>
internal static class ContractWindows
{
    public static void ShowClaimed(this SignalBus signalBus, Catalogues all, IReadOnlyList<(Item, int)> items, bool bigOpenSfx) =>
        signalBus.SafeFire(
            new ShowWindow(new ItemClaimWindowData(all.Packs.Get(Pack.DefaultPackId), items, bigOpenSfx), hideCurrentWindow: true));

    /// <summary>Returns whether the reward does not fit into the inventory, and shows a warning in that case.</summary>
    public static bool WarnIfBagIsFull(this SignalBus signalBus, IPlayerInventory inventory, ItemTypeIds kind, Item? reward)
    {
        if (reward is null || kind == ItemTypeIds.Currencies || inventory.HasInventorySpace())
            return false;
        signalBus.SafeFire(new ShowWindow(new OverloadedWindowData(reward), hideCurrentWindow: true));
        return true;
    }
}
