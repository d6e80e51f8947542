using MorvaneWorld.Shop;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Player;

/// <summary>Tells the player that nothing more fits into their bag, and leads them to where that can be mended.</summary>
public sealed class FullBagWarning
{
    private readonly IPlayerInventory inventory;
    private readonly SignalBus signalBus;

    public FullBagWarning(IPlayerInventory inventory, SignalBus signalBus)
    {
        (this.inventory, this.signalBus) = (inventory, signalBus);
        signalBus.Subscribe<CheckEquipmentSignal>(WarnIfFull);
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

    /// <summary>A larger bag is for sale; once there is none, things have to go.</summary>
    public static void MakeRoom(IPlayerInventory inventory, SignalBus signalBus)
    {
        signalBus.SafeFire(new CloseAllWindows());
        signalBus.SafeFire(inventory.CanExpandInventory()
            ? new OpenPanelSignal(GUIPanelIdentifier.Shop, new ShopPanelData(GroupType.Inventory))
            : new OpenPanelSignal(GUIPanelIdentifier.Alchemy));
    }
}
