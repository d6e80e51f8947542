/*
 * Completes initialization and purchases synchronously in memory, calling StatusChange or
 * onSuccess before the method returns.
 */
namespace MorvaneWorld.Shop;

/// <summary>Sells everything at once, without a store. For the gallery: the server refuses its receipt.</summary>
public sealed class FakeInAppPurchasingSystem : IInAppPurchasing, IStoreControllerAdapter, IShopProvider
{
    public event Action<InAppPurchasingSystemStatus>? StatusChange;

    /// <summary>
    /// The empty accessors discard subscribers, which is enough because this class never raises the
    /// event.
    /// </summary>
    public event Action<bool>? DialogToggled { add { } remove { } }

    public event Action? PurchaseRestored { add { } remove { } }

    public event Action<string>? LateFailure { add { } remove { } }

    public InAppPurchasingSystemStatus Status { get; private set; }

    public StoreType StoreType => StoreType.Fake;

    /// <summary>
    /// Creates a new list for each call, so removing entries from it affects nothing else.
    /// </summary>
    public List<PurchaseEvent> GetRestoredProductEventArgs() => [];

    /// <summary>
    /// Gives each product the same price, 1 hundredth or 0.01, and an empty title.
    /// </summary>
    public ProductMetadata GetProductMetadata(IRealMoneyPricing price) => PretendStore.Describe("", hundredths: 1);

    public void Initialize()
    {
        Status = InAppPurchasingSystemStatus.SuccessfullyInitialized;
        StatusChange?.Invoke(Status);
    }

    /// <summary>
    /// The callback runs inside this call, so the caller's state must be ready beforehand.
    /// onFailure is never used.
    /// </summary>
    public void InitiatePurchase(string productId, Action<PurchaseEvent> onSuccess, Action<PurchaseFailureReason> onFailure) =>
        onSuccess(new(productId, "fake receipt from fake system"));

    public void AddProduct(string productId, ProductType productType)
    {
    }

    public void FinalizePendingPurchase(string receipt)
    {
    }

    public void FinalizePurchase()
    {
    }
}
