/*
 * Turns input and signals into movements of the player's camera. InitializeModule() must run
 * before anything that touches the controllers or the brain. After that, each Tick() lets the
 * current rotation input and the first ready zoom input act on currentCameraController, which is
 * either the map's or the senses' controller. Signal handlers swap that controller, change the
 * rotation mode, place the preparation camera before a fight, or hand over to a scene's camera.
 * Several of them switch the brain off while the camera is placed by other means, and on again
 * afterwards.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Options;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>
/// Controls the player's camera: on the map, in senses mode and before a fight. Other scenes can replace it while they are active.
/// </summary>
public sealed partial class CameraModule(
    CameraModuleSettings settings,
    SignalBus signalBus,
    FadeController fadeController,
    ICameraCreator cameraCreator,
    Func<Template, bool, CameraController> createController,
    [Id("CompassRotationInput")] ICameraRotationInput compassRotationInput,
    [Id("UserRotationInput")] ICameraRotationInput userRotationInput,
    [Id("NorthRotationInput")] ICameraRotationInput northRotationInput,
    List<ICameraZoomInput> zoomInputs,
    [Id(CameraTags.World)] Camera worldCamera,
    Container container,
    IMapModule mapModule)
    : IHiddenWithMap, ICameraSource, ITickable, IDisposable
{
    public enum Mode
    {
        /// <summary>Rotated by the player.</summary>
        User = 0,

        /// <summary>Rotated by the compass.</summary>
        Gyroscope = 1,
        /// <summary>
        /// Rotated by northRotationInput until the player rotates the map.
        /// </summary>
        North = 2,

        /// <summary>Only for requests: switches between the two modes above.</summary>
        Next = 3,
    }

    private const float SlideDuration = 2;

    private readonly List<Tween> tweens = [];
    private CameraController mapCameraController = null!;
    private CameraController morvaneSensesController = null!;
    private CameraController currentCameraController = null!;
    private VirtualCamera combatPreparationCamera = null!;
    private CameraBrain brain = null!;
    /// <summary>
    /// Null only until InitializeModule() first calls ChangeMode(), so Tick() can rely on it.
    /// </summary>
    private ICameraRotationInput? currentRotationInput;
    /// <summary>
    /// Kept here because Hide() clears the look-at target of both rigs and Resume() has to restore
    /// it.
    /// </summary>
    private Transform? lookTarget;
    /// <summary>
    /// Set only during the preparation of a fight, which is how OnResized() knows whether there is
    /// something to frame again.
    /// </summary>
    private Transform? opponent;
    /// <summary>
    /// The view that Frame() last used, compared with the current setting after a resize.
    /// </summary>
    private PreparationFraming? framing;
    private Camera? sceneCamera;
    /// <summary>
    /// False while the module is hidden or a scene's camera is in use.
    /// </summary>
    private bool running;
    /// <summary>
    /// Stays true until the first tick without zoom input, and keeps the map from rotating for that
    /// long.
    /// </summary>
    private bool zooming;
    /// <summary>
    /// Game time up to which a zoom still counts as held although its input has stopped.
    /// </summary>
    private double zoomHeldUntil;
    /// <summary>
    /// Follows MapToggled and starts as false, so nothing is rotated or zoomed before the first
    /// such signal.
    /// </summary>
    private bool isOnMap;

    /// <summary>The map's camera, or the camera of a scene that replaces it.</summary>
    public Camera CurrentCamera => sceneCamera ?? worldCamera;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.CameraModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/CAMERA_MODULE";

    /// <summary>
    /// Never Next, which ChangeMode() resolves before it stores the mode.
    /// </summary>
    public Mode CurrentMode { get; private set; }

    public bool CameraTransitionActive => brain.IsBlending;

    public bool IsRunning() => Initialized && running && isOnMap;

    /// <summary>Rotation of the map in degrees, for the compass needle.</summary>
    public float GetCurrentRotation() => IsRunning() ? currentCameraController.GetXAxisValue() : 0;

    public void InitializeModule()
    {
        mapCameraController = createController(settings.OnMapVirtualCamera, true);
        morvaneSensesController = createController(settings.OnMapMorvaneSensesVirtualCamera, false);
        SetTarget(lookTarget);
        morvaneSensesController.SetActive(false);
        currentCameraController = mapCameraController;
        ChangeMode(Mode.User);
        brain = worldCamera.Object.Require<CameraBrain>();
        cameraCreator.Install(worldCamera);
        mapModule.MapOriginChanged += OnMapOriginChanged;
        Subscribe();

        combatPreparationCamera = settings.CombatPreparationVirtualCamera.Copy().GetComponentInChildren<VirtualCamera>(includeInactive: true)!;
        // The component is off while its object is active, so OnCombatPreparation() only has to
        // switch Enabled.
        combatPreparationCamera.Enabled = false;
        combatPreparationCamera.Object.ActiveSelf = true;
        Resume();
        Initialized = true;
    }

    /// <summary>
    /// The rigs go on following their target; only looking at it stops.
    /// </summary>
    public void Hide()
    {
        running = false;
        mapCameraController.SetLookAt(null);
        morvaneSensesController.SetLookAt(null);
    }

    public void Resume()
    {
        running = true;
        mapCameraController.SetLookAt(lookTarget);
        morvaneSensesController.SetLookAt(lookTarget);
    }

    public void Tick()
    {
        // Comes before the check below, because the encounter's camera must also move while the
        // map is off or hidden.
        if (Initialized)
            enviroCamera?.Tick();
        if (!IsRunning())
            return;
        Host.Current.RenderScene.Kind = brain.HasReached(combatPreparationCamera) ? SceneKind.Preparation : SceneKind.Map;
        // The player's own input takes over from the compass and from north. The gesture may be
        // past its start by now, so Rotate() could miss that, and OnInputStarted() is called here
        // instead.
        if (CurrentMode is Mode.Gyroscope or Mode.North && userRotationInput.CanBeRotated() && userRotationInput.IsDuringInput())
        {
            ChangeMode(Mode.User);
            userRotationInput.OnInputStarted();
        }

        // Zoom() runs after this, so the flag comes from the previous tick. In the tick in which a
        // zoom ends, the map still does not rotate; the rotation input is started afresh and is
        // used from the next tick.
        if (!zooming)
            Rotate(currentRotationInput!);
        Zoom();
    }

    public void Dispose() => Host.Current.Screen.Resized -= OnResized;

    public void SetTarget(Transform? target)
    {
        lookTarget = target;
        mapCameraController.SetTarget(target);
        morvaneSensesController.SetTarget(target);
    }

    /// <summary>Rotates the map immediately, in any rotation mode.</summary>
    public void LookAlong(float heading) => currentCameraController.SetRotationInstantly(heading);

    /// <summary>Rotates the map smoothly, unless it follows the compass.</summary>
    public void TurnTo(float heading)
    {
        // North is left alone as well as the compass.
        if (CurrentMode == Mode.User)
            mapCameraController.SetRotation(heading);
    }

    private void Subscribe()
    {
        signalBus.Subscribe<CameraModeChanged>(change => ChangeMode(change.CameraMode));
        signalBus.Subscribe<MapToggled>(map => isOnMap = map.IsOn);
        signalBus.Subscribe<PlayerCreated>(player => SetTarget(player.Transform));
        signalBus.Subscribe<MorvaneSensesToggledSignal>(OnSensesToggled);
        signalBus.Subscribe<SlideAndFadeSignal>(OnSlideAndFade);
        signalBus.Subscribe<FadingToBlackStarted>(OnFadingToBlack);
        signalBus.Subscribe<FadedToBlack>(OnFaded);
        // A fade can be reversed before it is complete, and the camera must be enabled then too.
        signalBus.Subscribe<FadedBack>(OnFaded);
        signalBus.Subscribe<BatterySaverEnabled>(OnBatterySaver);
        signalBus.Subscribe<PlayerStateChangedSignal>(OnPlayerStateChanged);
        signalBus.Subscribe<ToggleCombatPreparationCameraSignal>(OnCombatPreparation);
        signalBus.Subscribe<CameraShake>(shake => enviroCamera?.Shake(shake));
        signalBus.Subscribe<PlayParryEffect>(ParryEffect);
        signalBus.Subscribe<EnviroMechanicStarted>(mechanic => OfferPictures(mechanic.Type, isOffered: true));
        signalBus.Subscribe<EnviroMechanicEnded>(mechanic => OfferPictures(mechanic.Type, isOffered: false));
        signalBus.Subscribe<ARSceneLoaded>(scene => SwitchToSceneCamera(scene.SceneCamera));
        signalBus.Subscribe<ARSceneUnloaded>(SwitchToWorldCamera);
        Host.Current.Screen.Resized += OnResized;
    }

    /// <summary>
    /// At most one step is taken per tick. An input that starts or ends does not turn the map in
    /// that tick.
    /// </summary>
    private void Rotate(ICameraRotationInput input)
    {
        if (!input.CanBeRotated())
            return;
        if (input.IsInputEnding())
            input.OnInputEnded();
        else if (input.IsInputStarting())
            input.OnInputStarted();
        else if (input.IsDuringInput())
            Turn(input);
    }

    private void Turn(ICameraRotationInput input)
    {
        // An indirect value is added to the target heading and a direct one replaces it: from 350,
        // a value of 20 gives 370 or 20.
        switch (input.GetMode)
        {
            case CameraRotationInput.Mode.Indirect:
                currentCameraController.Rotate(input.RotationValue());
                break;
            case CameraRotationInput.Mode.Direct:
                currentCameraController.SetRotation(input.RotationValue());
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(input), input.GetMode, null);
        }
    }

    private void Zoom()
    {
        // The first input that is ready wins, and the others are ignored for this tick.
        foreach (var input in zoomInputs)
        {
            if (input.CanBeZoomed() && currentCameraController.CanBeZoomed)
            {
                currentCameraController.Zoom(input.ZoomValue() * input.Sensitivity, input.OverdragBoost, input.IsNewMovement);
                zooming = true;
                zoomHeldUntil = Host.Current.Clock.GameTime + input.HoldTime;
                return;
            }
        }

        // The pointer may have moved far meanwhile. The map must not rotate by all of that at once.
        if (zooming)
            currentRotationInput!.OnInputStarted();
        zooming = false;
        // With a hold time of 0.3 seconds and a last input at 10.0, the zoom counts as held until
        // 10.3 and can still activate the senses. Then Reset is set, but only once, because each
        // assignment restarts its timer and its starting value. The next zoom clears it.
        if (Host.Current.Clock.GameTime < zoomHeldUntil)
            currentCameraController.HoldZoom();
        else if (!currentCameraController.Reset)
            currentCameraController.Reset = true;
    }

    private void ChangeMode(Mode mode)
    {
        // Gyroscope leads to North; User and North both lead to Gyroscope.
        if (mode == Mode.Next)
            mode = CurrentMode == Mode.Gyroscope ? Mode.North : Mode.Gyroscope;
        CurrentMode = mode;
        MWLogger.Log(MWLoggerGroup.Camera, $"Mode {mode}");
        // Must precede the assignment, as it tells the old input that it is being replaced. It is
        // also called when the mode stays the same.
        currentRotationInput?.OnInputChange();
        currentRotationInput = mode switch
        {
            Mode.User => userRotationInput,
            Mode.Gyroscope => compassRotationInput,
            Mode.North => northRotationInput,
            _ => throw new ArgumentOutOfRangeException(nameof(mode), mode, null),
        };
        // Relative turns add up without being wrapped, so the target may have reached 370 where 10
        // is meant.
        if (mode != Mode.User)
            currentCameraController.WrapRotation0360();
    }

    private void OnSensesToggled(MorvaneSensesToggledSignal senses)
    {
        var (next, previous) = senses.IsEnabled
            ? (morvaneSensesController, mapCameraController)
            : (mapCameraController, morvaneSensesController);
        // The next rig takes over the heading that the previous one shows at this moment, not the
        // one it was turning to, so the view keeps its direction. SetActive() also lets the
        // controller send the senses signal again.
        next.SetActive(true);
        next.SetRotationInstantly(previous.GetXAxisValue());
        previous.SetActive(false);
        currentCameraController = next;
        if (senses.EnableBlend)
            return;
        // A brain that is enabled again does not blend.
        brain.Enabled = false;
        worldCamera.Transform.Position = next.Transform.Position;
        brain.Enabled = true;
    }

    private void OnSlideAndFade(SlideAndFadeSignal slide)
    {
        StopSliding();
        // Asked for before the tweens are added, because FadingToBlackStarted stops every slide in
        // the list. A target of zero means a fade without a slide.
        fadeController.FadeToBlack(slide.OnFaded);
        if (slide.Target == Vector3.Zero)
            return;
        tweens.Add(CurrentCamera.Transform.MoveTo(slide.Target, SlideDuration));
        tweens.Add(CurrentCamera.Transform.TurnToLookAt(slide.Target, SlideDuration).Ease(Ease.OutCubic));
    }

    private void OnFadingToBlack(FadingToBlackStarted fade)
    {
        StopSliding();
        // Without DisableBrain this also enables a brain that was switched off before.
        brain.Enabled = !fade.DisableBrain;
    }

    private void OnFaded()
    {
        StopSliding();
        brain.Enabled = true;
    }

    private void StopSliding()
    {
        foreach (var tween in tweens)
            tween.Kill();
        tweens.Clear();
    }

    private void OnBatterySaver(BatterySaverEnabled saver)
    {
        if (saver.Value)
            Hide();
        else
            Resume();
    }

    private void OnPlayerStateChanged(PlayerStateChangedSignal change)
    {
        // Leaving is handled before entering, so a change from GUIPanel to GUIPanel ends with the
        // brain disabled.
        if (change.OldState == PlayerState.GUIPanel)
            brain.Enabled = true;
        if (change.NewState != PlayerState.GUIPanel)
            return;
        brain.Enabled = false;
        GetCurrentCameraTransform().EulerAngles = new(-90, 0, 0);
    }

    private void OnCombatPreparation(ToggleCombatPreparationCameraSignal preparation)
    {
        opponent = preparation.IsEnabled ? preparation.TargetTransform : null;
        // The camera is placed before it is enabled, so that the brain blends to its final
        // position.
        if (opponent is not null)
            Frame(opponent);
        combatPreparationCamera.Enabled = preparation.IsEnabled;
    }

    /// <summary>The window of the preparation leaves another area free when its shape has changed.</summary>
    private void OnResized()
    {
        if (opponent is { Object.IsDestroyed: false } && framing != settings.CombatPreparationView)
            Frame(opponent);
    }

    /// <summary>
    /// Places the preparation camera in front of the target and turns the target to match. The
    /// offset uses the target's current axes, so it has to be worked out before the rotation
    /// changes. Framing again after a resize starts from the rotation left by the last call.
    /// </summary>
    private void Frame(Transform target)
    {
        framing = settings.CombatPreparationView;
        // The bounds are scaled around the target's position, by 1 if it has no FigureScale.
        var growth = Matrix4x4.CreateScale(target.Object.GetComponent<FigureScale>()?.Growth ?? 1, target.Position);
        // Joining a line one unit high keeps the size from falling below 1 for tiny or flat
        // figures.
        var figure = Preview.ModelBounds.PoseBounds(target.Object).Transform(growth)
            .Join(new Bounds(target.Position, target.Position + Vector3.UnitY));
        // Width and depth count for 80 percent: a figure 2 high, 3 wide and 1 deep has size 2.4.
        // The camera's offset grows with it, so larger figures are seen from farther away.
        var size = MathF.Max(figure.Size.Y, MathF.Max(figure.Size.X, figure.Size.Z) * 0.8f);
        var offset = settings.CombatPreparationCameraOffset * size;
        var inFront = target.Right * offset.X + Vector3.UnitY * offset.Y + target.Forward * offset.Z;
        // The same turn is applied to the offset and later to the target, so the camera sees the
        // figure from the intended side.
        var turn = ClearView.FindTurn(figure, inFront, point => mapModule.TopAt(point, size / 4));
        var view = framing.Frame(figure, Vector3.Transform(inFront, turn), combatPreparationCamera.FieldOfView);
        combatPreparationCamera.Transform.Position = view.Position;
        // Without this, the player could see the monster only from behind.
        target.Rotation = turn * target.Rotation;
        combatPreparationCamera.Transform.LookAt(view.LookAt);
        // Null removes the special blend time if the screen is no longer wide.
        combatPreparationCamera.BlendTime = ScreenMetrics.IsWide ? settings.WideCombatPreparationBlendTime : null;
    }

    private void SwitchToSceneCamera(Camera newCamera)
    {
        running = false;
        worldCamera.Object.ActiveSelf = false;
        sceneCamera = newCamera;
        // Registered like the other cameras, so that it too is disabled during full-screen
        // cutscenes.
        cameraCreator.Install(newCamera);
    }

    private void SwitchToWorldCamera()
    {
        // Only taken off the register and not destroyed, since the camera came with the scene.
        if (sceneCamera is not null)
            cameraCreator.Uninstall(sceneCamera);
        sceneCamera = null;
        worldCamera.Object.ActiveSelf = true;
        running = true;
    }

    /// <summary>
    /// Both rigs, including the inactive one, and the camera itself move by the same offset, so
    /// their positions relative to one another stay as they were.
    /// </summary>
    private void OnMapOriginChanged(Vector3 offset)
    {
        mapCameraController.TargetMoved(offset);
        morvaneSensesController.TargetMoved(offset);
        worldCamera.Transform.Position += offset;
    }
}
