/*
 * Sets up two map layers that share one ground object, and passes refreshes, pauses and origin
 * moves on to them. InitializeModule must run first, because it creates the layers, the ground and
 * the conversion services that the other methods use. After that, Tick updates the ground's grid,
 * while Hide and Resume pause the layers and switch the light. Panel signals also switch the
 * light, but cannot turn it on while the map is hidden. TryMoveFloatingOrigin shifts both maps and
 * the ground together, then tells listeners the offset.
 */
namespace MorvaneWorld.World;

/// <summary>
/// Creates the normal map and the senses map over a common ground, and the light. Also keeps the world's origin near the player, to
/// preserve floating-point precision.
/// </summary>
public sealed class MapModule(
    MapSettings settings,
    StreetMapSettings streetMapSettings,
    IGameSettingsProvider gameSettings,
    IGameConfigData gameConfig,
    ISystemBridge systemBridge,
    IPreGamePopup popup,
    PopupTemplateReferenceKeeper icons,
    Container container,
    SignalBus signalBus) : IHiddenWithMap, IMapModule, ITickable
{
    public const float MIN_DISTANCE_TO_MOVE_ORIGIN = 10_000;

    /// <summary>Up to this distance from its centre, the ground fills most of the view.</summary>
    private const float GroundReach = 300;

    /// <summary>Minimum distance that the avatar must have moved before the origin is checked.</summary>
    public const float MAP_ORIGIN_CHECK_PRECISION = 0.1f;

    private readonly HashSet<SceneObject> normalMapGameObjects = [];
    private readonly HashSet<SceneObject> sensesMapGameObjects = [];
    /// <summary>
    /// Where the last chosen origin lies in current world coordinates. It starts at zero and is
    /// compared with each newly proposed origin.
    /// </summary>
    private Vector3 originPoint;
    private SceneObject mapGameObject = null!;
    private SceneObject morvaneSensesGameObject = null!;
    private MapPresentationLayer mapLayer = null!;
    private MapPresentationLayer morvaneSensesLayer = null!;
    private SceneObject mapSystem = null!;
    private GridSpawn? gridSpawn;
    private Light? mapLight;
    private bool hasAskedForUpdate;
    /// <summary>
    /// Set by Hide and cleared by Resume. The panel handlers read it so that they don't light a
    /// hidden map.
    /// </summary>
    private bool isHidden;

    public event Action<Vector3>? MapOriginChanged;

    /// <summary>
    /// Set by the normal layer's Loaded event and never reset; the senses layer has no influence on
    /// it.
    /// </summary>
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.MapModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/MAP_MODULE";

    public IMapsService? MapsService { get; private set; }

    public IMapsService? MorvaneSensesMapsService { get; private set; }

    /// <summary>Null on a map without streets.</summary>
    public StreetMap? Streets => mapGameObject?.GetComponent<StreetMap>();

    public void InitializeModule()
    {
        CreateLayers();
        foreach (var map in (SceneObject[])[mapGameObject, morvaneSensesGameObject])
        {
            map.Transform.Position -= Vector3.UnitY * 0.1f;
            map.ActiveSelf = true;
        }

        mapSystem = settings.MapSystem.Copy(container: container);
        gridSpawn = mapSystem.GetComponentInChildren<GridSpawn>();
        mapLight = Host.Current.Scenes.FindByTag(MapSettings.LightTag)?.GetComponent<Light>();
        mapLayer.LoadError += HandleMapLoadingError;
        morvaneSensesLayer.LoadError += HandleMapLoadingError;
        // Attached before InitializeMap, because a map without streets raises Loaded during that
        // call.
        mapLayer.Loaded += () => Initialized = true;
        mapLayer.InitializeMap(mapSystem);
        // Comes second, so the shared ground ends up referring to the senses layer: each layer
        // enters itself there during setup, replacing the one before.
        morvaneSensesLayer.InitializeMap(mapSystem);
        // The layers create their services inside InitializeMap, so these can't be read earlier.
        MapsService = mapLayer.MapsService;
        MorvaneSensesMapsService = morvaneSensesLayer.MapsService;

        signalBus.Subscribe<GuiPanelHiddenSignal>(OnPanelHidden);
        signalBus.Subscribe<PanelOpenedSignal>(OnPanelOpened);
        signalBus.Subscribe<GrassToggled>(OnGrassToggled);
        signalBus.Subscribe<OnGameStarted>(() => RefreshGameMap(0.1f));
        // The signal only reports changes, so the current setting is applied by calling the
        // handler directly.
        OnGrassToggled(new GrassToggled(gameSettings.QualityTier().ShowGrass));
        ToggleLights(true);
    }

    public void Tick() => gridSpawn?.UpdateGrid();

    public void Hide()
    {
        isHidden = true;
        ToggleLights(false);
        Show(false);
    }

    public void Resume()
    {
        isHidden = false;
        ToggleLights(true);
        Host.Current.RenderScene.Globals.SetTexture(ShaderHashes.CameraFeed, settings.GlobalIlluminationTexture);
        Show(true);
    }

    /// <summary>
    /// Without a tagged light this does nothing, not even to the ambient intensity. Turning the
    /// light off leaves the ambient intensity as it was.
    /// </summary>
    public void ToggleLights(bool on)
    {
        if (mapLight is null)
            return;
        mapLight.Enabled = on;
        if (on)
            Host.Current.RenderScene.Lighting.AmbientIntensity = settings.GIIntensity;
    }

    public bool HasGroundAt(Vector3 point)
    {
        // Height is ignored. A point 180 m east and 240 m north of the centre is exactly 300 m
        // away and no longer counts as covered.
        var away = mapSystem.Transform.Position - point;
        return new Vector2(away.X, away.Z).Length() < GroundReach;
    }

    /// <summary>
    /// Without streets there are no roofs to query, so the result is 0, as the interface promises
    /// for none.
    /// </summary>
    public float RoofAt(Vector3 point, float margin) => Streets?.RoofAt(point, margin) ?? 0;

    public float TopAt(Vector3 point, float margin) => Streets?.TopAt(point, margin) ?? 0;

    public void TryMoveFloatingOrigin(Vector3 newOrigin)
    {
        // At 9,999 m nothing happens; at exactly 10,000 m the origin moves. The distance includes
        // height.
        if (MapsService is null || MorvaneSensesMapsService is null || Vector3.Distance(originPoint, newOrigin) < MIN_DISTANCE_TO_MOVE_ORIGIN)
            return;
        var offset = MapsService.MoveFloatingOrigin(newOrigin);
        // Both maps need the same origin, or their conversions would disagree. Only the normal
        // map's offset is applied below.
        MorvaneSensesMapsService.MoveFloatingOrigin(newOrigin);
        // Everything was moved by the offset, including the point that is now the origin.
        originPoint = newOrigin + offset;
        mapSystem.Transform.Position += offset;
        MWLogger.Log(MWLoggerGroup.Map, $"The origin moves by {offset}");
        // Raised after the maps and the ground have moved, so listeners that query them already
        // get positions relative to the new origin.
        MapOriginChanged?.Invoke(offset);
        // Updated in the same frame, otherwise the ground would lag behind by one frame.
        gridSpawn?.UpdateGrid();
    }

    /// <summary>Renders the ground again after the next load.</summary>
    public void RefreshGameMap(float waitTime) => mapLayer.RefreshMap(waitTime);

    /// <summary>
    /// The layer waits this many seconds before it requests the refresh. The ground is then
    /// rendered with the layer's next completed load, which is ignored while paused.
    /// </summary>
    public void RefreshMorvaneSensesMap(float waitTime) => morvaneSensesLayer.RefreshMap(waitTime);

    public void AddNormalMapGameObject(SceneObject added) => normalMapGameObjects.Add(added);

    public void RemoveNormalMapGameObject(SceneObject removed) => normalMapGameObjects.Remove(removed);

    public void AddSensesMapGameObject(SceneObject added) => sensesMapGameObjects.Add(added);

    public void RemoveSensesMapGameObject(SceneObject removed) => sensesMapGameObjects.Remove(removed);

    private void CreateLayers()
    {
        // Both street layers start from copies of the same prefab and differ only in the component
        // added to them.
        if (gameConfig.UseGoogleMaps)
        {
            mapGameObject = streetMapSettings.Prefab.Copy(container: container);
            morvaneSensesGameObject = streetMapSettings.Prefab.Copy(container: container);
            morvaneSensesGameObject.Name = "Morvane Senses Map Module";
            mapLayer = container.AddComponent<StreetMapPresentationLayer>(mapGameObject);
            morvaneSensesLayer = container.AddComponent<StreetMapMorvaneSensesPresentationLayer>(morvaneSensesGameObject);
            return;
        }

        mapGameObject = new SceneObject("Map Module");
        morvaneSensesGameObject = new SceneObject("Morvane Senses Map Module");
        mapLayer = container.AddComponent<WorldPresentationLayer>(mapGameObject);
        morvaneSensesLayer = container.AddComponent<MorvaneSensesPresentationLayer>(morvaneSensesGameObject);
    }

    /// <summary>
    /// A paused layer ignores completed loads and no longer follows the camera. Resuming also
    /// renders ground masks that fell due during the pause.
    /// </summary>
    private void Show(bool isShown)
    {
        mapLayer.TogglePause(!isShown);
        morvaneSensesLayer.TogglePause(!isShown);
        if (gridSpawn is not null)
            gridSpawn.Enabled = isShown;
        mapGameObject.ActiveSelf = morvaneSensesGameObject.ActiveSelf = isShown;
    }

    /// <summary>
    /// Receives errors from both layers. Only an unsupported version opens the popup; an Unreadable
    /// error passes without a message here.
    /// </summary>
    private void HandleMapLoadingError(LoadError error)
    {
        // The senses map loads the same streets later.
        if (error.ErrorCode == LoadError.UnsupportedClientVersion && !hasAskedForUpdate)
        {
            // Remembered for both layers, so the same error from the senses map doesn't open a
            // second popup.
            hasAskedForUpdate = true;
            popup.Show(UpdateRequest.Content(systemBridge, icons.UpdateRequiredIcon) with { DismissText = Texts.Translate("UI/MAP_FILE/SKIP") });
        }
    }

    private void OnPanelOpened(PanelOpenedSignal panel)
    {
        // The map is visible while the last panel fades out.
        if (panel.PanelIdentifier != GUIPanelIdentifier.Map)
            ToggleLights(false);
        else if (!isHidden)
            ToggleLights(true);
    }

    private void OnPanelHidden(GuiPanelHiddenSignal panel)
    {
        // Windows that an encounter closes report it after the map was hidden. The light would then change the encounter's lighting.
        if (panel.PanelIdentifier != GUIPanelIdentifier.Map && !isHidden)
            ToggleLights(true);
    }

    /// <summary>
    /// The signal says whether to show grass but the grid expects whether to disable it, hence the
    /// negation.
    /// </summary>
    private void OnGrassToggled(GrassToggled grass) => gridSpawn?.DisableGrass(!grass.Value);
}
