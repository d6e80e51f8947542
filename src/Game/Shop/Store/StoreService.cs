namespace MorvaneWorld.Shop;

// The contract of an in-app purchase service. PretendStore is the only one on the desktop.

public enum InitializationFailureReason
{
    PurchasingUnavailable = 0,
    NoProductsAvailable = 1,
    AppNotKnown = 2,
}

public enum PurchaseFailureReason
{
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
}

public sealed record ProductDefinition(string Id, ProductType Type);

public sealed record ProductMetadata(string LocalizedPriceString, string LocalizedTitle, string IsoCurrencyCode, decimal LocalizedPrice)
{
    public static ProductMetadata NotAvailableProductMetadata { get; } = new("N/A", "", "USD", 0);
}

public sealed record PurchaseEvent(string ProductId, string Receipt)
{
    /// <summary>Keeps the receipt out of logs.</summary>
    public override string ToString() => ProductId;
}

public interface IStorePurchasing
{
    void Initialize(IStoreListener storeListener, IReadOnlyList<ProductDefinition> products);
}

public interface IStoreController
{
    ProductMetadata? FindMetadata(string productId);

    void InitiatePurchase(string productId);

    /// <summary>Until it is called, the purchase is delivered again at every start.</summary>
    void ConfirmPendingPurchase(string receipt);
}

/// <summary>Called on the main thread.</summary>
public interface IStoreListener
{
    void OnInitialized(IStoreController storeController);

    void OnInitializeFailed(InitializationFailureReason reason);

    void OnDialogToggled(bool isOpen);

    void ProcessPurchase(PurchaseEvent purchase);

    void OnPurchaseFailed(string productId, PurchaseFailureReason reason);
}
