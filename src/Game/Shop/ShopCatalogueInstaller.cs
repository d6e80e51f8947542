/*
 * Binds a single storage of offers both as itself and as IIntStorage, so that readers see what the
 * loading step puts into it.
 */
namespace MorvaneWorld.Shop;

/// <summary>The catalogue of offers, with its loading step.</summary>
public sealed class ShopCatalogueInstaller : Installer
{
    public override void Install(Container container)
    {
        var offers = new Storage<ShopItem>();
        container.BindInstance(offers);
        container.BindInstance<IIntStorage<ShopItem>>(offers);
        container.BindInstance(new CatalogueStep(load => ShopSteps.LoadShop(load, offers)));
        container.Bind<IShopItemDataSource, ShopItemDataSource>();
    }
}
