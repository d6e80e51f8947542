namespace MorvaneWorld.Shop;

public enum InAppPurchasingSystemStatus
{
    NotSetUp = 0,
    InitializationInProgress = 1,
    SuccessfullyInitialized = 2,
    FailedToInitialize_PurchasingUnavailable = 3,
    FailedToInitialize_NoProductsAvailable = 4,
    FailedToInitialize_AppNotKnown = 5,
}

/// <summary>The game's only contact with the store.</summary>
public interface IInAppPurchasing
{
    event Action<InAppPurchasingSystemStatus>? StatusChange;

    /// <summary>The store's own dialog has opened (true) or closed.</summary>
    event Action<bool>? DialogToggled;

    /// <summary>A purchase without a waiting caller has been added to the restore list.</summary>
    event Action? PurchaseRestored;

    /// <summary>The purchase of this product has failed without a waiting caller.</summary>
    event Action<string>? LateFailure;

    InAppPurchasingSystemStatus Status { get; }

    /// <summary>The restore list itself: the caller removes what it takes.</summary>
    List<PurchaseEvent> GetRestoredProductEventArgs();

    void AddProduct(string productId, ProductType productType);

    void Initialize();

    void InitiatePurchase(string productId, Action<PurchaseEvent> onSuccess, Action<PurchaseFailureReason> onFailure);

    /// <summary>Confirms exactly the purchase with this receipt.</summary>
    void FinalizePendingPurchase(string receipt);

    /// <summary>Stops waiting for the running purchase without confirming it.</summary>
    void FinalizePurchase();
}

public interface IStoreControllerAdapter
{
    ProductMetadata GetProductMetadata(IRealMoneyPricing price);
}

public interface IShopProvider
{
    StoreType StoreType { get; }
}

public sealed class ShopProvider(ISystemInformation system) : IShopProvider
{
    public StoreType StoreType { get; } = PriceExtension.GetStoreForSystem(system);
}

public static class PurchasingErrorInfoExtension
{
    public static bool IsFailureStatus(this InAppPurchasingSystemStatus status) =>
        status > InAppPurchasingSystemStatus.SuccessfullyInitialized;

    public static InAppPurchasingSystemStatus GetStatusForError(this InitializationFailureReason reason) => reason switch
    {
        InitializationFailureReason.PurchasingUnavailable => InAppPurchasingSystemStatus.FailedToInitialize_PurchasingUnavailable,
        InitializationFailureReason.NoProductsAvailable => InAppPurchasingSystemStatus.FailedToInitialize_NoProductsAvailable,
        InitializationFailureReason.AppNotKnown => InAppPurchasingSystemStatus.FailedToInitialize_AppNotKnown,
        _ => throw new NotSupportedException($"{reason} is not supported!."),
    };

    public static string GetInfoForErrorStatus(this InAppPurchasingSystemStatus status) => Texts.Translate(status switch
    {
        InAppPurchasingSystemStatus.FailedToInitialize_PurchasingUnavailable => "UI/POPUP/IN_APP_INIT_FAIL/PURCHASING_UNAVAILABLE",
        InAppPurchasingSystemStatus.FailedToInitialize_NoProductsAvailable => "UI/POPUP/IN_APP_INIT_FAIL/NO_PRODUCTS_AVAILABLE",
        InAppPurchasingSystemStatus.FailedToInitialize_AppNotKnown => "UI/POPUP/IN_APP_INIT_FAIL/APP_NOT_KNOWN",
        _ => throw new NotSupportedException($"{status} is not supported!."),
    });
}
