using System.Text.Json.Serialization;

namespace MorvaneWorld.Protocol.StaticData;

// Offers and prices.
public sealed partial class Container
{
    /// <summary>An offer of the shop. With a price point it is paid with real money, otherwise with the given currency.</summary>
    public sealed class ShopBundle
    {
        public int Id;
        public int Price;
        public int CurrencyTypeId;
        public int Discount;
        public int DailyDiscount;
        public int Permanent;
        public int LayoutPriority;
        public int OneTime;
        public int Dev;
        [JsonPropertyName("inapp_price_id")] public int? InAppPriceId;
        public string Name = "";
        public string Icon = "";
        public string Description = "";
        public string LayoutType = "";
        public string LayoutUnderlay = "";
    }

    /// <summary>When an offer is available: Unix seconds, or -1 if unlimited.</summary>
    public sealed class ShopBundleAvailability
    {
        public int Id;
        public int ShopBundleId;
        public int AvailableSinceTimestamp;
        public int AvailableToTimestamp;
    }

    /// <summary>An item that the player must or must not own to see an offer.</summary>
    public sealed class ShopBundleAvailabilityData
    {
        public int ShopBundleAvailabilityId;
        public int ConditionType;
        public int ItemTypeId;
        public int Value;
    }

    /// <summary>A tab of the shop that shows an offer.</summary>
    public sealed class ShopBundleLayoutGroupNameCategory
    {
        public int ShopBundleId;
        public string LayoutGroupNameMainCategory = "";
        public string LayoutGroupNameSubCategory = "";
    }

    /// <summary>An item that an offer contains.</summary>
    public sealed class ShopBundleItemStack
    {
        public int ShopBundleId;
        public int ItemTypeId;
        public int Amount;
        public int ItemId;
    }

    /// <summary>The price of a single item.</summary>
    public sealed class ShopItem
    {
        public int ItemId;
        public int Price;
    }

    /// <summary>A price point in real money.</summary>
    public sealed class InAppPrice
    {
        public int Id;
        public int Amount;
        public string Name = "";
        public string ProductType = "";
    }

    /// <summary>The id of a price point in one store.</summary>
    public sealed class InAppPricePerShop
    {
        [JsonPropertyName("inapp_price_id")] public int InAppPriceId;
        public string Name = "";
        public string ShopName = "";
        public string ShopPriceId = "";
    }
}
