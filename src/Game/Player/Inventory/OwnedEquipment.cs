namespace MorvaneWorld.Player;

/// <summary>A rewarded sword or armour that the player owns already. The server pays half its price instead.</summary>
public static class OwnedEquipment
{
    /// <summary>Tells the player why there is gold in place of a piece that could not be added.</summary>
    public static void ExplainOwned(this IPlayerInventory inventory, ItemTypeIds kind, int id, SignalBus signalBus)
    {
        if (kind is ItemTypeIds.Swords or ItemTypeIds.Armors && inventory.TryGetItem(kind, out var owned, id))
        {
            signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(
                LocalizationHelper.ReplaceTag(Texts.Translate("NOTIFICATIONS/EQUIPMENT_OWNED"), 0, owned.Name))
            {
                Type = NotificationType.Inventory,
            }));
        }
    }
}
