/*
 * Defines the messages for discarding items. Most pairs serve one kind of item, which the Method
 * alone identifies, so their bodies need just an item id and an amount. Their responses share
 * DropResponse, which gives names to the positional values of IntIntResponse. The general DropItem
 * pair also carries the type of the item and has its own layout.
 */
namespace MorvaneWorld.Protocol;

/// <summary>An amount of one item has been discarded.</summary>
public abstract class DropResponse(Method method, bool result, int itemId, int amount) : IntIntResponse(method, result, itemId, amount)
{
    /// <summary>
    /// Read from the base class's values, so the names hold only while the constructor passes the
    /// item id first and the amount second.
    /// </summary>
    public int ItemId => First;
    public int Amount => Second;
}

/// <summary>
/// Has the same body as the other requests for a single kind of item; sending it with another
/// Method would discard from another kind.
/// </summary>
public sealed class DropPotionRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropPotion, itemId, amount);

public sealed class DropPotionResponse(bool result = false, int itemId = 0, int amount = 0)
    : DropResponse(Method.DropPotion, result, itemId, amount);

public sealed class DropBombRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropBomb, itemId, amount);

public sealed class DropBombResponse(bool result = false, int itemId = 0, int amount = 0)
    : DropResponse(Method.DropBomb, result, itemId, amount);

public sealed class DropOilRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropOil, itemId, amount);

public sealed class DropOilResponse(bool result = false, int itemId = 0, int amount = 0) : DropResponse(Method.DropOil, result, itemId, amount);

public sealed class DropLureRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropLure, itemId, amount);

public sealed class DropLureResponse(bool result = false, int itemId = 0, int amount = 0)
    : DropResponse(Method.DropLure, result, itemId, amount);

public sealed class DropSensesPotionRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropSensesPotion, itemId, amount);

public sealed class DropSensesPotionResponse(bool result = false, int itemId = 0, int amount = 0)
    : DropResponse(Method.DropSensesPotion, result, itemId, amount);

public sealed class DropIngredientsRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropIngredients, itemId, amount);

public sealed class DropIngredientsResponse(bool result = false, int itemId = 0, int amount = 0)
    : DropResponse(Method.DropIngredients, result, itemId, amount);

public sealed class DropConsumableRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropConsumable, itemId, amount);

public sealed class DropConsumableResponse(bool result = false, int itemId = 0, int amount = 0)
    : DropResponse(Method.DropConsumable, result, itemId, amount);

public sealed class DropSummoningScrollRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropSummoningScroll, itemId, amount);

public sealed class DropSummoningScrollResponse(bool result = false, int itemId = 0, int amount = 0)
    : DropResponse(Method.DropSummoningScroll, result, itemId, amount);

/// <summary>Discards an item of any type.</summary>
public sealed class DropItemRequest(int itemId = 0, int typeId = 0, int amount = 0) : IntIntIntRequest(Method.DropItem, itemId, typeId, amount);

/// <summary>
/// Does not derive from DropResponse, because the type id stands between the item id and the
/// amount.
/// </summary>
public sealed class DropItemResponse(bool result = false, int itemId = 0, int typeId = 0, int amount = 0)
    : IntIntIntResponse(Method.DropItem, result, itemId, typeId, amount)
{
    public int ItemId => First;
    public int TypeId => Second;
    /// <summary>
    /// The third value here, but the second in DropResponse. For item 5 of type 2 and amount 3, the
    /// values are 5, 2, 3, and Amount is 3.
    /// </summary>
    public int Amount => Third;
}
