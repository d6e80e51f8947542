/*
 * Shows the map with staged content in place of a server. Entries pairs each page with an action
 * on StagedWorld. Open hands MapPages an installer with the staged services and a callback, which
 * resolves the world once the map has started and runs the page's action on it. The map and world
 * fields are therefore filled one after the other, and IsReady depends on both.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Data;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Geo;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Content.Poi;

/// <summary>The map with all points of interest. Walking, clicks and senses mode work; fights are won immediately.</summary>
public sealed class PoiPages : GalleryEntry
{
    /// <summary>
    /// What sets this page apart: it runs on the world in the Started callback, not when the page
    /// is created.
    /// </summary>
    private readonly Action<StagedWorld> stage;
    private MapPages? map;
    /// <summary>
    /// Null until the map calls Started, which can be later than the assignment of the map field.
    /// </summary>
    private StagedWorld? world;

    public override string Name { get; }

    public override string About { get; }

    /// <summary>
    /// The patterns also reject null, so this can be polled before Open and while the map is
    /// starting.
    /// </summary>
    public override bool IsReady => map is { IsReady: true } && world is { IsSettled: true };

    /// <summary>The page's container. Available once the page is open.</summary>
    public Container Scope => map!.Scope;

    /// <summary>Where each monster is on the screen, in pixels. Houses and other monsters may hide it.</summary>
    public IEnumerable<(MonsterInstance Monster, Rect Area)> MonstersInPicture => world!.MonstersInPicture;

    private S2LatLng? Place { get; init; }

    private float SunHeight { get; init; } = MapPages.Afternoon;

    private WeatherCode Weather { get; init; } = WeatherCode.Clear;

    /// <summary>
    /// Creates the nameless entry whose Entries supply the actual pages; it does not list itself
    /// among them.
    /// </summary>
    public PoiPages()
        : this("", "", static _ => { })
    {
    }

    private PoiPages(string name, string about, Action<StagedWorld> stage)
    {
        Name = name;
        About = about;
        this.stage = stage;
    }

    protected override IEnumerable<GalleryEntry> Entries =>
    [
        AllKinds("map-monsters", "Every kind of monster in one picture, with herbs and nests"),
        AllKinds("map-monsters-night", "The same at night", MapPages.Night),
        AllKinds("map-monsters-snow", "The same in snow", weather: WeatherCode.Snow),
        new PoiPages("map-monsters-cursed", "Monsters as a cursed player sees them", world => world.Curse()),
        new PoiPages("map-monsters-summoned", "A scroll has brought seven monsters", world => world.Summon()),
        new PoiPages("map-monsters-death", "Defeated monsters die, one after the other", world => world.RepeatKill()),
        new PoiPages("map-herbs", "A herb in range", world => world.StandBeforeHerb()),
        new PoiPages("quest-points", "The seven kinds of quest point, the givers and the compass", world => world.TrackQuest()),
        new PoiPages("quest-points-cursed", "The same for a cursed player, who does not recognise everybody", world =>
        {
            world.TrackQuest();
            world.Curse();
        }),
        new PoiPages("senses", "Senses mode before a potion", world => world.OpenSenses(drinksPotion: false)),
        new PoiPages("senses-revealed", "Senses mode after a potion, with a tooltip", world => world.OpenSenses(drinksPotion: true)),
    ];

    public override void Open()
    {
        GameTexts.Load();
        // Everything that depends on the page goes in here, before map.Open below. Started both
        // stores the world, which IsReady and MonstersInPicture read, and starts it with the
        // page's action.
        map = new MapPages(WorldFeature.CameraSettings.StartingZoom, SunHeight, Weather)
        {
            Extras = new StagedInstaller(),
            Place = Place,
            // The player's state needs a server, so the page sets the displayed values.
            SkipsModule = module => module is PlayerData or RewardsModule or PlayerModifiersModule,
            Started = scope => (world = scope.Resolve<StagedWorld>()).Start(stage),
        };
        map.Open();
    }

    /// <summary>
    /// Variants share the same open ground and the same action, so that their pictures differ only
    /// by light and weather.
    /// </summary>
    private static PoiPages AllKinds(
        string name, string about, float sunHeight = MapPages.Afternoon, WeatherCode weather = WeatherCode.Clear) =>
        new(name, about, static world => world.FaceOpenGround()) { Place = StagedWorld.OpenGround, SunHeight = sunHeight, Weather = weather };

    /// <summary>
    /// Binds what the map's modules ask for: real data and features, with staged objects where a
    /// server or the GUI would be needed.
    /// </summary>
    private sealed class StagedInstaller : Installer
    {
        public override void Install(Container container)
        {
            var assets = Feature.AllAssets();
            // Adds the story's assets before the set is passed to the addressables installer
            // below.
            StagedStory.AddTo(assets);
            container.BindInstance(Host.Current.MainThread);
            container.Install(new AddressablesInstaller(assets));
            container.Install(DataFeature.Installer);
            container.Bind<IPreloader, FolderPreloader>();
            container.Install(new PlayerDataInstaller());
            container.BindInstance(Stub.Of<ISalesController>());
            // AndInterfaces also makes this object the IClientWorker and ISynchronizer, so
            // requests of the modules end up in StagedServer.
            container.Bind<StagedServer>().AndInterfaces();
            container.BindInstance(StagedStory.Create());
            container.BindInstance(StagedGraphs.Create(container));
            container.Bind<StagedWorld>();
            container.Bind<StagedPlayer>().AndInterfaces();
            foreach (var installer in PoiFeature.Installers().Append(SensesFeature.Installer))
                container.Install(installer);
        }
    }
}
