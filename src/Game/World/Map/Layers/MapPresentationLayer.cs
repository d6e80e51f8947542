using System.Collections;
using MorvaneWorld.Character;
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>
/// Shows one map, that of every day or that of the senses, and keeps the ground centred under the player. The ground's
/// masks are drawn anew only when it moves, or when something was built on it since.
/// </summary>
public abstract class MapPresentationLayer : Component
{
    /// <summary>Metres between player and ground's middle.</summary>
    private const float Threshold = 200;
    private const float LoadingWaitTime = 0.5f;

    private Camera mapCamera1 = null!;
    private Camera mapCamera2 = null!;
    private Vector3 lastCameraPosition;
    private Quaternion lastCameraRotation;
    private Routine? backupCheck;
    private bool isPaused;
    private bool shouldRefreshMap;
    private uint offOffset;
    private int movedInFrame = -1;
    private uint loadingCounter;
    private bool isLoading;
    private bool isStart = true;

    public IMapsService MapsService { get; protected set; } = null!;

    /// <summary>The ground has moved under the player since it was last asked to.</summary>
    public bool IsRefreshed { get; private set; }

    public bool Initialized { get; private set; }

    public SceneObject MapSystem { get; private set; } = null!;

    /// <summary>Everything that this map has built.</summary>
    public SceneObject Structures { get; private set; } = null!;

    public event Action<LoadError>? LoadError;

    public event Action? Loaded;

    protected LocationModule LocationModule { get; private set; } = null!;

    protected PlayerModule PlayerModule { get; private set; } = null!;

    protected SignalBus SignalBus { get; private set; } = null!;

    /// <summary>Of the camera through which the player sees the map.</summary>
    protected Transform CameraTransform { get; private set; } = null!;

    private void Construct(SignalBus signalBus, LocationModule locationModule, PlayerModule playerModule) =>
        (SignalBus, LocationModule, PlayerModule) = (signalBus, locationModule, playerModule);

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

    /// <summary>Something is about to be built.</summary>
    public void AddLoading()
    {
        isLoading = true;
        loadingCounter++;
    }

    /// <summary>It stands, or it will never.</summary>
    public void SubtractLoading()
    {
        if (loadingCounter > 0)
            loadingCounter--;
    }

    /// <summary>The next completed load draws the ground anew.</summary>
    public void RefreshMap()
    {
        shouldRefreshMap = true;
        IsRefreshed = false;
    }

    public void RefreshMap(float delay) => StartRoutine(RefreshMapDelayed(delay));

    public void TogglePause(bool pause) => isPaused = pause;

    /// <summary>Brings the ground under the player when they have left its middle, or when there is something new on it.</summary>
    public void RegionLoaded()
    {
        if (isPaused)
            return;
        var isChanged = isLoading || shouldRefreshMap;
        isLoading = false;
        if (shouldRefreshMap)
            (shouldRefreshMap, offOffset) = (false, 0);

        var player = PlayerModule.PlayerGameObject?.Transform.Position ?? Vector3.Zero;
        var ground = MapSystem.Transform.Position;
        var away = new Vector2(player.X - ground.X, player.Z - ground.Z).Length();
        if (away <= Threshold && !isStart && !isChanged)
            return;
        MoveGround(MathF.Floor(player.X), MathF.Floor(player.Z));
        backupCheck?.Stop();
        backupCheck = StartRoutine(BackupCheck());
    }

    protected virtual void OnInitializeMap()
    {
    }

    /// <summary>Both maps share one ground; it keeps to the one set up last.</summary>
    protected virtual void SetupMapSystem()
    {
        mapCamera1 = MapSystem.Transform.Children[0].Object.Require<Camera>();
        mapCamera2 = MapSystem.Transform.Children[3].Object.Require<Camera>();
        var ground = MapSystem.GetComponentInChildren<GridSpawn>(includeInactive: true)!;
        ground.SetCamera(CameraTransform.Object.Require<Camera>());
        ground.MapPresentationLayer = this;
    }

    /// <summary>The player's camera has moved: what it may see now should be there.</summary>
    protected virtual void LoadRegion()
    {
    }

    protected virtual void OnMorvaneSensesToggled(MorvaneSensesToggledSignal senses) => ShowStructures(!senses.IsEnabled);

    /// <summary>The ground knows only what shows: it is painted anew when that changes.</summary>
    protected void ShowStructures(bool isShown)
    {
        Structures.ActiveSelf = isShown;
        if (isShown)
            RefreshMap();
    }

    protected void RaiseLoaded() => Loaded?.Invoke();

    protected void RaiseLoadError(LoadError error) => LoadError?.Invoke(error);

    protected override void OnUpdate()
    {
        if (!Initialized)
            return;
        // The masks are drawn in the frame in which the ground moved; that is enough until it moves again. Others may have
        // moved it earlier in this very frame: then they are still to be drawn.
        if (movedInFrame != Host.Current.Clock.FrameNumber && ++offOffset <= 1)
            mapCamera1.Enabled = mapCamera2.Enabled = false;
        if (!isPaused)
            RefreshView();
    }

    private void RefreshView()
    {
        if (CameraTransform.Position == lastCameraPosition && CameraTransform.Rotation == lastCameraRotation)
            return;
        (lastCameraPosition, lastCameraRotation) = (CameraTransform.Position, CameraTransform.Rotation);
        LoadRegion();
    }

    private void MoveGround(float x, float z)
    {
        MapSystem.Transform.Position = MapSystem.Transform.Position with { X = x, Z = z };
        var globals = Host.Current.Picture.Globals;
        globals.SetFloat("_mapPosX", x);
        globals.SetFloat("_mapSensesPosX", x);
        globals.SetFloat("_mapPosZ", z);
        globals.SetFloat("_mapSensesPosZ", z);
        mapCamera1.Enabled = mapCamera2.Enabled = true;
        movedInFrame = Host.Current.Clock.FrameNumber;
        (offOffset, loadingCounter, isStart, IsRefreshed) = (0, 0, false, true);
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
