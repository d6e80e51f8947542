/*
 * Defines the messages for sending a pack to a friend, opening a received one and dropping a pack.
 * The bodies are handled by base classes with positional values, so argument order in the
 * constructor calls decides the layout.
 */
namespace MorvaneWorld.Protocol;

/// <summary>
/// The pack type comes before the player id, in the request and the response alike.
/// </summary>
public sealed class SendPackRequest(int packType = 0, long playerId = 0) : IntLongRequest(Method.SendPack, packType, playerId);

public sealed class SendPackResponse(bool result = false, int packType = 0, long playerId = 0)
    : IntLongResponse(Method.SendPack, result, packType, playerId);

/// <summary>Opens a pack from a friend.</summary>
public sealed class OpenPackRequest(long playerId = 0) : LongRequest(Method.OpenPack, playerId);

public sealed class OpenPackResponse(bool result = false, long friendId = 0, int typeId = 0, int itemId = 0, int amount = 0)
    : LongIntIntIntResponse(Method.OpenPack, result, friendId, typeId, itemId, amount)
{
    /// <summary>
    /// Names the first of four positional values; the other properties follow in constructor order.
    /// </summary>
    public long FriendId => First;

    /// <summary>The <see cref="ItemTypeIds"/> of the content.</summary>
    public int TypeId => Second;

    public int ItemId => Third;
    public int Amount => Fourth;
}

public sealed class DropFriendPackRequest(int itemId = 0, int amount = 0) : IntIntRequest(Method.DropFriendPack, itemId, amount);

public sealed class DropFriendPackResponse(bool result = false, int itemId = 0, int amount = 0)
    : IntIntResponse(Method.DropFriendPack, result, itemId, amount)
{
    public int ItemId => First;
    public int Amount => Second;
}
