/*
 * Passes purchases to the store service and routes its answers back. Products must be added before
 * Initialize hands them over, and OnInitialized then supplies the controller that purchases,
 * confirmations and metadata need. InitiatePurchase keeps its callbacks in running, where
 * ProcessPurchase and OnPurchaseFailed claim them by product id through TakeRunning. Unclaimed
 * answers go to the restored list or to LateFailure.
 */
using MorvaneWorld.Analytics;
using static MorvaneWorld.Shop.InAppPurchasingSystemStatus;

namespace MorvaneWorld.Shop;

/// <summary>Wraps the store service: runs one purchase at a time, and collects purchases without a waiting caller.</summary>
public sealed class InAppPurchasingSystem(IStorePurchasing service, ISystemInformation system, SignalBus signalBus)
    : IInAppPurchasing, IStoreControllerAdapter, IStoreListener
{
    private readonly List<ProductDefinition> products = [];
    private readonly List<PurchaseEvent> restored = [];
    /// <summary>
    /// Stays null until initialization has succeeded. The methods that need the store test this
    /// field, not Status.
    /// </summary>
    private IStoreController? controller;
    private RunningPurchase? running;

    public event Action<InAppPurchasingSystemStatus>? StatusChange;

    public event Action<bool>? DialogToggled;

    public event Action? PurchaseRestored;

    public event Action<string>? LateFailure;

    public InAppPurchasingSystemStatus Status { get; private set; }

    public List<PurchaseEvent> GetRestoredProductEventArgs() => restored;

    public void AddProduct(string productId, ProductType productType)
    {
        if (Status == NotSetUp)
            products.Add(new(productId, productType));
        else
            signalBus.SafeFire(new LogSignal($"You cannot add products when system status is {Status}. Do it in {NotSetUp} status."));
    }

    public void Initialize()
    {
        // The status must change first, because an answer that arrives inside the service call is
        // ignored in any other status.
        ChangeStatus(InitializationInProgress);
        service.Initialize(this, products);
    }

    public void InitiatePurchase(string productId, Action<PurchaseEvent> onSuccess, Action<PurchaseFailureReason> onFailure)
    {
        if (controller is null)
        {
            signalBus.LogPurchase($"You cannot purchase products when system status is {Status}. Do it in {SuccessfullyInitialized} status.");
            return;
        }

        // Stored before the call, because the store can fail a purchase before returning, as
        // PretendStore does for an unknown product. A new purchase replaces a running one, and an
        // answer for the replaced product then counts as unclaimed.
        running = new(productId, onSuccess, onFailure);
        controller.InitiatePurchase(productId);
    }

    public void FinalizePendingPurchase(string receipt)
    {
        if (controller is null)
            return;
        controller.ConfirmPendingPurchase(receipt);
        signalBus.LogPurchase("Finalizing pending purchase completed.");
    }

    public void FinalizePurchase()
    {
        // Only the callbacks are dropped. If the store answers later, the purchase is treated as
        // restored or as a late failure.
        running = null;
        signalBus.LogPurchase("Finalizing purchase process completed.");
    }

    /// <summary>
    /// The placeholder is returned when the price has no product id for this system, when there is
    /// no controller yet, or when the store does not know the id.
    /// </summary>
    public ProductMetadata GetProductMetadata(IRealMoneyPricing price) =>
        (price.GetStoreProductId(system) is { } id ? controller?.FindMetadata(id) : null) ?? ProductMetadata.NotAvailableProductMetadata;

    void IStoreListener.OnInitialized(IStoreController storeController)
    {
        // Answers count only while initialization is in progress, so a repeated one cannot replace
        // the controller or the status.
        if (!IsInitializing())
            return;
        // Set before the status changes, so that StatusChange handlers can already read metadata
        // or start a purchase.
        controller = storeController;
        ChangeStatus(SuccessfullyInitialized);
    }

    void IStoreListener.OnInitializeFailed(InitializationFailureReason reason)
    {
        if (!IsInitializing())
            return;
        signalBus.LogPurchase($"In app purchasing initialization failed. Reason: {reason}.");
        ChangeStatus(reason.GetStatusForError());
    }

    void IStoreListener.OnDialogToggled(bool isOpen) => DialogToggled?.Invoke(isOpen);

    void IStoreListener.ProcessPurchase(PurchaseEvent purchase)
    {
        if (TakeRunning(purchase.ProductId) is { } asked)
        {
            asked.OnSuccess(purchase);
            return;
        }

        signalBus.LogPurchase("Purchase triggered by system - possible restore initialized.");
        // Added before the event, so that its handlers find the purchase in the list.
        restored.Add(purchase);
        PurchaseRestored?.Invoke();
    }

    void IStoreListener.OnPurchaseFailed(string productId, PurchaseFailureReason reason)
    {
        signalBus.SafeFire(new LogSignal($"{productId} - purchase failed. Reason: {reason}."));
        if (TakeRunning(productId) is { } asked)
            asked.OnFailure(reason);
        else
            LateFailure?.Invoke(productId);
    }

    /// <summary>
    /// Clears running before the callback is invoked, so the callback can start another purchase
    /// without losing it, and a repeated answer does not reach the same caller twice. An answer for
    /// another product returns null and leaves the running purchase waiting.
    /// </summary>
    private RunningPurchase? TakeRunning(string productId)
    {
        if (running is not { } asked || asked.ProductId != productId)
            return null;
        running = null;
        return asked;
    }

    private bool IsInitializing()
    {
        if (Status != InitializationInProgress)
            signalBus.LogPurchase("Call initialize method first!");
        return Status == InitializationInProgress;
    }

    private void ChangeStatus(InAppPurchasingSystemStatus status)
    {
        Status = status;
        StatusChange?.Invoke(status);
    }

    private sealed record RunningPurchase(string ProductId, Action<PurchaseEvent> OnSuccess, Action<PurchaseFailureReason> OnFailure);
}
