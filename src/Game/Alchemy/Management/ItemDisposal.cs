/*
 * Throws items away in two steps, request and answer. The constructor registers, for each
 * disposable item type, how its request is built and a subscription to its answer. TryDispose only
 * sends; the inventory changes when the server agrees. The subscriptions belong to this object and
 * not to a window, and a window learns the outcome from ItemDisposedSignal.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>The server answered a request to throw an item away.</summary>
public sealed record ItemDisposedSignal(ItemTypeIds ItemType, int ItemId, bool Success);

/// <summary>
/// Sends requests to throw items away, and removes confirmed ones from the inventory even if the requesting window has closed.
/// </summary>
public sealed class ItemDisposal
{
    /// <summary>
    /// Builds the request from item id and amount. A type without an entry cannot be thrown away,
    /// so a new disposable type needs an Add call in the constructor.
    /// </summary>
    private readonly Dictionary<ItemTypeIds, Func<int, int, IMethodMessageRequest>> requests = [];
    private readonly IClientWorker clientWorker;
    private readonly IPlayerInventory inventory;
    private readonly SignalBus signalBus;

    public ItemDisposal(IClientWorker clientWorker, IPlayerInventory inventory, SignalBus signalBus)
    {
        this.clientWorker = clientWorker;
        this.inventory = inventory;
        this.signalBus = signalBus;
        Add<DropIngredientsResponse>(ItemTypeIds.Ingredients, (id, amount) => new DropIngredientsRequest(id, amount));
        Add<DropBombResponse>(ItemTypeIds.Bombs, (id, amount) => new DropBombRequest(id, amount));
        Add<DropPotionResponse>(ItemTypeIds.Potions, (id, amount) => new DropPotionRequest(id, amount));
        Add<DropOilResponse>(ItemTypeIds.Oils, (id, amount) => new DropOilRequest(id, amount));
        Add<DropLureResponse>(ItemTypeIds.Lures, (id, amount) => new DropLureRequest(id, amount));
        Add<DropSensesPotionResponse>(ItemTypeIds.SensesPotions, (id, amount) => new DropSensesPotionRequest(id, amount));
        Add<DropConsumableResponse>(ItemTypeIds.Consumables, (id, amount) => new DropConsumableRequest(id, amount));
        Add<DropFriendPackResponse>(ItemTypeIds.Pack, (id, amount) => new DropFriendPackRequest(id, amount));
        Add<DropSummoningScrollResponse>(ItemTypeIds.SummoningScroll, (id, amount) => new DropSummoningScrollRequest(id, amount));
    }

    /// <summary>Returns false for item types that cannot be thrown away.</summary>
    public bool TryDispose(Item item, int amount)
    {
        if (!requests.TryGetValue(item.GetItemType(), out var describe))
            return false;
        // True therefore means that the request was sent, not that the item is gone.
        clientWorker.Send(describe(item.Id, amount));
        return true;
    }

    /// <summary>
    /// Ties an item type to its request and its answer. The answer carries only two numbers and a
    /// result, so the handler takes the item type from this call.
    /// </summary>
    private void Add<TResponse>(ItemTypeIds type, Func<int, int, IMethodMessageRequest> describe)
        where TResponse : IntIntResponse
    {
        // Throws if a type is registered twice.
        requests.Add(type, describe);
        signalBus.Subscribe<MethodMessage<TResponse>>(message =>
        {
            var answer = message.Data;
            if (answer.Result)
            {
                // Item id and amount come from the answer, not from the request, so the inventory
                // follows what the server confirmed.
                inventory.RemoveItem(type, answer.First, answer.Second);
                signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.AlchemyDropItem));
            }

            // Sent for refusals too, so that a waiting window gets an answer either way. On
            // success it comes after the removal, so listeners find the inventory already changed.
            signalBus.SafeFire(new ItemDisposedSignal(type, answer.First, answer.Result));
        });
    }
}
