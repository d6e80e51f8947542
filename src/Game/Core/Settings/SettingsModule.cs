/*
 * Loads the settings through the data controller, announces changes of several of them on the
 * signal bus, and turns the stored quality index into render settings and a frame rate.
 * InitializeModule must run before the settings are used, as they are null until then. Afterwards
 * a new index goes from quality.Set through its Changed event to OnQualityChanged, which replaces
 * currentTier; the render scale and the frame rate are derived from that field. Tick compares the
 * screen with the remembered refresh rate and size to notice later changes.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Core;

/// <summary>Owns the player's settings and applies the chosen quality.</summary>
public sealed class SettingsModule : IModule, IGameSettingsProvider, ITickable
{
    private readonly IReadOnlyList<QualityTier> qualityTiers;
    private readonly DefaultSettings defaultSettings;
    private readonly ISettingsDetector settingsDetector;
    private readonly IPersistentDataController dataController;
    private readonly SignalBus signalBus;
    private BoolGameSetting sound = null!;
    private BoolGameSetting music = null!;
    private BoolGameSetting vibration = null!;
    private BoolGameSetting cellularData = null!;
    private BoolGameSetting batterySaver = null!;
    private BoolGameSetting analytics = null!;
    private IntGameSetting language = null!;
    private IntGameSetting quality = null!;
    private StringHashSetSetting hideUITags = null!;
    private QualityTier currentTier = null!;
    private bool fpsOverridden;
    /// <summary>
    /// The refresh rate from which the current target was computed. SetTargetFrameRate updates it,
    /// so Tick recomputes once per change and not in every frame.
    /// </summary>
    private int lastRefreshRate;
    private Vector2 lastScreenSize;
    private bool ignoreScaleMultiplier;

    public SettingsModule(
        IReadOnlyList<QualityTier> qualityTiers,
        DefaultSettings defaultSettings,
        ISettingsDetector settingsDetector,
        IPersistentDataController dataController,
        SignalBus signalBus)
    {
        this.qualityTiers = qualityTiers;
        this.defaultSettings = defaultSettings;
        this.settingsDetector = settingsDetector;
        this.dataController = dataController;
        this.signalBus = signalBus;
        // Subscribed here and not in InitializeModule, so a ClearData that arrives before
        // initialization is handled too.
        signalBus.Subscribe<ClearData>(ClearAllData);
    }

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.SettingsModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/SETTINGS_MODULE";

    public BoolGameSetting Sound() => sound;

    public BoolGameSetting Music() => music;

    public BoolGameSetting BatterySaver() => batterySaver;

    public BoolGameSetting Vibration() => vibration;

    public BoolGameSetting CellularData() => cellularData;

    public IntGameSetting Language() => language;

    public QualityTier QualityTier() => currentTier;

    public IntGameSetting Quality() => quality;

    public BoolGameSetting Analytics() => analytics;

    public StringHashSetSetting HideUITags() => hideUITags;

    public void InitializeModule()
    {
        signalBus.Subscribe<OverrideFPSCap>(OnFPSOverride);
        sound = new BoolGameSetting(SettingsProperty.SOUND, dataController, defaultSettings.Sound);
        music = new BoolGameSetting(SettingsProperty.MUSIC, dataController, defaultSettings.Music);
        vibration = new BoolGameSetting(SettingsProperty.VIBRATION, dataController, defaultSettings.Vibration);
        cellularData = new BoolGameSetting(SettingsProperty.CELLULAR_DATA, dataController, defaultSettings.CellularData);
        language = new IntGameSetting(SettingsProperty.LANGUAGE, dataController, defaultSettings.Language);
        batterySaver = new BoolGameSetting(SettingsProperty.BATTERY_SAVER, dataController, defaultSettings.BatterySaver);
        // The default of 1 looks like a real choice when there are two or more tiers, so the check
        // below asks HasKey whether the player has a stored one.
        quality = new IntGameSetting(SettingsProperty.QUALITY, dataController, 1);
        analytics = new BoolGameSetting(SettingsProperty.ANALYTICS, dataController, defaultSettings.Analytics);
        hideUITags = new StringHashSetSetting(SettingsProperty.HIDE_UI_TAGS, dataController, [.. defaultSettings.UserInterfaceMode]);
        // Hidden parts of the user interface must be visible again after a restart.
        hideUITags.Reset();

        // A stored index may not fit the list of tiers: 4 is rejected if there are only three.
        // DetectQuality saves its result, but OnQualityChanged is not subscribed yet, so the tier
        // is applied just once, by the direct call that follows.
        if (!dataController.HasKey(SettingsProperty.QUALITY) || quality.Get() < 0 || quality.Get() >= qualityTiers.Count)
            DetectQuality();
        OnQualityChanged(quality.Get());

        // Handlers are added after loading, detection and the reset of the tags, so those steps do
        // not announce themselves as changes made by the player.
        sound.Changed += value => signalBus.SafeFire(new SoundToggled(value));
        music.Changed += value => signalBus.SafeFire(new MusicToggled(value));
        batterySaver.Changed += value => signalBus.SafeFire(new BatterySaverToggled(value));
        quality.Changed += OnQualityChanged;
        hideUITags.Changed += () => signalBus.SafeFire(new HideUITagsChanged());
        analytics.Changed += value => signalBus.SafeFire(new AnalyticsChanged(value));
        // Set last, because Tick needs currentTier, which is null until OnQualityChanged has run.
        Initialized = true;
    }

    /// <summary>True if the player has disabled analytics. Accepting the policy again must not enable it.</summary>
    public bool HasRefusedAnalytics => dataController.HasKey(analytics.Key) && !analytics.IsEnabled;

    /// <summary>Deletes what belongs to a player, except their announced level: a guest who signs in remains the same player.</summary>
    public void ClearAllData()
    {
        // Must be read before the store is cleared. The result also tells whether there was a
        // level at all, so none is written for a player who had none.
        var hasLevel = dataController.GetKey<string>(SettingsProperty.ANNOUNCED_LEVEL, out var level);
        dataController.ClearAllData();
        if (hasLevel)
            dataController.SaveKey(SettingsProperty.ANNOUNCED_LEVEL, level);
    }

    /// <summary>Follows a window that moved to another display, or changed its size.</summary>
    public void Tick()
    {
        if (!Initialized)
            return;
        var screen = Host.Current.Screen;
        if (screen.RefreshRate != lastRefreshRate)
            SetTargetFrameRate();
        else if (screen.Size != lastScreenSize)
            signalBus.SafeFire(new RenderScaleChanged(currentTier.RenderScale));
        lastScreenSize = screen.Size;
    }

    /// <summary>
    /// Once initialization is complete, Set also applies the tier through Changed. The detector has
    /// to return a valid index, so the list needs at least one tier.
    /// </summary>
    public void DetectQuality() => quality.Set(settingsDetector.DetectSettings(qualityTiers));

    public float GetActualRenderScale() => ignoreScaleMultiplier ? 1 : currentTier.RenderScale;

    /// <summary>Uses the full resolution regardless of the quality tier. Needed for AR, which shows a camera picture.</summary>
    public void IgnoreMultiplier() => SetIgnoreMultiplier(true);

    public void RestoreMultiplier() => SetIgnoreMultiplier(false);

    private void SetIgnoreMultiplier(bool isIgnored)
    {
        // The state is a flag, not a count: one RestoreMultiplier ends any number of
        // IgnoreMultiplier calls. Repeated calls leave the render scene untouched.
        if (ignoreScaleMultiplier == isIgnored)
            return;
        ignoreScaleMultiplier = isIgnored;
        Host.Current.RenderScene.RenderScale = GetActualRenderScale();
    }

    private void OnQualityChanged(int index)
    {
        // Replaced first, because GetActualRenderScale and SetTargetFrameRate read this field.
        // Callers of quality.Set must pass an index within the list: the value is already saved
        // when this line runs.
        currentTier = qualityTiers[index];
        var tier = currentTier;
        var picture = Host.Current.RenderScene;
        picture.RenderScale = GetActualRenderScale();
        picture.QualityLevel = tier.EngineQualityLevel;
        picture.HasShadows = tier.GroundShadows;
        signalBus.SafeFire(new GrassToggled(tier.ShowGrass));
        signalBus.SafeFire(new SelfShadowsToggled(tier.SelfShadows));
        signalBus.SafeFire(new GroundShadowsToggled(tier.GroundShadows));
        signalBus.SafeFire(new RenderScaleChanged(tier.RenderScale));
        signalBus.SafeFire(new FPSCapToggled(tier.FPSDivider));
        // Remembers the size for which the scale was just announced, so the next Tick does not
        // announce it again.
        lastScreenSize = Host.Current.Screen.Size;
        SetTargetFrameRate();
        signalBus.SafeFire(new QualityChangedSignal(
            tier.EngineQualityLevel, tier.ShowGrass, tier.GroundShadows, tier.SelfShadows, tier.FPSDivider, tier.RenderScale));
    }

    /// <summary>Some scenes request the full frame rate regardless of the quality tier.</summary>
    private void OnFPSOverride(OverrideFPSCap signal)
    {
        // Stored and not just applied, so the override survives a change of the quality or the
        // display until a signal with false arrives.
        fpsOverridden = signal.Value;
        SetTargetFrameRate();
    }

    private void SetTargetFrameRate()
    {
        lastRefreshRate = Host.Current.Screen.RefreshRate;
        // A display with 120 Hz and a divider of 2 gives 60; 75 Hz gives 37, because integers are
        // divided. Max treats a divider of 0 as 1, which avoids a division by zero. With an
        // override the result is the full 120.
        Host.Current.TargetFrameRate = fpsOverridden ? lastRefreshRate : lastRefreshRate / Math.Max(1, currentTier.FPSDivider);
    }
}
