/*
 * Drives each purchase from its start to a final status. StartTransaction and RestoreNext both
 * lead to ProcessTransaction, which makes the purchase active and blocks input. Advance then saves
 * and runs one processor step, and the step's change of status calls Advance again, until a final
 * status leads to Complete. Complete frees the module, informs listeners and queues the next
 * waiting transaction. InitializeModule must run first, and resuming begins only with
 * OnGameStarted.
 */
namespace MorvaneWorld.Shop;

/// <summary>
/// Runs every purchase, one at a time, and saves it at each change of status. After a restart it resumes the saved ones and
/// matches them with the purchases that the store delivers again.
/// </summary>
public sealed class TransactionModule(
    Storage<ShopItem> offers,
    IInAppPurchasing store,
    CurrenciesTransactionProcessor currencies,
    RealMoneyTransactionProcessor realMoney,
    TransactionBackup backup,
    ISystemInformation system,
    ISyncedTimeSource time,
    IDelayedActionsRunner delayed,
    SignalBus signalBus) : IModule, ITransactionHandler, IDisposable
{
    private const float RestoreDelay = 0.25f;

    /// <summary>Pending payments older than this are discarded, so that the offer can be bought again.</summary>
    private static readonly TimeSpan PendingLifetime = TimeSpan.FromDays(3);

    private readonly BaseTransactionProcessor[] processors = [currencies, realMoney];

    /// <summary>Transactions to resume, in reverse order.</summary>
    private readonly List<Transaction> transactionsInRestoreProcess = [];

    /// <summary>The content of the backup file: running, waiting and pending transactions.</summary>
    private List<Transaction> transactionsInProgress = [];
    /// <summary>
    /// The transaction whose steps are running. While it is set, no other one is started or
    /// resumed.
    /// </summary>
    private Transaction? active;
    /// <summary>
    /// The key of the queued RestoreNext. While it is set, the ??= assignments do not queue a
    /// second one.
    /// </summary>
    private int? nextRestore;
    private bool hasGameStarted;

    public bool Initialized => store.Status > InAppPurchasingSystemStatus.InitializationInProgress;

    public int Priority => ModulesInitializationPriorities.TransactionModulePriority;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/TRANSACTION_MODULE";

    public bool IsBusy => active is not null || transactionsInRestoreProcess.Count > 0;

    public void InitializeModule()
    {
        // The backup is loaded and the handlers are attached before the store is initialised, so
        // that events raised by the store find both ready. The products must also be added before
        // that call.
        transactionsInProgress = backup.Load();
        foreach (var processor in processors)
            processor.TransactionStatusChange += Advance;
        store.PurchaseRestored += OnPurchaseRestored;
        store.LateFailure += OnLateFailure;
        signalBus.SubscribeOnce<OnGameStarted>(_ => true, _ => Restore());
        foreach (var offer in offers.Records)
        {
            if (offer.Price is RealMoneyPrice price && ProductOf(offer) is { } product)
                store.AddProduct(product, price.ProductType);
        }

        store.Initialize();
    }

    public void Buy(Purchasable offer, Action<bool> onResult)
    {
        // Subscribed before the start, because a refusal fires the signal while StartTransaction
        // is still running. The match is by offer, not by transaction.
        signalBus.SubscribeOnce<TransactionCompletedSignal>(
            signal => signal.ItemId == offer.Id, signal => onResult(signal.TransactionResult.SuccessfulCompletionResult()));
        StartTransaction(new Transaction(offer));
    }

    public void StartTransaction(Transaction transaction)
    {
        var offer = transaction.TransactionItem;
        if (active is not null)
        {
            signalBus.LogPurchase("Other transaction is in progress. Wait before starting new one.");
            // A second request for the offer that is already running is not refused. A refusal
            // would fire a signal with the same id, and the first caller would take it for the
            // result of the running purchase. Both callers receive that purchase's result instead.
            if (active.TransactionItem.Id != offer.Id)
                Refuse(offer);
            return;
        }

        signalBus.LogPurchase($"Purchase process triggered for: {offer.Id}");
        if (offer.Price is IRealMoneyPricing && store.Status.IsFailureStatus())
        {
            signalBus.LogPurchase("Purchase declined due to in app purchasing system initialization failure. Showing popup.");
            Refuse(offer);
            ShowPopup("UI/POPUP/IN_APP_INIT_FAIL/TITLE", store.Status.GetInfoForErrorStatus());
        }
        else if (transactionsInProgress.Exists(other => other.TransactionItem.Id == offer.Id))
        {
            // The list also holds transactions that wait to be resumed, not only those with the
            // status Pending. An offer can have just one unfinished purchase at a time through
            // this method.
            signalBus.LogPurchase($"Purchasing declined, previous purchase of {offer.Id} is still pending.");
            Refuse(offer);
            ShowPopup("UI/PANELS/TRANSACTION_INFO/PENDING_TITLE", Texts.Translate("UI/PANELS/TRANSACTION_INFO/PURCHASE_PENDING"));
        }
        else
        {
            // Set only once the purchase is accepted, and saved with it. A resumed purchase must
            // keep this value, because the server finds it by offer and time.
            transaction.CreationTime = time.LinuxMilliseconds;
            transaction.Status = TransactionStatus.Initialized;
            transactionsInProgress.Add(transaction);
            ProcessTransaction(transaction);
        }
    }

    public void Dispose()
    {
        if (nextRestore is { } key)
            delayed.StopAction(key);
    }

    private string? ProductOf(Purchasable offer) => (offer.Price as IRealMoneyPricing).GetStoreProductId(system);

    private BaseTransactionProcessor? ProcessorFor(Transaction transaction) =>
        Array.Find(processors, processor => processor.CanProcessTransaction(transaction));

    /// <summary>
    /// Leaves active and the backup alone. The status in the signal makes a waiting Buy call back
    /// with false.
    /// </summary>
    private void Refuse(Purchasable offer) => signalBus.SafeFire(new TransactionCompletedSignal(offer.Id, TransactionStatus.FailedToComplete));

    private void ShowPopup(string titleTerm, string text)
    {
        var popup = new TitleDescriptionButtonPopupTemplateWindow.Content();
        popup.Add(PopupProperty.Header, Texts.Translate(titleTerm))
            .Add(PopupProperty.Text01, text)
            .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/OK"))
            .Add(PopupProperty.AcceptButton, () => signalBus.SafeFire(new CloseWindow(popup)));
        signalBus.SafeFire(new ShowWindow(popup, hideCurrentWindow: true));
    }

    private void ProcessTransaction(Transaction transaction)
    {
        var offer = transaction.TransactionItem;
        if (ProcessorFor(transaction) is not { } processor)
        {
            // Nothing is active and no input is blocked yet, so this goes directly to Complete and
            // not through Advance.
            signalBus.LogPurchase($"There is no processor for transaction with {offer.Price?.GetType().FullName} currency.");
            transaction.Status = TransactionStatus.FailedToComplete;
            Complete(transaction);
            return;
        }

        // Set before Advance, because steps can finish within the call, and Complete must be the
        // last to change it.
        active = transaction;
        signalBus.SafeFire(new PreventGUIBack(this));
        signalBus.SafeFire(new BlockInput(this));
        signalBus.LogPurchase($"Purchase processor {processor.GetType().FullName} activated for: {offer.Id}");
        Advance(transaction);
    }

    /// <summary>Saves before the next step, so that a restart continues at the current status.</summary>
    private void Advance(Transaction transaction)
    {
        backup.Save(transactionsInProgress);
        signalBus.LogPurchase($"Transaction status changed to: {transaction.Status}");
        if (transaction.Status.IsCompletedStatus() || transaction.Status.IsFinalStatus())
        {
            // The result may be queued behind another window, which the player must be able to close with Escape.
            signalBus.SafeFire(new UnblockInput(this));
            signalBus.SafeFire(new AllowGUIBack(this));
        }

        // A step that ends at once re-enters Advance before it returns, so nothing should follow
        // this call. An affordable in-game purchase passes through here with the statuses 1, 2, 3,
        // 4 and 6.
        if (transaction.Status.IsFinalStatus())
            Complete(transaction);
        else
            ProcessorFor(transaction)!.ProcessTransactionStep(transaction);
    }

    private void Complete(Transaction transaction)
    {
        // Cleared before the signal is fired, so that a listener can start another purchase from
        // its handler.
        active = null;
        // A pending transaction stays in the list and in the backup. It blocks a new purchase of
        // its offer until the store delivers it, reports a late failure, or its lifetime has
        // passed at a later start.
        if (transaction.Status != TransactionStatus.Pending)
            Discard(transaction);
        signalBus.SafeFire(new TransactionCompletedSignal(transaction.TransactionItem.Id, transaction.Status));
        signalBus.LogPurchase($"Transaction for: {transaction.TransactionItem.Id} finalized with status: {transaction.Status}.");
        if (transactionsInRestoreProcess.Count > 0)
            nextRestore ??= delayed.QueueAction(RestoreNext, RestoreDelay);
    }

    private void Discard(Transaction transaction)
    {
        transactionsInProgress.Remove(transaction);
        transactionsInRestoreProcess.Remove(transaction);
        backup.Save(transactionsInProgress);
    }

    private void Restore()
    {
        hasGameStarted = true;
        if (transactionsInProgress.Count > 0)
            signalBus.LogPurchase($"Found {transactionsInProgress.Count} transactions to restore. Initiating processing.");

        // The state of store purchases is unknown without the store, so they are resumed at a later start.
        transactionsInRestoreProcess.AddRange(transactionsInProgress.Where(saved =>
            !(realMoney.CanProcessTransaction(saved) && store.Status.IsFailureStatus())));
        // Must come before the removal of old pending payments: a match changes the status from
        // Pending to ProcessedByClient, so a purchase that has been paid is not discarded for its
        // age.
        MatchDeliveredPurchases();
        // Also those from the future, where a wrong date has put them.
        transactionsInRestoreProcess.FindAll(saved => saved.Status == TransactionStatus.Pending
            && Math.Abs(time.LinuxMilliseconds - saved.CreationTime) > PendingLifetime.TotalMilliseconds).ForEach(Discard);
        RestoreNext();
    }

    private void RestoreNext()
    {
        nextRestore = null;
        // A purchase may have been started during the delay. Its Complete queues this method
        // again, so the waiting transactions are not forgotten.
        if (active is not null)
            return;
        if (transactionsInRestoreProcess is not [.., var next])
        {
            signalBus.LogPurchase("No more transactions in progress detected - restore check finished.");
            return;
        }

        transactionsInRestoreProcess.Remove(next);
        ProcessTransaction(next);
    }

    private void OnPurchaseRestored()
    {
        // Until the game has started, deliveries are left with the store, and Restore collects
        // them.
        if (!hasGameStarted)
            return;
        MatchDeliveredPurchases();
        nextRestore ??= delayed.QueueAction(RestoreNext, RestoreDelay);
    }

    private void OnLateFailure(string product)
    {
        // Only a transaction that was left pending is affected; a running one gets its failure
        // through its own callback. The signal tells listeners that the purchase has ended, and no
        // window is shown.
        var pending = transactionsInProgress.Find(one =>
            one.Status == TransactionStatus.Pending && ProductOf(one.TransactionItem) == product);
        if (pending is null)
            return;
        Discard(pending);
        signalBus.SafeFire(new TransactionCompletedSignal(pending.TransactionItem.Id, TransactionStatus.FailAcceptedByUser));
    }

    /// <summary>Sends paid purchases to the server, but no pending receipts, because the server's refusal would be final.</summary>
    private void MatchDeliveredPurchases()
    {
        var delivered = store.GetRestoredProductEventArgs();
        foreach (var purchase in delivered.Where(purchase => StoreReceipt.Read(purchase.Receipt) is not { IsPending: true }))
        {
            // The receipt of the active transaction is skipped, because its own steps are already
            // handling it. A purchase without a matching transaction or offer is passed over too.
            if (purchase.Receipt == active?.Receipt || TransactionFor(purchase) is not { } transaction)
                continue;
            // With the same receipt the transaction is already signed, and signing it again would
            // report the purchase to analytics twice.
            if (transaction.Receipt != purchase.Receipt)
                realMoney.SignWithReceipt(transaction, purchase);
            // Also sets back a transaction that had come further. One saved as ProcessedByServer
            // goes from 3 to 2, and the server's answer that it already succeeded returns it to 3
            // without sending the receipt again.
            transaction.Status = TransactionStatus.ProcessedByClient;
            if (!transactionsInRestoreProcess.Contains(transaction))
                transactionsInRestoreProcess.Add(transaction);
            signalBus.LogPurchase($"Detected transaction in progress: {transaction.TransactionItem.Id}");
        }

        delivered.Clear();
    }

    /// <summary>Returns the transaction with this receipt, otherwise one waiting for the product, otherwise a new one.</summary>
    private Transaction? TransactionFor(PurchaseEvent purchase)
    {
        // The receipt is compared first because it identifies one purchase, while a product can
        // match several. The second search finds those without a receipt, such as after a timeout.
        // It leaves out the active transaction, which gets its receipt from its own callback.
        var saved = transactionsInProgress.Find(one => one.Receipt == purchase.Receipt)
            ?? transactionsInProgress.Find(one =>
                one != active && one.Receipt.Length == 0 && ProductOf(one.TransactionItem) == purchase.ProductId);
        if (saved is not null || offers.Records.FirstOrDefault(item => ProductOf(item) == purchase.ProductId) is not { } offer)
            return saved;

        // The creation time identifies the purchase at the server, so it must be unique.
        var created = new Transaction(offer) { CreationTime = time.LinuxMilliseconds + transactionsInProgress.Count };
        // Raises the count used for the next creation time. With an empty list, two deliveries in
        // the same millisecond t get t + 0 and t + 1.
        transactionsInProgress.Add(created);
        return created;
    }
}
