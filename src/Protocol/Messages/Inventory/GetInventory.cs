/*
 * Fetches the player's item amounts as nine maps, followed by two numbers. Describe passes each
 * map through Items, which transfers it and, on reading only, drops entries without stock. Code
 * that reads a response can therefore take the presence of an id to mean at least one item.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetInventoryRequest() : MethodMessageRequestBase(Method.GetInventory);

/// <summary>All items of the player that are not equipment, as amounts by item id. Has no success flag.</summary>
public sealed class GetInventoryResponse() : MethodMessageResponseBase(Method.GetInventory)
{
    /// <summary>
    /// Shared by the nine properties of every new response, so it must stay empty; a change made
    /// through a cast would show up in all of them.
    /// </summary>
    private static readonly IReadOnlyDictionary<int, int> Empty = new Dictionary<int, int>();

    public IReadOnlyDictionary<int, int> IngredientMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> BombMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> PotionMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> OilMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> LureMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> SensesPotionMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> ConsumablesMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> FriendsPacksMap { get; set; } = Empty;
    public IReadOnlyDictionary<int, int> SummoningScrollsMap { get; set; } = Empty;
    public int BagSize { get; set; }

    /// <summary>Gold earned today by selling ingredients, which is subject to a daily limit.</summary>
    public int EarnedGoldAmount { get; set; }

    public override void Describe(Wire wire)
    {
        // The order of these calls is the layout of the body. All nine maps have the same type, so
        // a swapped pair would still be read, but into the wrong properties.
        IngredientMap = Items(wire, IngredientMap, nameof(IngredientMap));
        BombMap = Items(wire, BombMap, nameof(BombMap));
        PotionMap = Items(wire, PotionMap, nameof(PotionMap));
        OilMap = Items(wire, OilMap, nameof(OilMap));
        LureMap = Items(wire, LureMap, nameof(LureMap));
        SensesPotionMap = Items(wire, SensesPotionMap, nameof(SensesPotionMap));
        ConsumablesMap = Items(wire, ConsumablesMap, nameof(ConsumablesMap));
        FriendsPacksMap = Items(wire, FriendsPacksMap, nameof(FriendsPacksMap));
        SummoningScrollsMap = Items(wire, SummoningScrollsMap, nameof(SummoningScrollsMap));
        BagSize = wire.Int(BagSize);
        EarnedGoldAmount = wire.Int(EarnedGoldAmount);
    }

    /// <summary>Ignores items with an amount of 0.</summary>
    private static IReadOnlyDictionary<int, int> Items(Wire wire, IReadOnlyDictionary<int, int> items, string name)
    {
        items = wire.Map(items, WireType.Int, WireType.Int, name);
        // Reading {5: 2, 7: 0} gives {5: 2}, and a negative amount is dropped as well. The map is
        // copied only if such an entry exists. On writing, the map is left as it is, zeros
        // included.
        return wire.IsReading && items.Values.Any(amount => amount < 1)
            ? items.Where(item => item.Value > 0).ToDictionary()
            : items;
    }
}
