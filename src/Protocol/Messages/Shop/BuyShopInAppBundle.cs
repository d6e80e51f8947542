namespace MorvaneWorld.Protocol;

/// <summary>A purchase for real money, confirmed by the store.</summary>
public sealed class BuyShopInAppBundleRequestModel : WireRecord
{
    public int BundleId { get; set; }
    public string ShopName { get; set; } = "";
    public byte[] Receipt { get; set; } = [];

    /// <summary>Start of the purchase in Unix milliseconds.</summary>
    public long Timestamp { get; set; }

    public string IsoCurrencyCode { get; set; } = "";
    public int Quantity { get; set; }

    /// <summary>In hundredths of the currency unit, see <see cref="InHundredths"/>.</summary>
    public int Price { get; set; }

    /// <summary>Converts a price to hundredths, rounded down.</summary>
    public static int InHundredths(decimal price) => (int)(price * 100);

    public override void Describe(Wire wire)
    {
        BundleId = wire.Int(BundleId);
        ShopName = wire.String(ShopName);
        Receipt = wire.Bytes(Receipt);
        Timestamp = wire.Long(Timestamp);
        IsoCurrencyCode = wire.String(IsoCurrencyCode);
        Quantity = wire.Int(Quantity);
        Price = wire.Int(Price);
    }
}

/// <summary>Asks the server to verify a store receipt and to grant the bundle.</summary>
public sealed class BuyShopInAppBundleRequest(BuyShopInAppBundleRequestModel? requestModel = null)
    : MethodMessageRequestBase(Method.BuyInAppBundle)
{
    public BuyShopInAppBundleRequestModel RequestModel { get; private set; } = requestModel ?? new();

    public override void Describe(Wire wire) => RequestModel = wire.Record(RequestModel);
}

/// <summary><see cref="IntIntResponse.First"/> is the bundle that the server has validated.</summary>
public sealed class BuyShopInAppBundleResponse(bool result = false, int bundleId = 0, int second = 0)
    : IntIntResponse(Method.BuyInAppBundle, result, bundleId, second)
{
    /// <summary>Value of <see cref="IntIntResponse.Second"/> in a refusal: the receipt is valid, but was redeemed before.</summary>
    public const int AlreadyPaid = 1;
}
