/*
 * Shows a single presentation in isolation. Open builds a container of its own and starts the Run
 * routine, which loads a background, waits for a floor when in AR, and then queues, loads,
 * prepares and starts the presentation. The page binds itself as IARState, so the sun altitude
 * from its constructor decides between 3D and AR for the services as well. Steps that finish later
 * report back through callbacks and signals, for which the routine waits.
 */
using System.Collections;
using MorvaneWorld.Ar;
using MorvaneWorld.Content.Audio;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Options;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.World;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Enviro;

/// <summary>A presentation in 3D or AR, without map, graph or server.</summary>
/// <param name="sunAltitude">Null for 3D.</param>
public sealed class EnviroPages(string name, string about, string monster, float? sunAltitude) : GalleryEntry, IARState
{
    private Container services = null!;
    /// <summary>
    /// Set once the presentation has started, but in AR as early as the search for a floor, because
    /// that search lasts until a plane is selected.
    /// </summary>
    private bool isReady;

    public EnviroPages()
        : this("presentation", "A monster is presented: click it", "bridge_lout", null)
    {
    }

    /// <summary>
    /// The mode is fixed by the constructor and cannot change while the page is open, so handlers
    /// are dropped and the event is not raised.
    /// </summary>
    event Action? IARState.ArModeChanged
    {
        add { }
        remove { }
    }

    public override string Name => name;

    public override string About => about;

    public override bool IsReady => isReady;

    public bool InAR => sunAltitude is not null;

    bool IARState.ForcedAr => false;

    bool IARState.ArModeSwitchInProgress => false;

    bool IARState.IsArAvailable => true;

    /// <summary>
    /// This instance stands for the plain page and supplies all variants. A negative altitude puts
    /// the sun below the horizon, as in the night entry.
    /// </summary>
    protected override IEnumerable<GalleryEntry> Entries =>
    [
        this,
        new EnviroPages("ar", "The search for a floor, and what stands on it. A and D turn, W and S tilt", "ditch_hound", 38),
        new EnviroPages("ar-night", "The same by night", "pale_tenant", -20),
        new EnviroPages("ar-rain", "The same on a rainy evening", "mossjaw", 8) { Weather = SelWeather.RainHeavy },
        new EnviroPages("ar-tutorial", "The first entry into AR", "gravegnaw", 38) { IsFirstEntry = true },
        .. MonsterBook.Settings.Keys.Select(slug => new EnviroPages($"presentation-{slug}", "Presented", slug, null)),
        .. Cast.All.Select(member => new EnviroPages($"presentation-{member.Slug}", "Presented", member.Slug, null) { IsPerson = true }),
    ];

    private SelWeather Weather { get; init; }

    private bool IsFirstEntry { get; init; }

    private bool IsPerson { get; init; }

    public override void Open()
    {
        GameTexts.Load();
        services = new Container(name: "enviro page");
        services.Bind<TouchController>().AndInterfaces();
        services.Bind<IPersistentDataController, MemoryDataController>();
        services.Bind<EnviroMechanicModule>().As<ITickable>();
        services.Bind<TestSceneCameraModule>().With(WorldFeature.CameraSettings).AndInterfaces();
        services.Bind<FadeController>().FromCopyOf(CameraTemplates.Fade);
        services.Bind<ISceneHandler, BuildSceneHandler>();
        services.Bind<SimulatedArDevice>().With(true).As<IArDevice>().As<ITickable>();
        // A 3D page has no altitude, so 0 stands in for null here.
        services.BindInstance(new SunPosition(() => new(sunAltitude ?? 0, 310)));
        services.BindInstance<IARState>(this);
        services.BindInstance(Stub.Of<IBehaviourGraphModule>());
        services.Bind<ARToggleStateSource>();
        services.Bind<SurrenderButtonStateSource>();
        services.Bind<EnviroUI>().FromCopyOf(EnviroHud.Build).AtOnce();
        services.Install(OptionsFeature.Settings);
        services.Bind<MyCustomNative>();
        services.Install(AudioFeature.Audio);
        services.BindInstance(Host.Current.MainThread);
        services.Install(new AddressablesInstaller(Feature.AllAssets()));
        services.Complete();
        services.Resolve<SettingsModule>().InitializeModule();
        RoutineRunner.PlayRoutine(Run(services.Signals));
    }

    private IEnumerator Run(SignalBus signalBus)
    {
        SceneObject? scene = null;
        services.Resolve<TestSceneCameraModule>().Restart(EnviroMechanicType.Presentation);
        if (InAR)
            services.Resolve<IArDevice>().Initialize();
        var address = AssetsPaths.GetPathForBackgroundScene(InAR ? EnviroModule.ArSceneName : "crossroads");
        // The scene arrives through the callback, so the routine has to wait until it is set
        // before it can build the background state.
        services.Resolve<ISceneHandler>().LoadBackground(address, root => scene = root);
        yield return Wait.Until(() => scene is not null);

        var background = new BackgroundState(scene!, TimeOfDay.Sunset, Weather, Color.White);
        // Subscribed before the presentation is created, so that shadow targets it announces while
        // loading or starting reach the projector of this background.
        signalBus.Subscribe<SetShadowProjectorTargetSignal>(actor =>
            background.Config.Shadow.SetShadowProjectorTarget(
                actor.Target, background.Sun?.Transform, actor.ProjectorSize, actor.ProjectorDistance));
        signalBus.Fire(new BackgroundLoaded());
        // The presentation is not even created until FindFloor has ended.
        if (InAR)
            yield return FindFloor(signalBus);

        var slot = services.Resolve<EnviroMechanicModule>();
        var assets = services.Resolve<IAddressablesManager>();
        // People are not monsters of the book, so they need another kind of instance data.
        var presentation = services.Create<Presentation>(IsPerson ? new NonPoiInstanceData(monster) : new PresentedMonster(monster));
        slot.QueueMechanicForStart(presentation);
        presentation.Load();
        // Prepare must wait for the assets that Load requested, and the start must wait for
        // Prepare. The model is read only after that, because the target for AR is a bone found in
        // it.
        yield return Wait.Until(() => !assets.IsBusy);
        presentation.Prepare(Vector3.Zero);
        slot.StartQueuedMechanic();
        signalBus.Fire(new SetARTarget(presentation.Model!.FindByTag(LookAtHelper.LOOK_AT_BONE_TAG)!.Transform));
        isReady = true;
    }

    private IEnumerator FindFloor(SignalBus signalBus)
    {
        var isFound = false;
        // Marks the tutorial as already seen. It has to be saved before detection resumes; a first
        // entry leaves the key out, so that the tutorial appears.
        if (!IsFirstEntry)
            services.Resolve<IPersistentDataController>().SaveKey(PlaneDetection.AR_TUTORIAL_DATA_CONTROLLER_KEY, "1");
        // Subscribed before detection resumes, since a plane selected earlier would be missed and
        // the wait below would not end.
        signalBus.Subscribe<SelectedPlaneSignal>(() => isFound = true);
        // The footprint is looked up by monster, so a page in AR needs a key of
        // MonsterBook.Settings.
        signalBus.Fire(new SetupFootprintsSignal(MonsterBook.Settings[monster].Footprint));
        signalBus.Fire(new ResumeDetectionSignal());
        isReady = true;
        yield return Wait.Until(() => isFound);
    }
}
