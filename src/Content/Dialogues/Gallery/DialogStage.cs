/*
 * Assembles a container with the services that a mechanic needs, using fakes for saved data, node
 * switching and, if necessary, the story. Begin clears the previous mechanic, turns the screen
 * black and runs Start, which loads, prepares and starts the new one over several frames.
 * HasStarted and HasEnded report the progress to the caller. The stage also serves as the graph
 * for its dialogues, so their conditions and actions use its Facts.
 */
using System.Collections;
using MorvaneWorld.Content.Audio;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Content.Options;
using MorvaneWorld.Content.World;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Plays dialogues and other mechanics without a map, quest or server, for the gallery and tests.</summary>
public sealed class DialogStage : IFactBasedGraph
{
    private readonly EnviroMechanicModule slot;
    private Routine? starting;

    /// <param name="install">Installs additional services.</param>
    public DialogStage(AssetTable assets, Action<Container>? install = null)
    {
        GameTexts.Load();
        Services.Bind<TouchController>().AndInterfaces();
        Services.Bind<IPersistentDataController, FakeDataController>();
        Services.Bind<MyCustomNative>();
        Services.Bind<EnviroMechanicModule>().As<ITickable>();
        Services.Bind<TestSceneCameraModule>().With(WorldFeature.CameraSettings).AndInterfaces();
        Services.Bind<FadeController>().FromCopyOf(CameraTemplates.Fade);
        Services.Bind<INodeSwitcher, TestNodeSwitcher>();
        Services.BindInstance(new GuiSettings());
        // Property initialisers run before the constructor's body, so Services and Sky already
        // exist here.
        Services.BindInstance(new WeatherModule(new FixedWeather(Sky), WorldFeature.WeatherSettings, Services.Signals));
        Installer[] installers = [OptionsFeature.Settings, AudioFeature.Audio, new ScreenSpaceFXInstaller(), DialoguesFeature.Installer];
        foreach (var installer in installers)
            Services.Install(installer);
        ItemsPage.InstallPlayer(Services, assets);
        // The stub is bound only if the installers and the player's services above have not
        // provided a story module.
        if (!Services.IsBound<IStoryModule>())
            Services.BindInstance(Stub.Of<IStoryModule>());
        install?.Invoke(Services);
        // Bindings belong above this call. The modules below are resolved and initialised from the
        // completed container.
        Services.Complete();

        slot = Services.Resolve<EnviroMechanicModule>();
        Services.Resolve<SettingsModule>().InitializeModule();
        Services.Resolve<ScreenSpaceFXController>().InitializeModule();
        Services.Resolve<WeatherModule>().InitializeModule();
        Services.Resolve<PlayerData>().SetPlayerName("Aldra");
        // The stage sees the end of a mechanic only through this signal.
        Services.Signals.Subscribe<EnviroMechanicEnded>(() => HasEnded = true);
    }

    public Container Services { get; } = new(name: "dialogue stage");

    /// <summary>The weather for conditions and the shopkeeper.</summary>
    public WeatherConditions Sky { get; } =
        new(GetWeatherResponse.WeatherCode.Clear, TimeOfDay.Day, MoonPhase.RegularMoon, 30, sunRising: false);

    /// <summary>
    /// Neither Begin nor Clear resets the facts, so they carry over to the next dialogue. Assign a
    /// new database to start afresh.
    /// </summary>
    public FactDatabase Facts { get; set; } = new();

    public bool HasStarted { get; private set; }

    public bool HasEnded { get; private set; }

    public Gender Gender
    {
        get => Services.Resolve<PlayerData>().Gender;
        set => Services.Resolve<PlayerData>().SetGender(value);
    }

    IFactSink IFactBasedGraph.FactSink => Facts;

    IFactSource IFactBasedGraph.FactSource => Facts;

    /// <summary>Ends the current dialogue, and starts this one from a black screen.</summary>
    public void Begin(TalkScript talk) => Begin(talk.Graph.Copy(), talk.Speaker.Slug, talk.SecondSpeaker?.Slug ?? "");

    /// <summary>
    /// Builds the given graph itself, so a graph that is to be played again should be passed as a
    /// copy, as the overload for scripts does.
    /// </summary>
    public void Begin(DialogGraph graph, string npc, string secondNpc = "")
    {
        graph.BuildGraph(Services);
        Begin(Services.Create<Dialog>(new DialogRequest(npc, secondNpc, graph, this)));
    }

    public void Begin(IEnviroMechanic mechanic)
    {
        Clear();
        // With a duration of 0 the screen is black at once, which hides the loading.
        Services.Resolve<FadeController>().FadeToBlack(null, disableBrain: false, duration: 0);
        starting = RoutineRunner.PlayRoutine(Start(mechanic));
    }

    public void Clear()
    {
        // A routine that is still waiting for assets must stop first, or it would go on to start
        // its mechanic after the clean-up.
        starting?.Stop();
        slot.CleanUpMechanic();
        // The flags are reset after the clean-up, so that an end signal sent during it does not
        // count for the next mechanic.
        HasStarted = false;
        HasEnded = false;
    }

    private IEnumerator Start(IEnviroMechanic mechanic)
    {
        var assets = Services.Resolve<IAddressablesManager>();
        slot.QueueMechanicForStart(mechanic);
        mechanic.Load();
        // Prepare must not run before the assets are there. IsBusy covers the whole manager, so
        // other pending loads delay the start as well.
        yield return Wait.Until(() => !assets.IsBusy);
        yield return null;
        mechanic.Prepare(Vector3.Zero);
        slot.StartQueuedMechanic();
        HasStarted = true;
    }
}
