/*
 * Starts the location, map, camera and avatar modules in a test host, with templates that hold
 * little more than the components the modules need. The constructor fills a container, runs the
 * module loader as a routine and steps frames until the cameras are ready, then sends the signals
 * that start the game and open the map. Tests afterwards advance the game with Frames or Until and
 * look up what was built by object name. Streets may still be loading when the constructor
 * returns, so tests that need them wait for IsComplete.
 */
using System.Diagnostics;
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Geo;
using MorvaneWorld.Startup;
using MorvaneWorld.Tests.Game.Character;
using MorvaneWorld.Tests.Game.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World.Map;

/// <summary>The modules for location, map and cameras with minimal templates.</summary>
internal sealed class MapGame : IDisposable
{
    public static readonly S2LatLng Start = S2LatLng.FromDegrees(50, 14);

    private readonly TestGame game = new();

    /// <param name="reach">The radius in which streets are loaded.</param>
    /// <param name="device">Name of the graphics device.</param>
    public MapGame(IMapSource? town = null, float reach = 300, string device = "")
    {
        // Set before the container creates anything, so that the modules start with the device
        // name the test asked for.
        Host.Current.RenderScene.Device = device;
        Scope = new Container();
        Scope.BindInstance(GameSession.Of(Host.Current));
        Scope.Bind<IPersistentDataController, FakeDataController>();
        Scope.Bind<SynchronizationStatus>();
        Scope.Bind<TouchController>().AndInterfaces();
        // Server time follows the clock of the host, so it advances with the frames of the test.
        Scope.BindInstance<ISyncedTimeSource>(new ManualServerTime(() => Host.Current.Clock.UtcNow));
        Scope.BindInstance(WorldFakes.EverythingAllowed(Scope.Signals));
        Scope.Install(new SettingsInstaller(new DefaultSettings(), [new QualityTier { Name = "only one", ShowGrass = true }]));
        Scope.Install(new LocationModuleInstaller(new LocationSettings { Start = Start }, town ?? new HandMadeTown()));
        // The copy made by the with expression leaves the shared Streets settings unchanged for
        // other tests.
        Scope.Install(new MapModuleInstaller(new MapSettings(Ground, Light), Streets with { MaxDistance = reach, FirstDistance = reach }));
        Scope.Install(Cameras);
        Scope.BindInstance<IPreGamePopup>(Popup);
        Scope.Install(new PlainAvatar(new AssetTable()));
        Scope.Install(new StubFeatures());
        Scope.Complete();
        // The loader is a routine and makes progress only while frames run, which the following
        // Until takes care of.
        RoutineRunner.PlayRoutine(new ModuleLoader(
            Scope.ResolveAll<IModule>(IModule.InitializeOnStart), Scope.Resolve<AssetStore>(), Scope.Signals).Load((_, _) => { }));
        Until(() => Scope.Resolve<CameraModule>().Initialized);
        // These signals come after loading, because the modules that react to them must exist by
        // then.
        Scope.Signals.Fire(new OnGameStarted());
        Scope.Signals.Fire(new MapToggled(IsOn: true));
    }

    /// <summary>
    /// The templates are passed as functions, so an object is created when one is called and not
    /// when the installer is made.
    /// </summary>
    public static Installer Cameras => new CameraModuleInstaller(new CameraModuleSettings
    {
        MainCamera = MainCamera,
        OnMapVirtualCamera = Rig,
        OnMapMorvaneSensesVirtualCamera = Rig,
        CombatPreparationVirtualCamera = () => Only(new VirtualCamera()),
        FadingCanvas = FadeCover.Build,
        Encounter = new EncounterCameraSettings { EnviroVirtualCamera = EncounterRig, NoiseSettings = new(new(1, 1, 1), 9) },
    });

    public Container Scope { get; }

    public FakePopup Popup { get; } = new();

    public List<LogEntry> Log => game.Log;

    public MapModule Map => Scope.Resolve<MapModule>();

    public SceneObject Avatar => Scope.Resolve<PlayerModule>().PlayerGameObject!;

    public void Frames(int count = 1) => game.Frames(count);

    /// <summary>Waits in real time, because streets are built in the background.</summary>
    /// <param name="frame">Game time per frame in seconds.</param>
    public void Until(Func<bool> isDone, double frame = 1 / 60.0)
    {
        var start = Stopwatch.GetTimestamp();
        while (!isDone())
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < TestWait.Limit, "It never comes to that.");
            game.Frame(frame);
            Thread.Yield();
        }
    }

    /// <summary>
    /// Inactive objects are included, so a hidden map can be found as well. Returns the first
    /// match, or null if there is none.
    /// </summary>
    public SceneObject? Find(string name) => Host.Current.Scenes.AllObjects(includeInactive: true).FirstOrDefault(found => found.Name == name);

    /// <summary>
    /// Considers active objects with a mesh renderer, which leaves out hidden streets and objects
    /// that merely share the name.
    /// </summary>
    public IEnumerable<SceneObject> Built(string surface) =>
        Host.Current.Scenes.AllObjects().Where(found => found.Name == surface && found.GetComponent<MeshRenderer>() is not null);

    public void Dispose()
    {
        // The container goes first, while the host that its modules run in still exists.
        Scope.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// Created once and shared by the games of all tests. The material names matter: tests
    /// recognise a feature by them, such as "water" or "big road".
    /// </summary>
    private static StreetMapSettings Streets { get; } = new()
    {
        Prefab = () => Only(new StreetMap()),
        UnloadTime = 1,
        ParkMaterial = new("park"),
        WoodMaterial = new("wood"),
        MeadowMaterial = new("meadow"),
        FieldMaterial = new("field"),
        SquareMaterial = new("square"),
        WetlandMaterial = new("wetland"),
        SandMaterial = new("sand"),
        WaterMaterial = new("water"),
        BigRoadMaterial = new("big road"),
        SmallRoadMaterial = new("small road"),
        RoofMaterial = new("roof"),
        BuildingMaterial = new("wall"),
        SensesMaterial = new("ghost"),
        Trees = Enum.GetValues<TreeKind>().ToDictionary(kind => kind, _ => new ScatterLook(Shapes.Quad, new("tree"), 1000)),
    };

    private static SceneObject Ground()
    {
        // Tests find the two cameras by the names "Mask 1" and "Mask 2", and the copy that the map
        // makes of this template as "Ground(Clone)".
        var ground = new SceneObject("Ground");
        new SceneObject("Mask 1", ground).Add(new Camera { IsOrthographic = true });
        new SceneObject("Land", ground).Add(new MeshRenderer());
        new SceneObject("Water", ground).Add(new MeshRenderer());
        new SceneObject("Mask 2", ground).Add(new Camera { IsOrthographic = true });
        ground.Add(new GridSpawn(new GrassSettings(Shapes.Quad, Shapes.Quad, Shapes.Quad, new("grass"))));
        return ground;
    }

    private static SceneObject Light()
    {
        var light = Only(new Light());
        // The tag is how the light is found in the scene, so it must be set on the template.
        light.Tag = MapSettings.LightTag;
        return light;
    }

    private static SceneObject MainCamera()
    {
        var camera = Only(new Camera());
        camera.Tag = CameraTags.World;
        camera.Add(new CameraBrain());
        return camera;
    }

    private static SceneObject Rig()
    {
        var rig = Only(new FreeLookCamera());
        rig.Add(new CameraController());
        return rig;
    }

    private static SceneObject EncounterRig()
    {
        var rig = Only(new VirtualCamera { FieldOfView = 70 });
        rig.Add(new CameraBounce(new(new(1, 1, 1), 1)));
        rig.Add(new EnviroCamera());
        return rig;
    }

    private static SceneObject Only(Component component)
    {
        // The object is named after its component type, so a Light sits on an object called
        // "Light".
        var made = new SceneObject(component.GetType().Name);
        made.Add(component);
        return made;
    }
}

/// <summary>
/// Builds the cover for fading: a canvas with one box as its child. The controller on the canvas
/// object receives references to both and does not have to search for them.
/// </summary>
internal static class FadeCover
{
    public static SceneObject Build()
    {
        var cover = new SceneObject("Fade", new RectTransform());
        var canvas = cover.Add(new UiCanvas { Order = 1 });
        var background = new SceneObject("Cover", new RectTransform(), cover).Add(new Box());
        cover.Add(new FadeController { Canvas = canvas, Background = background });
        return cover;
    }
}
