using MorvaneWorld.Audio;
using MorvaneWorld.Comics;
using MorvaneWorld.Core;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Investigations;

/// <summary>
/// Runs a loaded investigation: shows the points, plays the path of the one that is clicked, and offers the end button. This is all
/// that AR needs; the 3D view adds its cameras in <see cref="InvestigationGameWorldDirector"/>.
/// </summary>
public class InvestigationDirector : Component
{
    private const float END_BUTTON_APPEAR_ANIMATION_TIME = 0.5f;

    /// <summary>The button comes where an answer was. Somebody who clicks through the lines must not end the scene by one click too many.</summary>
    private const float EndButtonDelay = 0.4f;

    private readonly List<IDisposable> subscriptions = [];
    private InvestigationDialogDirector dialogDirector = null!;
    private ICameraSource cameras = null!;
    private Container container = null!;
    private DirectorAndAudioEventBridge bridge = null!;
    private InvestigationPoint? clickedPoint;
    private Vector2 lastPointerPosition;
    private Tween? buttonAppearing;
    private bool jinglePlayed;
    private bool isPaused;
    private bool wasBlocked;

    /// <summary>Raised once.</summary>
    public event Action? HasEnded;

    /// <summary>From a complete <see cref="Initialize"/> until <see cref="HasEnded"/>.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>True while a point's path runs.</summary>
    public bool CameraBlock { get; private set; }

    protected InvestigationConfig Config { get; private set; } = null!;

    protected InvestigationCanvasReferenceKeeper CanvasRef { get; private set; } = null!;

    protected InvestigationsSettings Settings { get; private set; } = null!;

    protected SignalBus Signals { get; private set; } = null!;

    protected IInputController Input { get; private set; } = null!;

    /// <summary>Where the current press began; null without one, and for one that began on the UI or during a path.</summary>
    protected Vector2? TouchPosition { get; private set; }

    private InvestigationGraph Graph => Config.InvestigationGraph;

    private void Construct(
        InvestigationDialogDirector dialogs, ICameraSource cameraSource, IInputController input, InvestigationsSettings settings,
        SignalBus bus, Container scope) =>
        (dialogDirector, cameras, Input, Settings, Signals, container) = (dialogs, cameraSource, input, settings, bus, scope);

    /// <summary>Sets the scene up and starts the investigation.</summary>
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
            CanvasRef.CanvasAnimator.SetBool(InvestigationCanvasReferenceKeeper.IsShown, !dialog.IsDialogEnabled));
        Listen<ForceInvestigationEndNode>(_ => EndInvestigation());
        Listen<InvestigationEndTrigger>(_ => EndInvestigation());
        Graph.BuildGraph(container);
        Graph.InitializeGraphData(facts.FactSource, facts.FactSink);
        Graph.PointToggled += TogglePointActive;
        Graph.PointInvestigationCompleted += PointInvestigationEnded;
        Graph.Failed += _ => EndInvestigation();
        IsRunning = true;
        Graph.StartGraph();
        SetCameraBlock(false);
    }

    public void EndInvestigation()
    {
        if (!IsRunning)
            return;
        Stop();
        HasEnded?.Invoke();
    }

    /// <summary>Lines and animations of the scene wait, and no point can be clicked.</summary>
    public void SetPaused(bool pause)
    {
        isPaused = dialogDirector.IsPaused = pause;
        // The release of a drag can be lost while the window is unfocused.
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

    protected void Listen<TSignal>(Action<TSignal> handler) => subscriptions.Add(Signals.Subscribe(handler));

    protected override void OnUpdate()
    {
        // The press that skipped the last line must not also select the point behind that line.
        var isFree = !CameraBlock && !isPaused && !wasBlocked;
        wasBlocked = CameraBlock;
        if (!isFree)
            return;
        var pointer = Input.PointerPosition.AsVector2();
        if (Input.PointerPressed)
            (TouchPosition, clickedPoint) = (pointer, PointAt(pointer));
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
        var point = PointAt(lastPointerPosition) is null ? null : clickedPoint;
        OnRelease(point is null ? start.X - lastPointerPosition.X : 0);
        if (point is not null)
            Investigate(point.ConnectedNode);
    }

    /// <param name="distance">Pixels that the pointer has moved to the left.</param>
    protected virtual void OnDrag(float distance)
    {
    }

    /// <param name="distance">Pixels that the pointer has moved to the left; 0 for a click on a point.</param>
    protected virtual void OnRelease(float distance)
    {
    }

    private void BindTimelines()
    {
        bridge = Object.GetComponent<DirectorAndAudioEventBridge>() ?? container.AddComponent<DirectorAndAudioEventBridge>(Object);
        foreach (var playable in Config.AnimationsEvents.Select(animation => animation.Playable))
        {
            foreach (var track in playable.Timeline?.Tracks ?? [])
            {
                if (track is PlayableAudioEventTrack or RefreshShadowTrack)
                    playable.Bind(track, track is RefreshShadowTrack ? Config : bridge);
            }
        }
    }

    private InvestigationPoint? PointAt(Vector2 position) =>
        Host.Current.Physics.Raycast(
            cameras.CurrentCamera.ScreenToRay(position))?.Object is { Tag: InvestigationPoint.INVESTIGATION_POINT_TAG } hit
            ? hit.GetComponent<InvestigationPoint>()
            : null;

    private void Investigate(InvestPointNode point)
    {
        Signals.SafeFire(new VibrateSignal(HapticKind.LightImpact));
        // Before the path starts: one without lines is over at once.
        SetCameraBlock(true);
        dialogDirector.StartDialog(Texts.Translate(point.NameTerm), Graph);
        dialogDirector.ShowGUIPanel();
        Graph.SetPathStart(point);
    }

    private void PointInvestigationEnded()
    {
        if (!IsRunning)
            return;
        dialogDirector.CleanUp();
        SetCameraBlock(false);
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

    /// <summary>Points and end button show only while the player is free to choose.</summary>
    private void SetCameraBlock(bool block)
    {
        CameraBlock = block;
        foreach (var point in Config.InvestigationPoints)
            point.Object.ActiveSelf = !block && point.ConnectedNode.ActiveState;

        var (canEnd, button) = (IsRunning && Graph.CanManuallyEnd(), CanvasRef.EndButton);
        if (canEnd && !jinglePlayed)
            Signals.SafeFire(new PlayAudioFromTagSignal(null, Settings.Jingle));
        jinglePlayed |= canEnd;
        buttonAppearing?.Kill();
        button.Object.ActiveSelf = canEnd && !block;
        if (!button.Object.ActiveSelf)
            return;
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
        SetCameraBlock(true);
        CanvasRef.OnboardingHelper.ActiveSelf = false;
        bridge.InvokeHasEndedEvent();
        bridge.ClearHasEndedEvent();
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
