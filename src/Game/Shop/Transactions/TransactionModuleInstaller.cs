/*
 * Binds the shop's purchasing services for injection. The interfaces chained with As let consumers
 * such as the shop windows ask for ITransactionHandler or IStoreControllerAdapter without knowing
 * the class behind them. The store address goes to PretendStore, and PretendStoreDialog comes from
 * a copy of the template.
 */
namespace MorvaneWorld.Shop;

/// <param name="store">Address of the service that signs receipts.</param>
public sealed class TransactionModuleInstaller(Uri store, Template storeDialog) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<PretendStoreDialog>().FromCopyOf(storeDialog);
        container.Bind<PretendStore>().As<IStorePurchasing>().As<IDisposable>().With(store);
        container.Bind<InAppPurchasingSystem>().As<IInAppPurchasing>().As<IStoreControllerAdapter>();
        container.Bind<IShopProvider, ShopProvider>();
        container.Bind<CurrenciesTransactionProcessor>();
        container.Bind<RealMoneyTransactionProcessor>();
        container.Bind<TransactionBackup>();
        container.BindModule<TransactionModule>().As<ITransactionHandler>().As<IDisposable>();
    }
}
