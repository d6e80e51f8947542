using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Data;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Data;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Content.Poi;

/// <summary>The map with all points of interest. Walking, clicks and senses mode work; fights are won immediately.</summary>
public sealed class PoiPages : GalleryEntry
{
    private readonly Action<StagedWorld> stage;
    private MapPages? map;
    private StagedWorld? world;

    private float SunHeight { get; init; } = MapPages.Afternoon;

    private WeatherCode Weather { get; init; } = WeatherCode.Clear;

    public PoiPages()
        : this("map-monsters", "Monsters, herbs and a nest in the streets", static _ => { })
    {
    }

    private PoiPages(string name, string about, Action<StagedWorld> stage)
    {
        Name = name;
        About = about;
        this.stage = stage;
    }

    public override string Name { get; }

    public override string About { get; }

    public override bool IsReady => map is { IsReady: true } && world is { IsSettled: true };

    /// <summary>The page's container. Available once the page is open.</summary>
    public Container Scope => map!.Scope;

    protected override IEnumerable<GalleryEntry> Entries =>
    [
        this,
        new PoiPages("map-monsters-night", "The same at night", static _ => { }) { SunHeight = MapPages.Night },
        new PoiPages("map-monsters-snow", "The same in snow", static _ => { }) { Weather = WeatherCode.Snow },
        new PoiPages("map-monsters-cursed", "The same as a cursed player sees it", world => world.Curse()),
        new PoiPages("map-monsters-summoned", "A scroll has brought seven monsters", world => world.Summon()),
        new PoiPages("map-monsters-death", "Defeated monsters die, one after the other", world => world.RepeatKill()),
        new PoiPages("map-herbs", "A herb in range", world => world.StandBeforeHerb()),
        new PoiPages("quest-points", "The seven kinds of quest point, the givers and the compass", world => world.TrackQuest()),
        new PoiPages("senses", "Senses mode before a potion", world => world.OpenSenses(drinksPotion: false)),
        new PoiPages("senses-revealed", "Senses mode after a potion, with a tooltip", world => world.OpenSenses(drinksPotion: true)),
    ];

    public override void Open()
    {
        GameTexts.Load();
        map = new MapPages(WorldFeature.CameraSettings.StartingZoom, SunHeight, Weather)
        {
            Extras = new StagedInstaller(),
            // The player's state needs a server, so the page sets the displayed values.
            SkipsModule = module => module is PlayerData or RewardsModule or PlayerModifiersModule,
            Started = scope => (world = scope.Resolve<StagedWorld>()).Start(stage),
        };
        map.Open();
    }

    private sealed class StagedInstaller : Installer
    {
        public override void Install(Container container)
        {
            var assets = Feature.AllAssets();
            StagedStory.AddTo(assets);
            container.BindInstance(Host.Current.MainThread);
            container.Install(new AddressablesInstaller(assets));
            container.Install(DataFeature.Installer);
            container.Bind<IPreloader, FolderPreloader>();
            container.Install(new PlayerDataInstaller());
            container.BindInstance(Stub.Of<ISalesController>());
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
