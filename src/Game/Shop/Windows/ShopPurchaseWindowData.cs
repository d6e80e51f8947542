namespace MorvaneWorld.Shop;

/// <summary>Asks the player whether to buy an offer.</summary>
/// <param name="ResultCallback">Called with true once the purchase has succeeded.</param>
public sealed record ShopPurchaseWindowData(Purchasable Purchasable, Action<bool>? ResultCallback = null) : IScrollableWindowContent
{
    public bool FastForwardPurchaseIfNeedToBuyCurrency { get; init; }
    public bool FromFightPreparationWindow { get; init; }
    public bool ShowWithoutDelay { get; set; }
    public bool ShowableDuringEnviro => true;
    public bool IgnoreDiscard => false;
    public int Priority => 0;
}
