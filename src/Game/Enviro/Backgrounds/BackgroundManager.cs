/*
 * Owns the current background from loading to unloading and connects it to signals from the
 * running mechanic. LoadBackground clears the old state, loads the scene, prepares a
 * BackgroundState and announces success or failure one frame later. Shadow, brightness, audio and
 * fade requests then act on CurrentBackground, which is null before a load has succeeded and after
 * Clear, so each of them must cope with its absence. Clear runs at the start of both loading and
 * unloading.
 */
using System.Collections;
using MorvaneWorld.World;

namespace MorvaneWorld.Enviro;

/// <summary>Loads the background scene of an encounter with the map's time of day and weather, and provides it to mechanics.</summary>
public sealed class BackgroundManager : IBackgroundManager
{
    /// <summary>
    /// Restored by Clear, so that a brightness set for one background does not carry over to the
    /// map or the next one.
    /// </summary>
    private const float MapBrightness = 0.2f;

    private readonly BackgroundManagerSettings settings;
    private readonly ISceneHandler scenes;
    private readonly WeatherModule weather;
    private readonly IGameSettingsProvider gameSettings;
    private readonly SignalBus signalBus;
    private readonly BackgroundProps props;
    /// <summary>
    /// While this is the default option, the requested scene is loaded.
    /// </summary>
    private string forcedScene = BackgroundSelector.DEFAULT_OPTION;
    private bool isArScene;
    /// <summary>
    /// The pending or finished announcement of the latest load, kept so that Clear can stop it.
    /// </summary>
    private Routine? announcing;

    public BackgroundManager(
        BackgroundManagerSettings settings,
        ISceneHandler scenes,
        WeatherModule weather,
        IGameSettingsProvider gameSettings,
        UnifiedLinkFactory links,
        SignalBus signalBus)
    {
        this.settings = settings;
        this.scenes = scenes;
        this.weather = weather;
        this.gameSettings = gameSettings;
        this.signalBus = signalBus;
        props = new(links, signalBus);
        signalBus.Subscribe<ChangeForcedBackgroundSignal>(forced => forcedScene = forced.SceneName);
        signalBus.Subscribe<SetShadowProjectorTargetSignal>(OnShadowTarget);
        signalBus.Subscribe<RefreshShadowSignal>(() => CurrentBackground?.Config.Shadow.RefreshShadow());
        signalBus.Subscribe<SetNonAREstimatedBrightness>(OnBrightness);
        signalBus.Subscribe<PlayBackgroundAudioSignal>(PlayAudio);
        signalBus.Subscribe<EnviroMechanicReady>(mechanic => CurrentBackground?.PrepareMechanic(mechanic.Type));
        // Waits until the end of the frame, whereas PlayBackgroundAudioSignal starts the audio
        // immediately.
        signalBus.Subscribe<EnviroMechanicStarted>(() => RoutineRunner.PlayRoutine(PlayAudioAtEndOfFrame()));
        signalBus.Subscribe<EnviroMechanicCleanedUp>(() => CurrentBackground?.Config.Shadow.ResetShadows());
    }

    public BackgroundState? CurrentBackground { get; private set; }

    /// <summary>
    /// Null is treated as an empty list, so the settings still choose a background.
    /// </summary>
    public string GetBackgroundForBiomes(IEnumerable<int>? biomeIds) => settings.ForBiomes(biomeIds ?? []).SceneName;

    public void LoadBackground(string sceneName, BackgroundLoadParams? loadParams)
    {
        Clear();
        isArScene = sceneName == EnviroModule.ArSceneName;
        // The AR scene is never replaced. For any other request, a forced scene wins over the
        // requested name.
        var name = isArScene || forcedScene == BackgroundSelector.DEFAULT_OPTION ? sceneName : forcedScene;
        scenes.LoadBackground(AssetsPaths.GetPathForBackgroundScene(name), root =>
        {
            // The assignment happens after Prepare has returned, so a missing root or a failed
            // preparation leaves CurrentBackground null.
            if (root is not null)
                Guard.Run(() => CurrentBackground = Prepare(root, loadParams), $"preparing the background \"{name}\"");
            // Started after a failed load too, because Announce decides by CurrentBackground which
            // result to report.
            announcing = RoutineRunner.PlayRoutine(Announce(name));
        });
    }

    public void UnloadCurrentBackground(Action? onBackgroundUnloaded)
    {
        Clear();
        scenes.UnloadCurrentBackground(() =>
        {
            // Must be fired before the callback, which may load the next background.
            signalBus.SafeFire(new BackgroundUnloaded());
            signalBus.SafeFire(new OverrideFPSCap(false));
            onBackgroundUnloaded?.Invoke();
        });
    }

    public void ToggleLight(bool enabled) => CurrentBackground?.Sun?.Enabled = enabled;

    public void FadeToBlack(Color fadeColor, Color particleFadeColor, float fadeDuration, Action completeEffect)
    {
        if (CurrentBackground is { } background)
            background.Fade(fadeColor, particleFadeColor, fadeDuration, completeEffect);
        else
            completeEffect();
    }

    public void SpawnProp(string propPath) => props.Spawn(propPath);

    public void ClearProps() => props.Clear();

    public void SetDetailsActive(bool active) => CurrentBackground?.Config.SetDetailsActive(active);

    private BackgroundState Prepare(SceneObject root, BackgroundLoadParams? loadParams)
    {
        var conditions = weather.CurrentWeatherConditions;
        // Without weather data the background gets daytime, the default weather and white, which
        // as a tint leaves the light's colour unchanged.
        var state = conditions is null
            ? new BackgroundState(root, TimeOfDay.Day, default, Color.White)
            : new BackgroundState(root, conditions.TimeOfDay, conditions.Weather, weather.GetCurrentEnviroColor());
        if (loadParams is not null)
            state.Apply(loadParams, Host.Current.Chance);
        return state;
    }

    /// <summary>Delayed by one frame, so that the scene's components have started.</summary>
    private IEnumerator Announce(string sceneName)
    {
        yield return null;
        if (CurrentBackground is not { } background)
        {
            signalBus.SafeFire(new BackgroundLoadFailed(sceneName));
            yield break;
        }

        // The table is set before grading is switched on. A background without one switches
        // grading off, so that the previous table has no effect.
        if (background.LUTTexture is { } table)
            signalBus.SafeFire(new ChangeLUTSignal(table));
        signalBus.SafeFire(new ToggleLUTSignal(background.LUTTexture is not null));
        signalBus.SafeFire(new OverrideFPSCap(true));
        signalBus.SafeFire(new BackgroundLoaded());
    }

    private void Clear()
    {
        // Keeps a background that is replaced or unloaded within the one-frame delay from being
        // announced.
        announcing?.Stop();
        props.Clear();
        SetBrightness(MapBrightness);
        var background = CurrentBackground;
        CurrentBackground = null;
        Host.Current.Sound.Room = null;
        // Comes last, so that anything the ending fade triggers finds no current background
        // instead of the one being removed.
        background?.FinishFade();
    }

    private void OnShadowTarget(SetShadowProjectorTargetSignal actor)
    {
        var hasShadows = gameSettings.QualityTier().GroundShadows;
        // Props follow the target at every quality level, so this comes before the check for
        // shadows. They are attached to it only where ground shadows are on.
        props.MoveTo(actor.Target, attach: hasShadows);
        if (!hasShadows || CurrentBackground is not { Config.Shadow: var shadow } background)
            return;
        shadow.SetShadowProjectorTarget(actor.Target, background.Sun?.Transform, actor.ProjectorSize, actor.ProjectorDistance);
        signalBus.SafeFire(new ShadowProjectorCreated(shadow.Object, actor.Target.Object, actor.ProjectorDistance));
    }

    private void OnBrightness(SetNonAREstimatedBrightness brightness)
    {
        // In the AR scene this signal is ignored, since its value is meant for other backgrounds.
        if (!isArScene)
            SetBrightness(brightness.Value);
    }

    private static void SetBrightness(float value) => Host.Current.RenderScene.Globals.SetFloat(ShaderHashes.EstimatedBrightness, value);

    private IEnumerator PlayAudioAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        PlayAudio();
    }

    private void PlayAudio()
    {
        if (CurrentBackground is not { } background)
            return;
        // The room is set when audio starts rather than on loading, and Clear removes it again.
        Host.Current.Sound.Room = background.Config.Room;
        signalBus.SafeFire(new PlayAmbientTrackSignal(background.TimeCategories, background.WeatherCategories));
        signalBus.SafeFire(new PlayAmbientTrackSignal(background.WeatherCategories, null));
    }
}
