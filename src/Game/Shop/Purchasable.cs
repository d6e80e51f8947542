namespace MorvaneWorld.Shop;

/// <summary>Something that can be bought.</summary>
public class Purchasable
{
    /// <summary>The id of the offer in requests.</summary>
    public required int Id { get; init; }

    /// <summary>Whether it is always offered, not only as a daily deal.</summary>
    public bool Active { get; init; }

    public bool PurchasableOnce { get; init; }

    /// <summary>The name of its icon without the prefix "icon_", if it differs from the default.</summary>
    public string IconNameOverride { get; init; } = "";

    public BasePrice? Price { get; init; }

    /// <summary>In percent.</summary>
    public int RegularDiscount { get; init; }

    /// <summary>In percent, while it is a daily deal.</summary>
    public int DailyDiscount { get; init; }

    public IReadOnlyList<PurchasableElement> PurchasableElements { get; init; } = [];

    /// <summary>For developers only. Never offered in the shop.</summary>
    public bool DevBundle { get; init; }

    public bool IsDailyOffer { get; init; }

    public int Discount => IsDailyOffer ? DailyDiscount : RegularDiscount;

    public bool IsDiscounted => Discount > 0;

    public bool IsBundle => PurchasableElements.Count > 1;

    public int Quantity => PurchasableElements is [var only] ? only.Quantity : 1;

    /// <summary>Whether it uses its own name and picture, like a bundle, although it contains a single item.</summary>
    public bool HasBundleLikeInfo => PurchasableElements is [{ ItemTypeId: ItemTypeIds.Currencies or ItemTypeIds.Bag }, ..];

    public bool DisplayQuantity => PurchasableElements is [{ Stackable: true }];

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
