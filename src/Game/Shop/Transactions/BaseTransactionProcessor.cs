using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

/// <summary>
/// The steps of one kind of purchase. <see cref="TransactionModule"/> runs the step of the current status, and each step ends,
/// immediately or later, with one call of <see cref="ChangeStatus"/>.
/// <code>
/// status                    in-game currency          real money                    next
/// 1 Initialized             can the player afford it  the store's dialog            2, 5; real money also 8
/// 2 ProcessedByClient       the server sells          the server checks the receipt 3, 5; 7 for a receipt paid earlier
/// 3 ProcessedByServer       refresh                   confirm to the store, refresh 4
/// 4 SuccessfullyCompleted   banner                    success window                6
/// 5 FailedToComplete        failure window            failure window                7
/// </code>
/// </summary>
public abstract class BaseTransactionProcessor(IClientWorker client, IPlayerWallet wallet, IPlayerInventory inventory, SignalBus signalBus)
{
    public event Action<Transaction>? TransactionStatusChange;

    protected IClientWorker Client => client;

    protected IPlayerWallet Wallet => wallet;

    protected SignalBus SignalBus => signalBus;

    public abstract bool CanProcessTransaction(Transaction transaction);

    public abstract void ProcessTransactionStep(Transaction transaction);

    protected static string Translate(string term) => Texts.Translate("UI/PANELS/TRANSACTION_INFO/" + term);

    protected void ChangeStatus(Transaction transaction, TransactionStatus status, string logLine)
    {
        signalBus.LogPurchase(logLine);
        transaction.Status = status;
        TransactionStatusChange?.Invoke(transaction);
    }

    protected void Fail(Transaction transaction, string description, string logLine)
    {
        transaction.StatusDescription = description;
        ChangeStatus(transaction, TransactionStatus.FailedToComplete, logLine);
    }

    protected void RequestStatus(Transaction transaction, Action<int> onStatus) => client.Send<GetTransactionStatusResponse>(
        new GetTransactionStatusRequest(transaction.TransactionItem.Id, transaction.CreationTime), signalBus, response =>
            onStatus(response.Status));

    /// <summary>Fetches wallet, inventory, equipment and stations, and waits for each of the four once.</summary>
    protected void RefreshPlayer(Transaction transaction, string step)
    {
        var missing = 4;
        Await<MethodMessage<GetPlayerInfoResponse>>();
        Await<PlayerInventorySynchronizedSignal>();
        Await<PlayerEquipmentSynchronizedSignal>();
        Await<PlayerBrewersSynchronized>();
        wallet.RequestWalletRefresh();
        inventory.RequestInventorySynchronization();
        inventory.RequestEquipmentSynchronization();
        inventory.RequestAlchemySynchronization();

        void Await<T>() => signalBus.SubscribeOnce<T>(_ => true, _ =>
        {
            if (--missing == 0)
                ChangeStatus(transaction, TransactionStatus.SuccessfullyCompleted, $"{step} - Synchronization Completed, Purchase Finalized");
        });
    }

    protected void ShowFailureWindow(Transaction transaction, string step)
    {
        signalBus.LogPurchase($"{step} - Popup with failure info opened.");
        ShowResult(
            new(Translate("FAILURE_TITLE"), transaction.StatusDescription),
            () => ChangeStatus(transaction, TransactionStatus.FailAcceptedByUser, $"{step} - Failure accepted by user, popup closed."));
    }

    /// <param name="onEnded">Called when the window has been closed, or discarded before it could open.</param>
    protected void ShowResult(TransactionInfoWindowData content, Action onEnded)
    {
        IDisposable? closed = null, dropped = null;
        closed = signalBus.Subscribe<WindowClosed>(signal => End(signal.Content));
        dropped = signalBus.Subscribe<WindowDropped>(signal => End(signal.Content));
        signalBus.SafeFire(new ShowWindow(content, hideCurrentWindow: true));

        void End(IWindowContent ended)
        {
            if (!ReferenceEquals(ended, content))
                return;
            closed?.Dispose();
            dropped?.Dispose();
            onEnded();
        }
    }
}
