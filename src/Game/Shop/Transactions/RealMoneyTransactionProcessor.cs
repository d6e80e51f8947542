/*
 * Takes a real-money purchase from the server's one-time check through the store's dialog and the
 * validation of the receipt to the success or failure window. TransactionModule calls
 * ProcessTransactionStep for the current status, and the callbacks of a step change that status,
 * which brings the next call. The module also calls SignWithReceipt for purchases that the store
 * delivers outside the dialog, and these enter at the validation step. The receipt kept in the
 * Transaction links the steps: validation sends it to the server, and FinalizePendingPurchase
 * passes it back to the store.
 */
using System.Globalization;
using System.Text;
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;
using static MorvaneWorld.Protocol.GetTransactionStatusResponse;
using static MorvaneWorld.Shop.TransactionStatus;

namespace MorvaneWorld.Shop;

/// <summary>
/// Buys through the store. A store purchase is confirmed only after the server has granted or clearly refused it; otherwise it
/// stays unconfirmed and is delivered again at the next start.
/// </summary>
public sealed class RealMoneyTransactionProcessor(
    IInAppPurchasing store,
    IStoreControllerAdapter products,
    IShopProvider provider,
    ISystemInformation system,
    IShopItemDataSource dataSource,
    IDelayedActionsRunner delayed,
    IClientWorker client,
    IPlayerWallet wallet,
    IPlayerInventory inventory,
    SignalBus signalBus) : BaseTransactionProcessor(client, wallet, inventory, signalBus)
{
    /// <summary>In seconds, not counting the time while the store's dialog is open.</summary>
    public const float InAppTimeout = 15f;

    private const string InvokeStep = "Invoke In App Purchase Step - ";
    private const string ValidateStep = "Validate Receipt Step - ";

    public override bool CanProcessTransaction(Transaction transaction) => transaction.TransactionItem.Price is IRealMoneyPricing;

    public override void ProcessTransactionStep(Transaction transaction)
    {
        switch (transaction.Status)
        {
            case Initialized:
                InvokeInAppPurchaseStep(transaction);
                break;
            case ProcessedByClient:
                ValidateReceiptStep(transaction);
                break;
            case ProcessedByServer:
                // The server has granted the items by now, so the store need not deliver the
                // purchase again. If the game stops during the refresh, the resumed step confirms
                // once more with the receipt from the backup.
                store.FinalizePendingPurchase(transaction.Receipt);
                SignalBus.LogPurchase("Finalize In App Purchase Step - Inventory Synchronization");
                RefreshPlayer(transaction, "Finalize In App Purchase Step");
                break;
            case SuccessfullyCompleted:
                ShowRealMoneyPurchaseSuccessWindowStep(transaction);
                break;
            case FailedToComplete:
                ShowFailureWindow(transaction, "Show Real Money Purchase Failure Window Step");
                break;
        }
    }

    /// <summary>Adds the receipt of a paid purchase to its transaction, and reports it to analytics.</summary>
    public void SignWithReceipt(Transaction transaction, PurchaseEvent purchase)
    {
        var offer = transaction.TransactionItem;
        // The offer must have a real-money price, or the cast throws. The callers ensure it by
        // coming from a step of this processor or by having matched the offer to a store product
        // or receipt.
        var product = products.GetProductMetadata((IRealMoneyPricing)offer.Price!);
        transaction.Receipt = purchase.Receipt;
        transaction.ShopName = provider.StoreType.ToString();
        transaction.PricePaid = BuyShopInAppBundleRequestModel.InHundredths(product.LocalizedPrice);
        transaction.IsoCurrencyCode = product.IsoCurrencyCode;
        // The transaction is already signed at this point, so an unreadable receipt costs only the
        // analytics event and can still be sent to the server.
        if (StoreReceipt.Read(purchase.Receipt) is not { } receipt)
        {
            SignalBus.LogPurchase(InvokeStep + "Failed to create BusinessEvent from an unreadable receipt");
            return;
        }

        SignalBus.SafeFire(new BusinessEvent
        {
            ProductId = purchase.ProductId,
            TransactionId = receipt.TransactionID,
            Amount = (float)product.LocalizedPrice,
            Currency = product.IsoCurrencyCode,
            ItemType = offer.GetType().Name,
            ItemId = offer.Id.ToString(CultureInfo.InvariantCulture),
            CartType = transaction.ShopName,
            ReceiptPayload = receipt.Payload,
            Signature = receipt.Signature,
        });
    }

    private static string Describe(PurchaseFailureReason reason) => reason switch
    {
        PurchaseFailureReason.PurchasingUnavailable => Texts.Translate("UI/POPUP/IN_APP_INIT_FAIL/TITLE"),
        PurchaseFailureReason.ExistingPurchasePending => Translate("OTHER_PURCHASE_IN_PROGRESS"),
        PurchaseFailureReason.ProductUnavailable => Translate("PRODUCT_UNAVAILABLE"),
        PurchaseFailureReason.SignatureInvalid => Translate("SIGNATURE_INVALID"),
        PurchaseFailureReason.UserCancelled => Translate("PURCHASE_CANCELLED"),
        PurchaseFailureReason.PaymentDeclined => Translate("PAYMENT_DECLINDED"),
        PurchaseFailureReason.DuplicateTransaction => Translate("ONE_TIME_ALREADY_OWNED"),
        _ => Translate("UNKOWN_REASON"),
    };

    /// <summary>
    /// Runs before the store is asked, so an offer that the server lists as a one-time bundle fails
    /// before the player can pay for it.
    /// </summary>
    private void InvokeInAppPurchaseStep(Transaction transaction) =>
        Client.Send<GetOneTimeShopBundlesResponse>(new GetOneTimeShopBundlesRequest(), SignalBus, response =>
        {
            var id = transaction.TransactionItem.Id;
            if (!response.OneTimeShopBundles.Contains(id))
            {
                AskStore(transaction);
                return;
            }

            Fail(
                transaction,
                Translate("ONE_TIME_ALREADY_OWNED"),
                $"{InvokeStep}Error: Trying to purchase on time purchasable item once again: {id}");
        });

    /// <summary>
    /// Waits for whichever comes first: success, failure or timeout. Each of the three calls
    /// StopWaiting before anything else, so neither the timer nor the dialog subscription outlives
    /// the wait.
    /// </summary>
    private void AskStore(Transaction transaction)
    {
        var offer = transaction.TransactionItem;
        var timeout = 0;
        // The timer and the subscription are in place before InitiatePurchase, so that a store
        // which answers or opens its dialog during that call finds both ready.
        timeout = delayed.QueueAction(OnTimeout, InAppTimeout);
        store.DialogToggled += OnDialogToggled;
        SignalBus.LogPurchase($"{InvokeStep}Initiating InApp purchase for: {offer.Id}");
        store.InitiatePurchase((offer.Price as IRealMoneyPricing).GetStoreProductId(system) ?? "", OnSuccess, OnFailure);

        void OnDialogToggled(bool isOpen)
        {
            // Opening the dialog stops the countdown, and closing it starts a full new one. If it
            // opens after 10 seconds, the player has 15 seconds again once it closes, not the
            // remaining 5. The local variable must take the new key, or StopWaiting would stop the
            // wrong action.
            delayed.StopAction(timeout);
            if (!isOpen)
                timeout = delayed.QueueAction(OnTimeout, InAppTimeout);
        }

        void StopWaiting()
        {
            delayed.StopAction(timeout);
            store.DialogToggled -= OnDialogToggled;
        }

        // A timeout is not treated as a failure, because the payment may still go through. The
        // transaction stays in the backup as pending, where a purchase delivered later can be
        // matched with it.
        void OnTimeout()
        {
            StopWaiting();
            SignalBus.LogPurchase($"{InvokeStep}Timeout for purchase: {offer.Id}.");
            store.FinalizePurchase();
            LeavePending(transaction);
        }

        void OnSuccess(PurchaseEvent purchase)
        {
            StopWaiting();
            // A receipt with an open payment is not stored in the transaction and not sent to the
            // server. Receipt stays empty, and this is what lets TransactionModule match the later
            // delivery by its product.
            if (StoreReceipt.Read(purchase.Receipt) is { IsPending: true })
            {
                LeavePending(transaction);
                return;
            }

            SignWithReceipt(transaction, purchase);
            ChangeStatus(transaction, ProcessedByClient, $"{InvokeStep}Purchase successfully processed by client: {offer.Id}");
        }

        void OnFailure(PurchaseFailureReason reason)
        {
            StopWaiting();
            Fail(transaction, Describe(reason), $"{InvokeStep}Error: {reason}");
        }
    }

    /// <summary>
    /// Unlike ShowResult, this does not wait for the window to close. The status changes at once,
    /// so the module is free for another purchase while the message is still shown.
    /// </summary>
    private void LeavePending(Transaction transaction)
    {
        SignalBus.SafeFire(
            new ShowWindow(new TransactionInfoWindowData(Translate("PENDING_TITLE"), Translate("PURCHASE_PROCESSING")), hideCurrentWindow: true));
        ChangeStatus(transaction, Pending, $"{InvokeStep}Purchase returned pending status for: {transaction.TransactionItem.Id}");
    }

    private void ValidateReceiptStep(Transaction transaction)
    {
        // Without a receipt there is nothing to validate or to confirm, so the transaction fails
        // and the store is left untouched.
        if (transaction.Receipt.Length == 0)
        {
            Reject(transaction, isCertain: false, "Empty receipt, transaction invalid.");
            return;
        }

        SignalBus.LogPurchase(ValidateStep + "Sending transaction status request.");
        // The same purchase can come here more than once, from the backup or by a new delivery.
        // The receipt is sent only if the server does not know the transaction; otherwise its
        // earlier verdict is taken over. An unlisted code is no verdict, so the store purchase
        // stays unconfirmed.
        RequestStatus(transaction, status =>
        {
            if (status == TRANSACTION_NOT_FOUND)
                SendReceipt(transaction);
            else if (status == TRANSACTION_SUCCESS)
                ChangeStatus(transaction, ProcessedByServer, ValidateStep + "Server already validated purchase, success returned.");
            else if (status == TRANSACTION_INVALID)
                Reject(transaction, isCertain: true, "Server already invalidated purchase, failure returned.");
            else
                Reject(transaction, isCertain: false, $"Error: Status code {status} is not supported.");
        });
    }

    private void SendReceipt(Transaction transaction)
    {
        var offer = transaction.TransactionItem;
        var request = new BuyShopInAppBundleRequest(new()
        {
            BundleId = offer.Id,
            ShopName = transaction.ShopName.Length > 0 ? transaction.ShopName : system.System.ToString(),
            Receipt = Encoding.ASCII.GetBytes(transaction.Receipt),
            Timestamp = transaction.CreationTime,
            Price = transaction.PricePaid,
            Quantity = offer.Quantity,
            IsoCurrencyCode = transaction.IsoCurrencyCode.Length > 0 ? transaction.IsoCurrencyCode : "unknown",
        });
        SignalBus.LogPurchase(ValidateStep + "Receipt validation initiated.");
        Client.Send<BuyShopInAppBundleResponse>(request, SignalBus, response =>
        {
            // Must be checked before Result: an answer about another bundle says nothing about
            // this receipt, whether it grants or refuses.
            if (response.First != offer.Id)
            {
                Reject(transaction, isCertain: false, "Failure: Server answered for another bundle.");
            }
            else if (response.Result)
            {
                ChangeStatus(transaction, ProcessedByServer, $"{ValidateStep}Receipt successfully validated by server - BundleId={offer.Id}.");
            }
            else if (response.Second == BuyShopInAppBundleResponse.AlreadyPaid)
            {
                // The player received the items during an earlier run, so nothing is shown.
                store.FinalizePendingPurchase(transaction.Receipt);
                // This status is final, so both the refresh and the failure window are skipped. A
                // caller waiting in Buy receives false.
                ChangeStatus(transaction, FailAcceptedByUser, ValidateStep + "Receipt was paid earlier, purchase confirmed.");
            }
            else
            {
                Reject(transaction, isCertain: true, "Failure: Server invalidated receipt.");
            }
        });
    }

    /// <summary>
    /// The transaction fails in both cases; isCertain decides only about the store. A clear refusal
    /// confirms the purchase, which ends its delivery. An uncertain one leaves it unconfirmed, so
    /// the next start delivers it again and TransactionModule can create a new transaction for it.
    /// </summary>
    private void Reject(Transaction transaction, bool isCertain, string logLine)
    {
        if (isCertain)
            store.FinalizePendingPurchase(transaction.Receipt);
        Fail(transaction, Translate("INVALID_RECEIPT"), ValidateStep + logLine);
    }

    private void ShowRealMoneyPurchaseSuccessWindowStep(Transaction transaction)
    {
        const string step = "Show Real Money Purchase Success Window Step - ";
        var offer = transaction.TransactionItem;
        var description = dataSource.GetPurchasableName(offer);
        if (offer.GetTypeID == ItemTypeIds.Currencies)
            description += " " + Texts.Translate("UI/PANELS/SHOP/HARD_CURRENCY");
        SignalBus.LogPurchase(step + "Popup with success info opened.");
        // The transaction stays at SuccessfullyCompleted until the window has been closed or
        // dropped. If the game stops before that, the resumed transaction shows the window again.
        ShowResult(
            new(Translate("SUCCESS_TITLE"), description, offer),
            () => ChangeStatus(transaction, SuccessAcceptedByUser, step + "Success accepted by user, popup closed."));
    }
}
