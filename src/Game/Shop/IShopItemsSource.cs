namespace MorvaneWorld.Shop;

public interface IShopItemsSource
{
    event Action? ShopUpdated;

    /// <summary>Today's offers in catalogue order, including those whose conditions are not met at the moment.</summary>
    IReadOnlyList<ShopItem> ShopItems { get; }

    IReadOnlyList<int> DailyDeals { get; }
}
