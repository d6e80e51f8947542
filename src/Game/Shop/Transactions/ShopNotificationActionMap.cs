/*
 * Builds the action that runs when the banner of a purchase is clicked. GetAction asks PanelFor
 * for the panel of the item type and returns null if there is no panel or no item; otherwise the
 * returned action closes the open windows, opens the panel and may add a details window.
 */
using MorvaneWorld.Alchemy;

namespace MorvaneWorld.Shop;

/// <summary>Maps the banner of a purchase to the panel that a click opens.</summary>
public static class ShopNotificationActionMap
{
    public static Action? GetAction(SignalBus signalBus, ItemTypeIds type, Item? purchasedItem, bool isBundle)
    {
        if (purchasedItem is null || PanelFor(type) is not { } panel)
            return null;
        return () =>
        {
            signalBus.SafeFire(new CloseAllWindows());
            signalBus.SafeFire(panel);
            // Only single items on a workshop tab other than Brewer get the details window. A
            // potion opens the Items tab and then its details, while a sword, a brewer or a bundle
            // stops at the panel.
            if (isBundle || panel.AdditionalData is not AlchemyPanelData { ShowTab: not AlchemyTab.Brewer })
                return;
            var details = new InventoryItemData(purchasedItem, LocalItemEffect: false, ComesFromType.ShopNotificationActionMap);
            signalBus.SafeFire(new ShowWindow(details, ignoreShowDelay: false, hideCurrentWindow: true));
        };
    }

    private static OpenPanelSignal? PanelFor(ItemTypeIds type) => type switch
    {
        ItemTypeIds.Ingredients => Workshop(AlchemyTab.Ingredients),
        ItemTypeIds.Bombs or ItemTypeIds.Potions or ItemTypeIds.Oils or ItemTypeIds.Lures or ItemTypeIds.SensesPotions
            or ItemTypeIds.Consumables or ItemTypeIds.SummoningScroll => Workshop(AlchemyTab.Items),
        ItemTypeIds.Brewer => Workshop(AlchemyTab.Brewer),
        ItemTypeIds.Armors or ItemTypeIds.Swords => new(GUIPanelIdentifier.Character),
        ItemTypeIds.Currencies or ItemTypeIds.Bag => new(GUIPanelIdentifier.Shop),
        ItemTypeIds.Skill => new(GUIPanelIdentifier.Skills),
        _ => null,
    };

    private static OpenPanelSignal Workshop(AlchemyTab tab) => new(GUIPanelIdentifier.Alchemy, new AlchemyPanelData(tab));
}
