/*
 * Shows the parts of the map's UI in the gallery: the map panel, the bottom menu and the
 * notification banner. Each page builds the real template, and those that need services bind stubs
 * for them in Install. Opened then brings the page into its state, by signals or by direct calls.
 * The variants derive from these pages and override just the piece that differs, such as the
 * effects, the width or the message.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Notifications;
using MorvaneWorld.Content.World;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Notifications;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Content.Hud;

public class MapPanelPage : InterfacePage
{
    /// <summary>
    /// Both are set before the page opens, the bus by Install and the map by Build. Opened needs
    /// them both.
    /// </summary>
    private SignalBus signalBus = null!;
    private SceneObject map = null!;

    public override string Name => "map-panel";

    public override string About => "The UI of the map";

    protected override Part Build() =>
        Elements.Element<CanvasGroup>("Page", map = MapPanelTemplate.Build(), BottomMenuTemplate.Build()).Stretch();

    protected override void Install(Container services)
    {
        signalBus = services.Signals;
        services.BindInstance(WorldFeature.WeatherSettings);
        services.Install(new FactDatabaseModuleInstaller());
        // One client object answers for both interfaces.
        services.BindInstance(new StubClient()).As<IClientWorker>().As<ISynchronizer>();
        services.Bind<IStoryModule, EmptyStoryModule>();
        services.Bind<IPlayerData, Poi.StagedPlayer>();
        services.BindInstance(new PlayerStorage<CurrencyItem>());
        services.BindInstance(Stub.Of<ICameraSource>());
        services.BindInstance(Stub.Of<IMapModule>());
        services.BindInstance(Stub.Of<IPlayerInventory>());
        services.BindInstance(Stub.Of<ICharacterProgression>());
        InstallEffects(services);
        services.BindInstance(Stub.Of<IShopKeeper>());
        services.BindInstance(Stub.Of<IFeaturesProvider>());
        services.BindInstance(Stub.Of<IBehaviourGraphModule>());
        services.Bind<IPoiModule, EmptyPoiModule>();
    }

    /// <summary>
    /// A derived page that overrides this has to bind both interfaces itself, as ManyModifiersPage
    /// does with real effects.
    /// </summary>
    protected virtual void InstallEffects(Container services)
    {
        services.BindInstance(Stub.Of<IPlayerModifiers>());
        services.BindInstance(Stub.Of<IIntStorage<PlayerModifier>>());
    }

    protected override void Opened()
    {
        var panel = map.Require<MapPanel>();
        // Show is passed as a callback, so the panel appears when its preparation reports that it
        // is done.
        panel.Prepare(() => panel.Show(null));
        signalBus.Fire(new UpdateQuestObjective(Story.TollHouse.Page.TermOf(Story.TollHouse.Collect)));
        // Fixed values for weather, sun and moon make the page look the same each time it is
        // opened.
        signalBus.Fire(new UpdateMapWeatherSignal(
            WeatherCode.Drizzle, WeatherControl.SelWeather.RainLight, SunTime: 18, TimeOfDay.Sunset, MoonPhase.RegularMoon, default));
    }
}

public class MenuPage : InterfacePage
{
    private SceneObject menu = null!;

    public override string Name => "menu";

    public override string About => "The main menu";

    /// <summary>
    /// Open to derived pages, so that they can send further signals to the same menu.
    /// </summary>
    protected SignalBus SignalBus { get; private set; } = null!;

    protected override Part Build() => menu = BottomMenuTemplate.Build();

    protected override void Install(Container services)
    {
        SignalBus = services.Signals;
        services.BindInstance(Stub.Of<IPlayerData>());
        services.BindInstance(Stub.Of<IPlayerInventory>());
        services.BindInstance(Stub.Of<IMapModule>());
        services.BindInstance(Stub.Of<IBehaviourGraphModule>());
    }

    protected override void Opened()
    {
        SignalBus.Fire(new OpenMenuSignal());
        var count = 0;
        // Gives the counters numbers of different length. The left operand is read before the
        // increment and the right one after it, so the values are 0 * 1 * 7 = 0, then 1 * 2 * 7 =
        // 14, then 42, 84 and 140. Inactive counters are included, because marks may be hidden
        // until they have a number.
        foreach (var counter in menu.GetComponentsInChildren<NotificationCounter>(includeInactive: true))
            counter.Show(count++ * count * 7);
    }
}

public sealed class LockedMenuPage : MenuPage
{
    public override string Name => "menu-locked";

    public override string About => "The menu during the prologue";

    protected override void Opened()
    {
        // The menu is opened first, so the signal for the tutorial mode meets a menu that is
        // already open.
        base.Opened();
        SignalBus.Fire(new ToggleTutorialModeSignal(InTutorial: true));
    }
}

public class BannerPage : InterfacePage
{
    private HeadsUpNotification banner = null!;

    public override string Name => "banner";

    public override string About => "A notification banner";

    protected virtual float Width => ScreenMetrics.WIDTH;

    /// <summary>
    /// The name of the monster replaces the tag with index 0 in the translated text.
    /// </summary>
    protected virtual string Message => LocalizationHelper.ReplaceTag(
        Texts.Translate("NOTIFICATIONS/BEASTARY_MONSTER_FULL_UNLOCKED"), 0, Texts.Translate("MONSTERS/NAMES/GRAVEGNAW"));

    protected override Part Build()
    {
        banner = NotificationTemplates.Banner().Require<HeadsUpNotification>();
        var place = Element<CanvasGroup>("Banners", banner);
        // The position is applied to the element around the banner, not to the banner itself.
        new BannerPlace(IsBeside: true, Width, new(0, -200)).Apply(place.Rect);
        return place;
    }

    protected override void Opened()
    {
        // The settings and the text have to be in place before Fit, since the size depends on
        // them. Show comes last, so that the banner appears in its final size.
        banner.Set(NotificationTemplates.Settings);
        banner.SetCredentials(
            new HeadsUpNotificationData(Message) { Type = NotificationType.Bestiary, ClickedAction = static () => { } }, single: true);
        banner.Fit(canGrow: true);
        banner.Show();
    }
}

/// <summary>
/// Overrides only the width and the message, so a long text goes through the same steps as the
/// short one.
/// </summary>
public sealed class LongBannerPage : BannerPage
{
    public override string Name => "banner-long";

    public override string About => "A long text in the narrowest banner, such as stands beside a panel";

    protected override float Width => 740;

    protected override string Message => Texts.Translate("NOTIFICATIONS/CLAIM_REFUSED");
}
