/*
 * Carries a purchase priced in in-game currency from the check of the wallet through the sale at
 * the server to the banner. Each step ends in a change of status, whose event makes
 * TransactionModule save the transaction and call ProcessTransactionStep again for the new status.
 * The class keeps nothing between the steps, so a resumed purchase depends only on what its
 * Transaction holds.
 */
using MorvaneWorld.Player;
using static MorvaneWorld.Protocol.GetTransactionStatusResponse;
using static MorvaneWorld.Shop.TransactionStatus;

namespace MorvaneWorld.Shop;

/// <summary>Buys for gold or diamonds. The server takes the currency and grants the items in one step.</summary>
public sealed class CurrenciesTransactionProcessor(
    IClientWorker client, IPlayerWallet wallet, IPlayerInventory inventory, IShopItemDataSource dataSource, SignalBus signalBus)
    : BaseTransactionProcessor(client, wallet, inventory, signalBus)
{
    public override bool CanProcessTransaction(Transaction transaction) => transaction.TransactionItem.Price is InGameCurrencyPrice;

    public override void ProcessTransactionStep(Transaction transaction)
    {
        // Covers statuses 1 to 5, the ones that reach it: from 6 up TransactionModule ends the
        // transaction without calling a step.
        switch (transaction.Status)
        {
            case Initialized:
                CanAffordStep(transaction);
                break;
            case ProcessedByClient:
                SendBuyBundleRequestStep(transaction);
                break;
            case ProcessedByServer:
                RefreshPlayer(transaction, "Finalize Purchase With Dravels Step");
                break;
            case SuccessfullyCompleted:
                ShowDravelsPurchaseSuccessNotificationStep(transaction);
                break;
            case FailedToComplete:
                ShowFailureWindow(transaction, "Show Dravels Purchase Failure Window Step");
                break;
        }
    }

    private void CanAffordStep(Transaction transaction)
    {
        const string step = "Can Afford Step - ";
        // Looks only at the client's wallet and spends nothing. The currency is taken when the
        // server handles the request of the next step.
        if (Wallet.CanAfford(transaction.TransactionItem))
            ChangeStatus(transaction, ProcessedByClient, step + "Transaction successfully process by client, player can afford purchase.");
        else
            Fail(transaction, Translate("NOT_ENOUGH_MONEY"), step + "Transaction failed, not enough dravels.");
    }

    private void SendBuyBundleRequestStep(Transaction transaction)
    {
        const string step = "Send Buy Bundle Request Step - ";
        var id = transaction.TransactionItem.Id;
        // The server is asked first because a resumed purchase enters this step again with its
        // saved CreationTime. If the sale went through before the restart, the answer is
        // TRANSACTION_SUCCESS and no second buy request is sent.
        RequestStatus(transaction, status =>
        {
            switch (status)
            {
                case TRANSACTION_NOT_FOUND:
                    SignalBus.LogPurchase(step + "Sending buy request.");
                    Client.Send<BuyShopBundleResponse>(new BuyShopBundleRequest(id, transaction.CreationTime), SignalBus, OnBought);
                    break;
                case TRANSACTION_SUCCESS:
                    ChangeStatus(transaction, ProcessedByServer, step + "Server already validated purchase, success returned.");
                    break;
                case TRANSACTION_INVALID:
                    Refuse("Transaction invalided by server.");
                    break;
                default:
                    Refuse($"Error: Status code {status} is not supported in SendBuyBundleRequestStep.");
                    break;
            }
        });

        void OnBought(BuyShopBundleResponse response)
        {
            // An answer that names another bundle counts as a refusal, even if its result is true.
            if (response.Result && response.BundleId == id)
                ChangeStatus(transaction, ProcessedByServer, step + "Purchase accepted by server.");
            else
                Refuse("Purchased invalided by server.");
        }

        void Refuse(string line) => Fail(transaction, Translate("SERVER_TRANSACTION_INVALID"), step + line);
    }

    private void ShowDravelsPurchaseSuccessNotificationStep(Transaction transaction)
    {
        var offer = transaction.TransactionItem;
        // At a price of 0 the pattern does not match, so no payment sound is played, but the
        // banner below still follows.
        if (offer.Price is InGameCurrencyPrice { Value: > 0 } price)
        {
            var sound = price.Currency.Type == CurrencyType.HardCurrency ? AudioEventTag.GlobalDiamondPay : AudioEventTag.CoinsPay;
            SignalBus.SafeFire(new PlayAudioFromTagSignal(this, sound));
        }

        if (offer.GetTypeID != ItemTypeIds.Currencies)
        {
            var heading = Texts.Translate("NOTIFICATIONS/NEW_ITEM").ToUpper(Texts.Culture);
            SignalBus.SafeFire(new ShowNotification(new($"<b>{heading}</b>\n{dataSource.GetPurchasableName(offer)}")
            {
                ForceShowOnPopup = true,
                ClickedAction = ShopNotificationActionMap.GetAction(
                    SignalBus, offer.GetTypeID, dataSource.GetItemInfo(offer.GetTypeID, offer.GetItemID), offer.IsBundle),
            }));
        }

        // Does not wait for the banner to be seen or clicked. The status is final, so the module
        // removes the transaction from the backup right away.
        ChangeStatus(
            transaction, SuccessAcceptedByUser, "Show Dravels Purchase Success Notification Step - Successful purchase notification triggered.");
    }
}
