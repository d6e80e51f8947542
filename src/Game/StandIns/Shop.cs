using MorvaneWorld.Data;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Shop;

public interface IShopItemsSource
{
    /// <summary>The offers of the moment.</summary>
    IReadOnlyList<ShopItem> ShopItems { get; }
}

/// <summary>Offers all that the catalogue has, whatever the day.</summary>
public sealed class CatalogueShop(Catalogues catalogues) : IShopItemsSource
{
    public IReadOnlyList<ShopItem> ShopItems => [.. catalogues.ShopItems.Records];
}

public enum GroupType
{
    Starter_Pack = 0,
    Inventory = 21,
}

public sealed class ShopPanelData(GroupType groupType, bool hideShopKeeper = false) : GUIPanelData
{
    public GroupType GroupType { get; } = groupType;

    public bool HideShopKeeper { get; } = hideShopKeeper;
}

public enum TransactionStatus
{
    NotInitialized = 0,
    Initialized = 1,
    ProcessedByClient = 2,
    ProcessedByServer = 3,
    SuccessfullyCompleted = 4,
    FailedToComplete = 5,
    SuccessAcceptedByUser = 6,
    FailAcceptedByUser = 7,
    Pending = 8,
}

/// <param name="ItemId">The offer.</param>
public sealed record TransactionCompletedSignal(int ItemId, TransactionStatus TransactionResult);

/// <summary>Recommends a bundle after a level.</summary>
public sealed record RecommendBundleData(ShopItem Bundle) : IWindowContent
{
    public bool ShowableDuringEnviro { get; init; }

    public bool IgnoreDiscard { get; init; }

    public int Priority => Core.WindowsPriorities.StartingBundle;
}

/// <summary>Offers the currency that the player lacks.</summary>
public sealed record CurrencyOfferWindowData(InGameCurrencyPrice PriceToPay) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => Core.WindowsPriorities.CurrencyOffer;
}

/// <summary>Presents a reward that deserves a window of its own.</summary>
public sealed record RewardItemWindowData(Item Item) : IWindowContent
{
    public bool ShowableDuringEnviro { get; init; }

    public bool IgnoreDiscard { get; init; }

    public int Priority => Core.WindowsPriorities.DefaultPriority;
}
