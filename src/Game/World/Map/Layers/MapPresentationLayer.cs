using System.Collections;
using MorvaneWorld.Character;
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>
/// Displays one of the two maps (normal or senses), and keeps the ground centred on the player. The ground's masks are only rendered when
/// it moves, or when new structures were added.
/// </summary>
public abstract class MapPresentationLayer : Component
{
    /// <summary>Maximum distance in metres between the player and the centre of the ground.</summary>
    private const float Threshold = 200;
    private const float LoadingWaitTime = 0.5f;

    private List<Camera> maskCameras = [];
    private GroundMasks masks = null!;
    private Vector3 lastCameraPosition;
    private Quaternion lastCameraRotation;
    private Routine? backupCheck;
    private bool isPaused;
    private bool shouldRefreshMap;
    private bool areMasksDue;
    private int lastMaskFrame;
    private uint loadingCounter;
    private bool isLoading;

    /// <summary>Whether the ground shows nothing yet, or the other map, so that the masks are needed at once.</summary>
    private bool isOutdated = true;

    public IMapsService MapsService { get; protected set; } = null!;

    /// <summary>True once the ground has moved to the player since the last request.</summary>
    public bool IsRefreshed { get; private set; }

    public bool Initialized { get; private set; }

    public SceneObject MapSystem { get; private set; } = null!;

    /// <summary>Parent of everything that this map has created.</summary>
    public SceneObject Structures { get; private set; } = null!;

    public event Action<LoadError>? LoadError;

    public event Action? Loaded;

    [field: Inject] protected LocationModule LocationModule { get; private set; } = null!;

    [field: Inject] protected PlayerModule PlayerModule { get; private set; } = null!;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    /// <summary>Transform of the camera that displays the map.</summary>
    protected Transform CameraTransform { get; private set; } = null!;

    public void InitializeMap(SceneObject mapSystem)
    {
        MapSystem = mapSystem;
        Structures = new SceneObject("Structures", Object);
        CameraTransform = Host.Current.Scenes.FindByTag(CameraTags.World)!.Transform;
        OnInitializeMap();
        SetupMapSystem();
        RefreshView();
        SignalBus.Subscribe<MorvaneSensesToggledSignal>(OnMorvaneSensesToggled);
        RegionLoaded();
        Initialized = true;
    }

    /// <summary>Called when the creation of an object starts.</summary>
    public void AddLoading()
    {
        isLoading = true;
        loadingCounter++;
    }

    /// <summary>Called when the object was created or has failed.</summary>
    public void SubtractLoading()
    {
        if (loadingCounter > 0)
            loadingCounter--;
    }

    /// <summary>Renders the ground again after the next completed load.</summary>
    public void RefreshMap()
    {
        shouldRefreshMap = true;
        IsRefreshed = false;
    }

    public void RefreshMap(float delay) => StartRoutine(RefreshMapDelayed(delay));

    /// <summary>Without its streets, a hidden map would have empty masks. So those that are due are rendered when it returns.</summary>
    public void TogglePause(bool pause)
    {
        isPaused = pause;
        if (areMasksDue)
            RenderMasks(!pause);
    }

    /// <summary>Moves the ground if the player is too far from its centre, or renders it again if there are new structures.</summary>
    public void RegionLoaded()
    {
        if (isPaused)
            return;
        var isChanged = isLoading || shouldRefreshMap;
        var canWait = !isOutdated && Host.Current.RenderScene is { IsSoftware: true, IsCovered: false };
        isLoading = false;
        shouldRefreshMap = false;
        var player = PlayerModule.PlayerGameObject?.Transform.Position ?? Vector3.Zero;
        var ground = MapSystem.Transform.Position;
        var next = ground + masks.Away;
        var away = new Vector2(player.X - next.X, player.Z - next.Z).Length();
        if (away <= Threshold && !isOutdated && !isChanged)
            return;
        var move = new Vector3(MathF.Floor(player.X) - ground.X, 0, MathF.Floor(player.Z) - ground.Z);
        if (canWait)
        {
            masks.Prepare(move, () => MoveGround(move));
            return;
        }

        masks.Replace();
        MoveGround(move);
    }

    protected virtual void OnInitializeMap()
    {
    }

    /// <summary>Both maps share one ground. The last one to be set up controls it.</summary>
    protected virtual void SetupMapSystem()
    {
        maskCameras = MapSystem.GetComponentsInChildren<Camera>(includeInactive: true);
        var ground = MapSystem.GetComponentInChildren<GridSpawn>(includeInactive: true)!;
        ground.SetCamera(CameraTransform.Object.Require<Camera>());
        ground.MapPresentationLayer = this;
        masks = ground.Masks;
    }

    /// <summary>Called when the player's camera has moved. Loads what may now be visible.</summary>
    protected virtual void LoadRegion()
    {
    }

    protected virtual void OnMorvaneSensesToggled(MorvaneSensesToggledSignal senses) => ShowStructures(!senses.IsEnabled);

    /// <summary>The masks contain only visible structures, so they are rendered again when the visibility changes.</summary>
    protected void ShowStructures(bool isShown)
    {
        Structures.ActiveSelf = isShown;
        if (!isShown)
            return;
        isOutdated = true;
        RefreshMap();
    }

    protected void RaiseLoaded() => Loaded?.Invoke();

    protected void RaiseLoadError(LoadError error) => LoadError?.Invoke(error);

    protected override void OnUpdate()
    {
        if (!Initialized)
            return;
        // The masks are rendered at the end of the frame in which the ground moved. That may have been earlier in this frame.
        if (areMasksDue && lastMaskFrame != Host.Current.Clock.FrameNumber)
        {
            areMasksDue = false;
            RenderMasks(false);
        }

        if (!isPaused)
            RefreshView();
    }

    private void RefreshView()
    {
        if (CameraTransform.Position == lastCameraPosition && CameraTransform.Rotation == lastCameraRotation)
            return;
        lastCameraPosition = CameraTransform.Position;
        lastCameraRotation = CameraTransform.Rotation;
        LoadRegion();
    }

    private void MoveGround(Vector3 move)
    {
        MapSystem.Transform.Position += move;
        var (x, z) = (MapSystem.Transform.Position.X, MapSystem.Transform.Position.Z);
        var globals = Host.Current.RenderScene.Globals;
        globals.SetFloat(ShaderHashes.MapPosX, x);
        globals.SetFloat("_mapSensesPosX", x);
        globals.SetFloat(ShaderHashes.MapPosZ, z);
        globals.SetFloat("_mapSensesPosZ", z);
        areMasksDue = true;
        RenderMasks(true);
        loadingCounter = 0;
        isOutdated = false;
        IsRefreshed = true;
        backupCheck?.Stop();
        backupCheck = StartRoutine(BackupCheck());
    }

    private void RenderMasks(bool isOn)
    {
        lastMaskFrame = Host.Current.Clock.FrameNumber;
        foreach (var camera in maskCameras)
            camera.Enabled = isOn;
    }

    private IEnumerator BackupCheck()
    {
        yield return Wait.Seconds(LoadingWaitTime);
        if (loadingCounter != 0)
            shouldRefreshMap = true;
        backupCheck = null;
    }

    private IEnumerator RefreshMapDelayed(float delay)
    {
        yield return Wait.Seconds(delay);
        RefreshMap();
    }
}
