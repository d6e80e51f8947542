using MorvaneWorld.Comics;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Investigations;

/// <summary>
/// Runs a loaded investigation: shows the points, plays the path of a clicked point, and shows the end button. Used directly in AR;
/// <see cref="InvestigationGameWorldDirector"/> adds the cameras of the 3D view.
/// </summary>
public class InvestigationDirector : Component
{
    private const float END_BUTTON_APPEAR_ANIMATION_TIME = 0.5f;

    /// <summary>
    /// The button appears where a response was. The delay prevents that a player who skips lines ends the scene by accident.
    /// </summary>
    private const float EndButtonDelay = 0.4f;

    private readonly List<IDisposable> subscriptions = [];
    [Inject] private InvestigationDialogDirector dialogDirector = null!;
    [Inject] private ICameraSource cameraSource = null!;
    [Inject] private Container container = null!;
    private DirectorAndAudioEventBridge directorAndAudioEventBridge = null!;
    private InvestigationPoint? clickedPoint;
    private Vector2 lastPointerPosition;
    private Tween? buttonAppearing;
    private bool jinglePlayed;
    private bool isPaused;
    private bool wasBlocked;

    /// <summary>Raised once.</summary>
    public event Action? HasEnded;

    /// <summary>True from the end of <see cref="Initialize"/> until <see cref="HasEnded"/>.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Whether the path of a point is running.</summary>
    public bool CameraBlock { get; private set; }

    protected InvestigationConfig Config { get; private set; } = null!;

    protected InvestigationCanvasReferenceKeeper CanvasRef { get; private set; } = null!;

    [field: Inject] protected InvestigationsSettings Settings { get; private set; } = null!;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    [field: Inject] protected IInputController Input { get; private set; } = null!;

    /// <summary>The start position of the current press. Null if there is none, or if it started on the UI or during a path.</summary>
    protected Vector2? TouchPosition { get; private set; }

    private InvestigationGraph Graph => Config.InvestigationGraph;

    /// <summary>Initializes the scene and starts the investigation.</summary>
    public virtual void Initialize(IFactBasedGraph facts, IDialogUI dialogUI)
    {
        Config = Object.Require<InvestigationConfig>();
        BindTimelines();
        CanvasRef = Config.InvestigationCanvasPrefab.Copy(container: container).Require<InvestigationCanvasReferenceKeeper>();
        CanvasRef.EndButton.OnClick(() =>
        {
            if (buttonAppearing is { IsDone: true })
                EndInvestigation();
        });
        foreach (var point in Config.InvestigationPoints)
            TogglePointActive(point.ConnectedNode, point.ConnectedNode.InitialActiveState);
        dialogDirector.SetDialogUI(dialogUI);
        dialogDirector.HideGUIPanel();

        Listen<InvestigationDialogToggledSignal>(dialog =>
            CanvasRef.CanvasAnimator.SetBool(AnimatorHashes.IsShown, !dialog.IsDialogEnabled));
        Listen<ForceInvestigationEndNode>(_ => EndInvestigation());
        Listen<InvestigationEndTrigger>(_ => EndInvestigation());
        Graph.BuildGraph(container);
        Graph.InitializeGraphData(facts.FactSource, facts.FactSink);
        Graph.PointToggled += TogglePointActive;
        Graph.PointInvestigationCompleted += PointInvestigationEnded;
        Graph.Failed += _ => EndInvestigation();
        IsRunning = true;
        Graph.StartGraph();
        ToggleBlockCamera(false);
    }

    public void EndInvestigation()
    {
        if (!IsRunning)
            return;
        Stop();
        HasEnded?.Invoke();
    }

    /// <summary>Pauses lines and animations, and disables the points.</summary>
    public void SetPaused(bool pause)
    {
        isPaused = pause;
        dialogDirector.IsPaused = pause;
        // The end of a drag can be missed while the window is unfocused.
        if (TouchPosition is not null)
            OnRelease(0);
        TouchPosition = null;
        foreach (var animation in Config.AnimationsEvents)
            animation.SetPaused(pause);
    }

    /// <summary>Can also be called when <see cref="Initialize"/> has failed.</summary>
    public void CleanUp()
    {
        Stop();
        DisposeSubscriptions();
        CanvasRef?.Object.Destroy();
    }

    protected void Listen<TSignal>(Action<TSignal> handler) => subscriptions.Add(SignalBus.Subscribe(handler));

    protected override void OnUpdate()
    {
        // The click that skipped the last line must not also select the point behind that line.
        var isFree = !CameraBlock && !isPaused && !wasBlocked;
        wasBlocked = CameraBlock;
        if (!isFree)
            return;
        var pointer = Input.PointerPosition.AsVector2();
        if (Input.PointerPressed)
        {
            TouchPosition = pointer;
            clickedPoint = PointAt(pointer);
        }

        if (TouchPosition is not { } start)
            return;
        if (Input.PointerHeldDownIgnoreUI)
            lastPointerPosition = pointer;
        if (Input.PointerHeldDownIgnoreUI && !Input.PointerReleasedIgnoreUI)
        {
            OnDrag(start.X - pointer.X);
            return;
        }

        TouchPosition = null;
        var isCanceled = Input.PointerCanceled;
        var point = isCanceled || PointAt(lastPointerPosition) is null ? null : clickedPoint;
        OnRelease(isCanceled || point is not null ? 0 : start.X - lastPointerPosition.X);
        if (point is not null)
            Investigate(point.ConnectedNode);
    }

    /// <param name="distance">The distance in pixels that the pointer has moved to the left.</param>
    protected virtual void OnDrag(float distance)
    {
    }

    /// <param name="distance">The distance in pixels that the pointer has moved to the left, or 0 for a click on a point.</param>
    protected virtual void OnRelease(float distance)
    {
    }

    private void BindTimelines()
    {
        directorAndAudioEventBridge =
            Object.GetComponent<DirectorAndAudioEventBridge>() ?? container.AddComponent<DirectorAndAudioEventBridge>(Object);
        foreach (var playable in Config.AnimationsEvents.Select(animation => animation.Playable))
        {
            foreach (var track in playable.Timeline?.Tracks ?? [])
            {
                if (track is PlayableAudioEventTrack or RefreshShadowTrack)
                    playable.Bind(track, track is RefreshShadowTrack ? Config : directorAndAudioEventBridge);
            }
        }
    }

    private InvestigationPoint? PointAt(Vector2 position) =>
        Host.Current.Physics.Raycast(
            cameraSource.CurrentCamera.ScreenToRay(position))?.Object is { Tag: InvestigationPoint.INVESTIGATION_POINT_TAG } hit
            ? hit.GetComponent<InvestigationPoint>()
            : null;

    private void Investigate(InvestPointNode point)
    {
        SignalBus.SafeFire(new VibrateSignal(HapticKind.LightImpact));
        // Must precede the start of the path, because a path without lines ends immediately.
        ToggleBlockCamera(true);
        dialogDirector.StartDialog(Texts.Translate(point.NameTerm), Graph);
        dialogDirector.ShowGUIPanel();
        Graph.SetPathStart(point);
    }

    private void PointInvestigationEnded()
    {
        if (!IsRunning)
            return;
        dialogDirector.CleanUp();
        ToggleBlockCamera(false);
    }

    private void TogglePointActive(InvestPointNode node, bool active)
    {
        node.ActiveState = active;
        foreach (var point in Config.InvestigationPoints.Where(point => point.ConnectedNode == node))
        {
            point.Object.ActiveSelf = active && !CameraBlock;
            if (active)
                point.Init();
            else
                point.ClearOutline();
        }
    }

    /// <summary>Hides points and end button while a path is running.</summary>
    private void ToggleBlockCamera(bool block)
    {
        CameraBlock = block;
        foreach (var point in Config.InvestigationPoints)
            point.Object.ActiveSelf = !block && point.ConnectedNode.ActiveState;

        var canEnd = IsRunning && Graph.CanManuallyEnd();
        var button = CanvasRef.EndButton;
        if (canEnd && !jinglePlayed)
            SignalBus.SafeFire(new PlayAudioFromTagSignal(this, Settings.Jingle));
        jinglePlayed |= canEnd;
        buttonAppearing?.Kill();
        button.Object.ActiveSelf = canEnd && !block;
        if (!button.Object.ActiveSelf)
            return;
        // Somebody who skips lines with the keys must not leave clues behind.
        button.Object.GetComponent<PressedByMainKey>()?.Enabled =
            Config.InvestigationPoints.All(point => point.ConnectedNode is { ActiveState: false } or { WasExamined: true });
        button.Transform.LocalScale = Vector3.Zero;
        buttonAppearing = button.Transform.ScaleTo(Vector3.One, END_BUTTON_APPEAR_ANIMATION_TIME)
            .Delay(EndButtonDelay).Ease(Ease.OutBounce).Unscaled();
    }

    private void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        DisposeSubscriptions();
        dialogDirector.CleanUp();
        dialogDirector.IsPaused = false;
        Graph.CleanUpGraph();
        ToggleBlockCamera(true);
        CanvasRef.OnboardingHelper.ActiveSelf = false;
        directorAndAudioEventBridge.InvokeHasEndedEvent();
        directorAndAudioEventBridge.ClearHasEndedEvent();
        foreach (var animation in Config.AnimationsEvents)
        {
            if (animation.Playable.Timeline is { } timeline)
                animation.GetComponent<AudioEventTimelineListener>()?.DeliverRemainingStops(timeline);
        }
    }

    private void DisposeSubscriptions()
    {
        subscriptions.ForEach(subscription => subscription.Dispose());
        subscriptions.Clear();
    }
}
