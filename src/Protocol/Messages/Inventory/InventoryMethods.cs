/*
 * Lists the inventory methods as pairs of factories, one for the request and one for the response.
 * MethodCatalogue merges this table with those of the other areas and indexes the entries by
 * method id, so their order here has no effect. Each factory creates a new message per call, which
 * Describe then fills on reading.
 */
namespace MorvaneWorld.Protocol;

internal static class InventoryMethods
{
    /// <summary>
    /// Creating an entry calls both factories once and throws if their method ids differ, so a
    /// wrong pair fails when this table is initialized. Fetch is for methods that only read data,
    /// whose request may be abandoned once nobody waits. Entries made with Of change something for
    /// the player and are sent until the server has responded, so a new method that alters state
    /// belongs there.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new AddExpiringEffectRequest(), () => new AddExpiringEffectResponse()),
        MethodEntry.Of(() => new AddPlayerModifierRequest(), () => new AddPlayerModifierResponse()),
        MethodEntry.Of(() => new DropBombRequest(), () => new DropBombResponse()),
        MethodEntry.Of(() => new DropConsumableRequest(), () => new DropConsumableResponse()),
        MethodEntry.Of(() => new DropIngredientsRequest(), () => new DropIngredientsResponse()),
        MethodEntry.Of(() => new DropItemRequest(), () => new DropItemResponse()),
        MethodEntry.Of(() => new DropLureRequest(), () => new DropLureResponse()),
        MethodEntry.Of(() => new DropOilRequest(), () => new DropOilResponse()),
        MethodEntry.Of(() => new DropPotionRequest(), () => new DropPotionResponse()),
        MethodEntry.Of(() => new DropSensesPotionRequest(), () => new DropSensesPotionResponse()),
        MethodEntry.Of(() => new DropSummoningScrollRequest(), () => new DropSummoningScrollResponse()),
        MethodEntry.Of(() => new EquipArmorRequest(), () => new EquipArmorResponse()),
        MethodEntry.Of(() => new EquipSwordRequest(), () => new EquipSwordResponse()),
        MethodEntry.Fetch(() => new GetEquipmentRequest(), () => new GetEquipmentResponse()),
        MethodEntry.Fetch(() => new GetExpiringEffectsRequest(), () => new GetExpiringEffectsResponse()),
        MethodEntry.Fetch(() => new GetInventoryRequest(), () => new GetInventoryResponse()),
        MethodEntry.Fetch(() => new GetPlayerModifiersRequest(), () => new GetPlayerModifiersResponse()),
        MethodEntry.Of(() => new RemovePlayerModifierRequest(), () => new RemovePlayerModifierResponse()),
        MethodEntry.Of(() => new SellResourcesInventoryItemsRequest(), () => new SellResourcesInventoryItemsResponse()),
        MethodEntry.Of(() => new UseConsumableRequest(), () => new UseConsumableResponse()),
        MethodEntry.Of(() => new UseItemRequest(), () => new UseItemResponse()),
    ];
}
