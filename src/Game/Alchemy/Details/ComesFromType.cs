namespace MorvaneWorld.Alchemy;

/// <summary>The screen that opened an item's details. It decides which actions the window offers.</summary>
public enum ComesFromType
{
    FormuleaButton = 0,
    BrewerInstance = 1,
    InventoryItems = 2,
    AlchemyItemSlot = 3,
    AlchemySellableSlot = 4,
    PlayerModifierGUISlot = 5,
    ShopNotificationActionMap = 6,
    MorvanePathPassRewardSlot = 7,
    MorvanePathPooledScrollElementView_OnSpawned = 8,
    MorvanePathPooledScrollElementView_OnLootBoxClick = 9,
    RecommendedPreparationWindow = 10,
    RecommendedConsumableSlot_BeingUsed = 11,
    RecommendedConsumableSlot_UseFromInventory = 12,
    None = 13,
}
