using MorvaneWorld.Shop;

namespace MorvaneWorld.Player;

/// <summary>Tells the player that the inventory is full, and offers ways to make room.</summary>
public sealed class FullBagWarning
{
    private readonly IPlayerInventory inventory;
    private readonly SignalBus signalBus;

    public FullBagWarning(IPlayerInventory inventory, SignalBus signalBus)
    {
        this.inventory = inventory;
        this.signalBus = signalBus;
        signalBus.Subscribe<CheckEquipmentSignal>(WarnIfFull);
    }

    /// <summary>
    /// Opens the shop for a larger bag. At the maximum size it opens the workshop instead, where items can be sold or discarded.
    /// </summary>
    public static void MakeRoom(IPlayerInventory inventory, SignalBus signalBus)
    {
        signalBus.SafeFire(new CloseAllWindows());
        signalBus.SafeFire(inventory.CanExpandInventory()
            ? new OpenPanelSignal(GUIPanelIdentifier.Shop, new ShopPanelData(GroupType.Inventory))
            : new OpenPanelSignal(GUIPanelIdentifier.Alchemy));
    }

    private void WarnIfFull()
    {
        if (inventory.HasInventorySpace())
            return;
        signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(Texts.Translate("NOTIFICATIONS/FULL_EQUIPMENT"))
        {
            Type = NotificationType.FullEquipment,
            ForceShowOnPopup = true,
            ClickedAction = () => MakeRoom(inventory, signalBus),
        }));
    }
}
