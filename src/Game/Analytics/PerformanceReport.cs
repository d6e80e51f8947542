/*
 * Measures loading and frame times and sends them over the signal bus as UniversalEvents. A start
 * signal stores a state and a time in gameLoad or enviroLoad; the matching end signal goes to
 * Finish, which sends the duration and then the new screen. Tick collects frame times all along,
 * and SendScreen reports and resets them. Annotation builds the numbers that describe where the
 * player is.
 */
namespace MorvaneWorld.Analytics;

/// <summary>
/// Reports loading times, the current screen with the frame times of the previous one, and the quality settings. The numbers are listed in
/// docs/analytics.md.
/// </summary>
public sealed class PerformanceReport(Clock clock, GameSession session, SignalBus signalBus) : IInitializable, ITickable
{
    /// <summary>
    /// These constants are written to the file as they are, so changing one changes the meaning of
    /// the data.
    /// </summary>
    private const int NotLoading = 1, Loading = 2;
    private const int ColdStart = 2, WarmStart = 3, InterLevel = 5;
    private const int GameScene = 2, NotInEnviro = 1;

    /// <summary>Numbered from 1.</summary>
    private static readonly MapState[] Screens =
    [
        MapState.Map, MapState.Enviro, MapState.Cutscene, MapState.Alchemy, MapState.Bestiary, MapState.Character, MapState.Skills,
        MapState.MorvaneSenses, MapState.Shop, MapState.Friends, MapState.Customization, MapState.Journal, MapState.Contracts,
    ];

    /// <summary>By the name of the background. All others are 0.</summary>
    private static readonly Dictionary<string, int> Scenes = new()
    {
        ["scene_bg_ar_encounter"] = 3,
        ["forest"] = 4,
        ["street"] = 5,
    };

    private readonly FrameTimes frames = new();
    private double lastFrame = clock.RealTime;
    private (int State, double Since)? gameLoad;
    private (int State, double Since)? enviroLoad;
    /// <summary>
    /// The latest settings, kept so that OnGameLoading can send them again.
    /// </summary>
    private QualityChangedSignal? quality;

    public void Initialize()
    {
        signalBus.Subscribe<GameLoadingStartedSignal>(OnGameLoading);
        signalBus.Subscribe<GameLoadingFinishedSignal>(() => Finish(ref gameLoad, OnMap(NotLoading, MapState.Map)));
        signalBus.Subscribe<EnviroLoadingSignal>(() => enviroLoad = (InterLevel, clock.RealTime));
        // Adding 2 keeps the mechanics apart from NotInEnviro, which is 1: mechanic 0 is sent as
        // 2.
        signalBus.Subscribe<EnviroEnteredSignal>(entered => Finish(ref enviroLoad, Annotation(
            0, Scenes.GetValueOrDefault(entered.BackgroundName), (int)entered.EnviroMechanic + 2, MapState.Enviro)));
        signalBus.Subscribe<MapStateChangedSignal>(changed => SendScreen(OnMap(0, changed.MapState)));
        signalBus.Subscribe<QualityChangedSignal>(SendQuality);
    }

    /// <summary>Measures by itself, because the clock's frames have a maximum length.</summary>
    public void Tick()
    {
        frames.Add((float)(clock.RealTime - lastFrame));
        lastFrame = clock.RealTime;
    }

    private void OnGameLoading()
    {
        // Must be read before the next line sets it: the first load of a session is a cold start,
        // later ones are warm.
        gameLoad = (session.HasStartedLoading ? WarmStart : ColdStart, clock.RealTime);
        session.HasStartedLoading = true;
        // The settings start before analytics does, so their first signal was not written.
        if (quality is { } current)
            SendQuality(current);
        SendScreen(OnMap(Loading, MapState.Map));
    }

    private void Finish(ref (int State, double Since)? load, Dictionary<string, long> annotation)
    {
        // The pattern fails on null, so an end without a start sends only the screen. A load from
        // 10.0 to 12.5 seconds gives 2500. The annotation is copied, because SendScreen sends it
        // below without state and milliseconds.
        if (load is var (state, since))
            Send("loading_time", new(annotation) { ["state"] = state, ["milliseconds"] = (long)((clock.RealTime - since) * 1000) });
        // Passed by ref, so this clears the field itself and one start is not measured twice.
        load = null;
        SendScreen(annotation);
    }

    private void SendQuality(QualityChangedSignal tier)
    {
        quality = tier;
        // The shadow distance is read from the scene at this moment; the other values come from
        // the signal. Rounding removes the noise of the float: 0.85 is sent as 0.85, not
        // 0.8500000238.
        signalBus.SafeFire(new UniversalEvent(
            "fidelity",
            LongMap: new Dictionary<string, long>
            {
                ["shadows"] = tier.GroundShadowsEnabled ? 3 : 1,
                ["shadow_resolution"] = tier.Level + 1,
                ["v_sync"] = 1,
                ["level"] = tier.Level,
                ["fps_divider"] = tier.FpsDivider,
                ["show_grass"] = tier.ShowGrass ? 1 : 0,
                ["ground_shadows"] = tier.GroundShadowsEnabled ? 1 : 0,
                ["self_shadows"] = tier.SelfShadowsEnabled ? 1 : 0,
            },
            DoubleMap: new Dictionary<string, double>
            {
                ["render_scale"] = Math.Round(tier.RenderScale, 3),
                ["shadow_distance"] = Math.Round(Host.Current.RenderScene.Lighting.ShadowDistance),
            }));
    }

    private void SendScreen(Dictionary<string, long> annotation)
    {
        signalBus.SafeFire(new UniversalEvent(
            "screen",
            LongMap: annotation,
            DoubleMap: new Dictionary<string, double>
            {
                ["frame_time_median"] = frames.Percentile(0.5),
                ["frame_time_95"] = frames.Percentile(0.95),
            }));
        // The frames so far belong to the screen being left, so counting starts afresh for the one
        // just announced.
        frames.Reset();
    }

    private void Send(string name, Dictionary<string, long> numbers) => signalBus.SafeFire(new UniversalEvent(name, LongMap: numbers));

    private static Dictionary<string, long> OnMap(int loadingState, MapState screen) => Annotation(loadingState, GameScene, NotInEnviro, screen);

    /// <summary>
    /// A screen missing from Screens has index −1 and is sent as 0; Map is 1 and Enviro 2.
    /// Inserting a screen in the middle would renumber those after it.
    /// </summary>
    private static Dictionary<string, long> Annotation(int loadingState, int scene, int mechanic, MapState screen) => new()
    {
        ["loading_state"] = loadingState,
        ["scene"] = scene,
        ["current_enviro_mechanic"] = mechanic,
        ["map_state"] = Array.IndexOf(Screens, screen) + 1,
    };
}
