/*
 * Registers the availability checker and the shop module, which also serves as IShopItemsSource
 * and ITickable.
 */
namespace MorvaneWorld.Shop;

public sealed class ShopStorageModuleInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<ShopItemsAvailabilityChecker>();
        container.BindModule<ShopStorageModule>().As<IShopItemsSource>().As<ITickable>();
    }
}
