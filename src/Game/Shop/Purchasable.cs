using MorvaneWorld.Protocol;

namespace MorvaneWorld.Shop;

/// <summary>Something that can be bought.</summary>
public class Purchasable
{
    /// <summary>The server knows the offer by it.</summary>
    public required int Id { get; init; }

    /// <summary>Offered every day, not only when its turn comes.</summary>
    public bool Active { get; init; }

    public bool PurchasableOnce { get; init; }

    /// <summary>The picture's name behind "icon_", when it is not the usual one.</summary>
    public string IconNameOverride { get; init; } = "";

    public BasePrice? Price { get; init; }

    /// <summary>In percent.</summary>
    public int RegularDiscount { get; init; }

    /// <summary>In percent, while it is an offer of the day.</summary>
    public int DailyDiscount { get; init; }

    /// <summary>What the buyer gets.</summary>
    public IReadOnlyList<PurchasableElement> PurchasableElements { get; init; } = [];

    /// <summary>For developers; never on sale.</summary>
    public bool DevBundle { get; init; }

    public bool IsDailyOffer { get; init; }

    public int Discount => IsDailyOffer ? DailyDiscount : RegularDiscount;

    public bool IsDiscounted => Discount > 0;

    public bool IsBundle => PurchasableElements.Count > 1;

    public int Quantity => PurchasableElements is [var only] ? only.Quantity : 1;

    /// <summary>Currencies and bags have names and pictures like bundles.</summary>
    public bool HasBundleLikeInfo => PurchasableElements is [{ ItemTypeId: ItemTypeIds.Currencies or ItemTypeIds.Bag }, ..];

    public bool ShowsQuantity => PurchasableElements is [{ Stackable: true }];

    public ItemTypeIds GetTypeID => PurchasableElements[0].ItemTypeId;

    public int GetItemID => PurchasableElements[0].Id;

    public override bool Equals(object? other) => other is Purchasable purchasable
        && purchasable.Id == Id && purchasable.Active == Active && purchasable.PurchasableOnce == PurchasableOnce
        && Equals(purchasable.Price, Price) && purchasable.PurchasableElements.SequenceEqual(PurchasableElements);

    public override int GetHashCode() => Id;
}

public readonly record struct PurchasableElement(int Id, ItemTypeIds ItemTypeId, int Quantity)
{
    public bool Stackable =>
        ItemTypeId is not (ItemTypeIds.Armors or ItemTypeIds.Swords or ItemTypeIds.Currencies or ItemTypeIds.Bag);
}
