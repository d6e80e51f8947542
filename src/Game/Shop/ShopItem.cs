namespace MorvaneWorld.Shop;

/// <summary>An offer of the shop: its product, its place in the shop and its availability.</summary>
public sealed class ShopItem : Purchasable
{
    public required LayoutInfo LayoutInfo { get; init; }

    public ShopItemAvailability Availability { get; init; } = new();

    public bool IsConditional => Availability.Conditions.Count > 0;

    /// <summary>Returns a copy for one day, so that the catalogue is not changed.</summary>
    public ShopItem AsOffer(bool isDaily) => new()
    {
        Id = Id,
        Active = true,
        IsDailyOffer = isDaily,
        PurchasableOnce = PurchasableOnce,
        IconNameOverride = IconNameOverride,
        Price = Price,
        RegularDiscount = RegularDiscount,
        DailyDiscount = DailyDiscount,
        PurchasableElements = PurchasableElements,
        LayoutInfo = LayoutInfo,
        Availability = Availability,
    };
}

/// <summary>The size of an offer's tile.</summary>
public enum ShopItemLayout
{
    ThreeByOne = 0,
    TwoByOne = 1,
    OneByOne = 2,
}

/// <summary>The highlight of an offer's tile, such as a sale.</summary>
public enum UnderlayType
{
    None = 0,
    Sale = 1,
    BestOffer = 2,
    Bestseller = 3,
}

/// <param name="GroupsDictionary">Tab and group, for each place where the offer is shown.</param>
public sealed record LayoutInfo(
    OrderedDictionary<string, string> GroupsDictionary, ShopItemLayout ShopItemLayout, int Priority, UnderlayType UnderlayType);
