/*
 * Covers the daily and one-time offers, the check for earlier purchases with real money and the
 * purchase of recommended items. The three requests that only ask for data have no body, so their
 * Method alone tells them apart. Both offer responses send a flag and a list of ints, while the
 * other two responses are just a flag.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetDailyShopBundlesRequest() : MethodMessageRequestBase(Method.GetDailyShopBundles);

public sealed class GetDailyShopBundlesResponse() : MethodMessageResponseBase(Method.GetDailyShopBundles)
{
    public bool Success { get; set; }
    public IReadOnlyList<int> DailyShopBundles { get; set; } = [];

    /// <summary>
    /// The list is sent even if Success is false, and is then empty unless it was set.
    /// </summary>
    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        DailyShopBundles = wire.List(DailyShopBundles);
    }
}

public sealed class GetOneTimeShopBundlesRequest() : MethodMessageRequestBase(Method.GetOneTimeShopBundles);

/// <summary>One-time offers that this player has already bought.</summary>
public sealed class GetOneTimeShopBundlesResponse() : MethodMessageResponseBase(Method.GetOneTimeShopBundles)
{
    public bool Success { get; set; }
    public IReadOnlyList<int> OneTimeShopBundles { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        OneTimeShopBundles = wire.List(OneTimeShopBundles);
    }
}

public sealed class CheckInAppStatusRequest() : MethodMessageRequestBase(Method.CheckInApp);

/// <summary>Whether the player has ever bought anything for real money.</summary>
public sealed class CheckInAppStatusResponse(bool result = false) : BooleanResponse(Method.CheckInApp, result);

/// <summary>Buys all items recommended for a fight.</summary>
public sealed class BuyAutoEquipItemsRequest(IReadOnlyList<int>? bombs = null, IReadOnlyList<int>? potions = null, int oil = 0)
    : MethodMessageRequestBase(Method.BuyAutoEquipItems)
{
    /// <summary>
    /// A list cannot be a default parameter value, so null stands for no items and becomes an empty
    /// list here. An instance created without arguments can thus be described at once.
    /// </summary>
    public IReadOnlyList<int> Bombs { get; private set; } = bombs ?? [];
    public IReadOnlyList<int> Potions { get; private set; } = potions ?? [];
    public int Oil { get; private set; } = oil;

    public override void Describe(Wire wire)
    {
        // Bombs and potions have the same type on the wire, so exchanging these two calls on one
        // side would mix them up without any reading error.
        Bombs = wire.List(Bombs);
        Potions = wire.List(Potions);
        Oil = wire.Int(Oil);
    }
}

public sealed class BuyAutoEquipItemsResponse(bool result = false) : BooleanResponse(Method.BuyAutoEquipItems, result);
