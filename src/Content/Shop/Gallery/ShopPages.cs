/*
 * Provides gallery pages for the shop, its windows and the pretend store's dialog. For the shop
 * pages, GalleryShop first adds services to the container in Install, and later Open loads the
 * offers, announces the daily deals and fills the wallet. ShopPage shows the whole panel and lets
 * derived pages change the request or leave out the stock. Pages derived from ShopWindowPage only
 * describe the content of one window, after the shop has been opened. StorePage uses neither and
 * asks its dialog directly.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.ShopKeeper;
using MorvaneWorld.Content.World;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Shop;

/// <summary>A shop with daily deals and a player with some money, without store or server.</summary>
internal static class GalleryShop
{
    public static void Install(Container services)
    {
        services.Bind<FakeInAppPurchasingSystem>().AndInterfaces();
        services.BindInstance(Stub.Of<ITransactionHandler>());
    }

    public static void Open(Container services, Catalogues all)
    {
        var offers = services.Resolve<Storage<ShopItem>>();
        // Has to run before the records are read below, although the storage itself is resolved
        // earlier.
        services.Resolve<ShopStorageModule>().InitializeModule();
        var deals = new GetDailyShopBundlesResponse
        {
            Success = true,
            DailyShopBundles = [.. offers.Records.Where(item => !item.Active).Take(4).Select(item => item.Id)],
        };
        // The deals go out as a signal with the response type and its method id, so listeners get
        // them as a server's answer and not through a direct call.
        services.Signals.Fire(new MethodMessage<GetDailyShopBundlesResponse>(0, (int)deals.GetMethodId(), deals));
        // Soft currency gets 1240, every other type 35.
        foreach (var currency in all.Currencies.Records)
            services.Resolve<IPlayerWallet>().SetCurrency(currency, currency.Type == CurrencyType.SoftCurrency ? 1240 : 35);
    }
}

public class ShopPage : ItemsPage
{
    /// <summary>
    /// Set in Build and used as the panel's parent in Fill, so Build has to run first.
    /// </summary>
    private CanvasGroup page = null!;
    /// <summary>
    /// Stays null until Fill, which also keeps IsReady false.
    /// </summary>
    private ShopPanelView? panel;

    public override string Name => "shop";

    public override string About => "The shop with its keeper";

    /// <summary>
    /// Ready when the keeper is hidden or his image is enabled. Without the first case, a page with
    /// a hidden keeper would wait for an image that is not shown.
    /// </summary>
    public override bool IsReady => base.IsReady && (panel?.ShopKeeperView is { Object.ActiveSelf: false } or { OrvikImage.Enabled: true });

    /// <summary>
    /// What the panel is asked to show; null makes no particular request.
    /// </summary>
    protected virtual ShopPanelData? Request => null;

    /// <summary>
    /// If false, the page has no deals or money, and the fact that the keeper has joined is not
    /// set.
    /// </summary>
    protected virtual bool IsStocked => true;

    protected override Part Build() => page = Element<CanvasGroup>("Page").Stretch();

    protected override void Install(Container services)
    {
        base.Install(services);
        GalleryShop.Install(services);
        // The sky is fixed to a clear sunset, so the page does not depend on real weather or time.
        var sky = new WeatherConditions(GetWeatherResponse.WeatherCode.Clear, TimeOfDay.Sunset, MoonPhase.RegularMoon, 5, sunRising: false);
        services.BindInstance(new WeatherModule(new FixedWeather(sky), WorldFeature.WeatherSettings, services.Signals));
        services.BindInstance(new PrivacyPolicySettings("", "", ""));
        services.BindInstance(new PlayerSettings(() => new("Player"), () => new("Player")));
        services.Bind<INodeSwitcher, NodeSwitcher>();
        services.Install(ShopKeeperFeature.Installer);
    }

    protected override void Fill(Catalogues all)
    {
        Services.Resolve<WeatherModule>().InitializeModule();
        if (IsStocked)
        {
            GalleryShop.Open(Services, all);
            // Applied before the panel is created, so that the keeper has already joined when it
            // is shown.
            Services.Resolve<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.ORVIK_HAS_JOINED, 1);
        }

        panel = new Template(ShopPanelTemplate.Build).Copy(page.Transform, Services).Require<ShopPanelView>();
        // Show is handed over as a callback for Prepare to run. It reads the field, which is why
        // the panel is assigned first.
        panel.Prepare(() => panel.Show(Request));
    }
}

public sealed class ShopGroupPage : ShopPage
{
    public override string Name => "shop-gold";

    public override string About => "The shop, opened on a group";

    protected override ShopPanelData Request => new(GroupType.Hard_Currency, hideShopKeeper: true);
}

public sealed class EmptyShopPage : ShopPage
{
    public override string Name => "shop-empty";

    public override string About => "The shop without keeper and offers";

    protected override bool IsStocked => false;
}

/// <summary>
/// The function gets the catalogues and the shop's items. Derived pages pick offers by fixed ids,
/// so those ids must exist in the storage.
/// </summary>
public abstract class ShopWindowPage(string name, string about, Func<Catalogues, Storage<ShopItem>, IWindowContent> describe)
    : ItemWindowPage
{
    public override string Name => name;

    public override string About => about;

    /// <summary>
    /// Up to four items: a bomb, two potions and an oil. An empty list of bombs or oils throws,
    /// while missing potions only make the result shorter.
    /// </summary>
    protected static Item[] Preparation(Catalogues all) => [all.Bombs.Records.First(), .. all.Potions.Records.Take(2), all.Oils.Records.First()];

    protected override void Install(Container services)
    {
        base.Install(services);
        GalleryShop.Install(services);
    }

    protected override IWindowContent Describe(Catalogues all)
    {
        // Comes first because the description reads offers that are loaded here.
        GalleryShop.Open(Services, all);
        return describe(all, Services.Resolve<Storage<ShopItem>>());
    }
}

public sealed class PurchasePage()
    : ShopWindowPage("purchase", "Buying a bundle in the store", (_, offers) => new ShopPurchaseWindowData(offers.Get(1)));

public sealed class ItemPurchasePage()
    : ShopWindowPage("purchase-item", "Buying one item for gold", (_, offers) => new ShopPurchaseWindowData(offers.Get(13)));

public sealed class PurchaseResultPage() : ShopWindowPage("purchase-result", "A purchase has succeeded", (_, offers) =>
    new TransactionInfoWindowData(
        Texts.Translate("UI/PANELS/TRANSACTION_INFO/SUCCESS_TITLE"), LocalizationTags.GetBundleName(1), offers.Get(1)));

public sealed class PendingPurchasePage() : ShopWindowPage("purchase-pending", "The store has not answered yet", (_, _) =>
    new TransactionInfoWindowData(
        Texts.Translate("UI/PANELS/TRANSACTION_INFO/PENDING_TITLE"), Texts.Translate("UI/PANELS/TRANSACTION_INFO/PURCHASE_PROCESSING")));

/// <summary>
/// The cast needs an offer priced in in-game currency; changing offer 26 to real money would make
/// it throw.
/// </summary>
public sealed class CurrencyOfferPage() : ShopWindowPage("currency-offer", "The player lacks gold", (_, offers) =>
    new CurrencyOfferWindowData((InGameCurrencyPrice)offers.Get(26).Price!));

public sealed class MissingDiamondsPage()
    : ShopWindowPage("currency-sold-out", "The player lacks diamonds, and none are for sale", (_, offers) =>
        new CurrencyOfferWindowData((InGameCurrencyPrice)offers.Get(8).Price!))
{
    protected override IWindowContent Describe(Catalogues all)
    {
        // Opens the shop, so the offers exist before they are reported as bought.
        var content = base.Describe(all);
        // Reports a successful purchase for each offer with a real-money price, so that no
        // diamonds are left for sale.
        foreach (var offer in Services.Resolve<Storage<ShopItem>>().Records.Where(item => item.Price is IRealMoneyPricing))
            Services.Signals.Fire(new TransactionCompletedSignal(offer.Id, TransactionStatus.SuccessAcceptedByUser));
        return content;
    }
}

public sealed class StarterPackPage()
    : ShopWindowPage("starter-pack", "A bundle is recommended", (_, offers) => new RecommendBundleData(offers.Get(1)));

public sealed class RewardItemPage()
    : ShopWindowPage("reward-item", "A sword as a reward", (all, _) => new RewardItemWindowData(all.Swords.Records.Last()));

public sealed class QuickBuyPage() : ShopWindowPage("quick-buy", "Items to buy one by one", (all, _) => new QuickBuyWindowData(Preparation(all)));

public sealed class RecommendedPreparationPage() : ShopWindowPage("quick-buy-all", "A whole preparation at a discount", (all, _) =>
    new RecommendedPreparationWindowData(Preparation(all), [], [], 0));

public sealed class StorePage : InterfacePage
{
    /// <summary>
    /// Kept from Install, because the dialog is only created in Opened.
    /// </summary>
    private Container services = null!;

    public override string Name => "store";

    public override string About => "The dialog of the pretend store";

    /// <summary>
    /// The page itself is empty; the dialog is created without a parent once the page has opened.
    /// </summary>
    protected override Part Build() => default;

    protected override void Install(Container container) => services = container;

    /// <summary>
    /// The answer is ignored, so choosing a button has no effect on this page.
    /// </summary>
    protected override void Opened() => new Template(() => PretendStoreTemplate.Build(isDeveloper: true)).Copy(null, services)
        .Require<PretendStoreDialog>().Ask(PretendStore.Describe(Texts.Translate("UI/STORE/PRODUCTS/MORVANE.STARTER"), 299), _ => { });
}
