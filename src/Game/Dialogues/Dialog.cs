/*
 * Runs one dialogue as an enviro mechanic, from loading its characters and panel to uncovering the
 * picture at the end. The order is Load, Prepare, Start, a Tick per frame, and finally Cleanup.
 * The director plays the graph: its first SequenceStarted event starts the routine that reveals
 * the characters, and its DialogEnd event leads to Finish. IsLoaded guards Prepare and Start,
 * which share the spawners and the panel that Load has filled.
 */
using System.Collections;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Dialogues;

/// <param name="SubTimelineNpcSlug">The slug of the second character, or an empty string.</param>
/// <param name="Graph">The graph, built but not started. The mechanic cleans it up.</param>
/// <param name="Facts">Provides and stores facts, which are the dialogue's only result.</param>
public sealed record DialogRequest(
    string NpcSlug, string SubTimelineNpcSlug, DialogGraph Graph, IFactBasedGraph Facts, PositionOffset? OverridePosition = null);

/// <summary>The enviro mechanic for one dialogue. If a character or the panel fails to load, it ends when it is started.</summary>
public sealed class Dialog(
    DialogRequest request,
    DialogWithActorDirector director,
    DialogSettings settings,
    [Id(DialogPanel.LoaderId)] GUIObjectLoader uiLoader,
    IARState arState,
    ICameraSource cameras,
    FadeController fade,
    Container container,
    SignalBus signalBus) : DialogMechanic, ITickableMechanic
{
    /// <summary>The first one is the main speaker.</summary>
    private readonly List<DialogNPCSpawner> spawners =
    [
        .. new[] { request.NpcSlug, request.SubTimelineNpcSlug }
            .Where((slug, index) => index == 0 || slug.Length > 0).Select(slug => container.Create<DialogNPCSpawner>(slug)),
    ];

    /// <summary>
    /// Null until the loader's callback has run, and again after Cleanup.
    /// </summary>
    private DialogPanel? panel;
    /// <summary>
    /// Stays null in AR or without an enviro camera, so each use must allow for null.
    /// </summary>
    private DialogCamera? camera;
    /// <summary>
    /// Also tells Finish whether a sequence has ever started.
    /// </summary>
    private Routine? showing;

    public override EnviroMechanicType Type => EnviroMechanicType.Dialog;

    public override bool ShouldPlayMusic => false;

    public override bool IsEpic => false;

    /// <summary>
    /// The first slug is kept even if it is empty, so this element exists.
    /// </summary>
    private DialogNPCSpawner Speaker => spawners[0];

    private bool IsLoaded => panel is not null && spawners.TrueForAll(spawner => spawner.IsLoaded);

    /// <summary>The caller must wait until all assets have been loaded or have failed.</summary>
    public override void Load()
    {
        uiLoader.LoadObject(() => panel = uiLoader.GUIObject!.GetComponentInChildren<DialogPanel>(includeInactive: true), null);
        spawners.ForEach(spawner => spawner.Load());
    }

    public override void Prepare(Vector3 startPosition)
    {
        if (!IsLoaded)
            return;
        // The graph receives the same position as the speaker, before Start initializes it.
        var position = request.Graph.StartPosition = CameraTrackingHelper.GetCharacterPositionWithOffset(
            arState.InAR, cameras.CurrentCamera, startPosition, Speaker.ActorModel!, Speaker.ActorSettings!, request.OverridePosition);
        Speaker.Prepare(position, settings.BodyTurn);
        signalBus.SafeFire(new EnviroActorSpawned(position));
        if (spawners is not [_, var second])
            return;
        // Takes the body turn out of the speaker's yaw and adds half a circle. With a yaw of 30
        // and a BodyTurn of 20, the offset is rotated by 190 degrees.
        var view = Rotation.Euler(0, Angles.Yaw(Speaker.ActorModel!.Transform.Rotation) - settings.BodyTurn + 180, 0);
        second.Prepare(position + Vector3.Transform(settings.SecondActorOffset, view), -settings.BodyTurn);
        Speaker.ActorModel.Add(new ShadowCompanion(second.ActorModel!.Transform));
    }

    public override void Start()
    {
        if (!IsLoaded)
        {
            Log.Warning($"The dialogue \"{request.Graph.Name}\" is skipped: a character or the panel is missing.");
            Finish();
            return;
        }

        // Subscribed before StartDialog, so that an event raised during that call is not missed.
        director.DialogEnd += Finish;
        director.SequenceStarted += OnFirstSequenceStarted;
        PauseWhileHidden(signalBus);
        director.SetDialogUI(panel!);
        director.SetDialogActor(Speaker.Actor!);
        if (spawners is [_, var second])
            director.SetSubDialogHandler().SetActorReferencesKeeper(second.Actor!.Keeper);
        spawners.ForEach(spawner => spawner.ActorModel!.GetComponent<Animator>()?.Enabled = true);
        if (!arState.InAR && cameras.GetEnviroCamera() is { } rig)
        {
            var eyes = spawners.Select(spawner => spawner.Actor!.ARTarget).ToArray();
            // The delegate reads the panel field at each call, so it follows the panel's current
            // size and yields zero and false once the panel is null.
            camera = new DialogCamera(rig, eyes, () => (panel?.CoveredPart ?? 0, panel?.IsWide ?? false), settings, signalBus);
        }

        // The facts must be in place before StartDialog, because the graph may need them from its
        // first node.
        request.Graph.InitializeGraphData(request.Facts.FactSource, request.Facts.FactSink);
        director.StartDialog(Texts.Translate(Speaker.Npc.NameTag), request.Graph);
        panel!.ShowPanel();
        signalBus.SafeFire(new PlayBackgroundAudioSignal());
        signalBus.SafeFire(new SetARTarget(Speaker.Actor!.ARTarget));
    }

    public void Tick()
    {
        director.SynchronizeSubDialog();
        // Has no effect before Cut, because the camera's span is still 0.
        camera?.Tick(Host.Current.Clock.FrameTime);
    }

    public override void Interrupt() => Cleanup();

    public override void Cleanup()
    {
        // Unsubscribes before the director is cleaned up, so that its events cannot call back into
        // this object. Removing a handler that was not added does nothing, so this also works if
        // Start ended early.
        director.DialogEnd -= Finish;
        director.SequenceStarted -= OnFirstSequenceStarted;
        // The routine uses the actors and the camera, so it stops before they are cleaned up.
        showing?.Stop();
        StopWatching();
        director.CleanUp();
        request.Graph.CleanUpGraph();
        camera?.CleanUp();
        spawners.ForEach(spawner => spawner.Cleanup());
        signalBus.SafeFire(new ClearARTarget());
        panel?.HidePanel();
        uiLoader.UnloadObject();
        panel = null;
        camera = null;
    }

    protected override void SetPaused(bool isPaused) => director.IsPaused = isPaused;

    private void OnFirstSequenceStarted()
    {
        // Only the first sequence reveals the scene; later ones must not start the routine again.
        director.SequenceStarted -= OnFirstSequenceStarted;
        showing = RoutineRunner.PlayRoutine(Show());
    }

    private IEnumerator Show()
    {
        yield return Wait.Until(() => !arState.ArModeSwitchInProgress);
        var look = Speaker.ActorSettings!;
        spawners.ForEach(spawner => spawner.Actor!.SetMeshRenderersActive(true));
        signalBus.SafeFire(new SetNonAREstimatedBrightness(look.EstimatedBrightness));
        signalBus.SafeFire(new SetShadowProjectorTargetSignal(Speaker.ActorModel!.Transform, look.ShadowSize, look.ShadowDistance));
        // Jumps to the latest requested shot while the picture may still be covered, so that the
        // fade does not reveal a camera movement.
        camera?.Cut();
        FadeIn();
    }

    private void Finish()
    {
        // A repeated DialogEnd must not end the mechanic twice.
        director.DialogEnd -= Finish;
        // The calling graph expects a visible picture, even if there was no line or a line has covered the picture.
        if (showing is null || fade.Canvas is { Enabled: true, Order: < 0 })
            FadeIn();
        panel?.FadeAway();
        End();
    }

    private void FadeIn()
    {
        // An uncovered picture needs no fade, and none is started while the mechanic is exiting.
        if (fade.Canvas.Enabled && !IsExiting)
            fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
    }
}
