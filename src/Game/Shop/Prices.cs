namespace MorvaneWorld.Shop;

public abstract record BasePrice
{
    public int Value { get; protected set; }
}

/// <summary>A price in gold or diamonds.</summary>
public sealed record InGameCurrencyPrice : BasePrice
{
    public InGameCurrencyPrice(Currency currency, int value)
    {
        Currency = currency;
        Value = value;
    }

    public Currency Currency { get; }

    /// <summary>Fractions are dropped, as on the server.</summary>
    public int WithDiscount(int percent) => Value * (100 - percent) / 100;
}

public enum ProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

public enum StoreType
{
    Fake = 0,
    AppStore = 1,
    GooglePlay = 2,
}

/// <summary>The id of a product in one store.</summary>
public sealed record ShopProductId(StoreType StoreType, string Id);

/// <summary>A price in real money. The amount comes from the store.</summary>
public interface IRealMoneyPricing
{
    ProductType ProductType { get; }

    IReadOnlyList<ShopProductId> StoreIds { get; }
}

public sealed record RealMoneyPrice(ProductType ProductType, IReadOnlyList<ShopProductId> StoreIds) : BasePrice, IRealMoneyPricing
{
    public bool Equals(RealMoneyPrice? other) =>
        other is not null && other.Value == Value && other.ProductType == ProductType && other.StoreIds.SequenceEqual(StoreIds);

    public override int GetHashCode() => HashCode.Combine(Value, ProductType);
}

public static class PriceExtension
{
    /// <summary>Returns the product's id in this device's store, or null if it is not sold there.</summary>
    public static string? GetStoreProductId(this IRealMoneyPricing? price, ISystemInformation system) =>
        price?.StoreIds.FirstOrDefault(id => id.StoreType == GetStoreForSystem(system))?.Id;

    /// <summary>Formats an in-game price after the discount, without fractions.</summary>
    public static string GetPriceDescription(this BasePrice? price, int discount = 0) => price switch
    {
        InGameCurrencyPrice { Value: 0 } => Texts.Translate("UI/PANELS/SHOP/PRICE_FREE"),
        InGameCurrencyPrice inGame => $"{Texts.Number(inGame.WithDiscount(discount))} {inGame.Currency.InLineIconTag}",
        _ => "",
    };

    public static StoreType GetStoreForSystem(ISystemInformation systemInformation) => systemInformation.System switch
    {
        Platform.OperatingSystem.iOS => StoreType.AppStore,
        Platform.OperatingSystem.Android => StoreType.GooglePlay,
        var other => throw new NotSupportedException($"{other} does not have supporting store."),
    };
}
