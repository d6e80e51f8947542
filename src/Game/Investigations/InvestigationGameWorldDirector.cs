/*
 * Blends the scene's cameras by weight. Input and graph signals only change targetWeights, and
 * OnUpdate moves the mixer's weights towards them frame by frame. The base class tracks the
 * pointer and calls OnDrag and OnRelease from its own OnUpdate. CurrentView stays the same during
 * a drag and changes on release or when a node forces a view.
 */
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Investigations;

/// <summary>Runs an investigation in the 3D view. Dragging turns towards the next camera, and a long drag selects it.</summary>
public sealed class InvestigationGameWorldDirector : InvestigationDirector
{
    private const float TIME_TO_HELPER = 3;
    private const int THUMB_MOVEMENT_TO_SWITCH_CAMERA = 200;

    private readonly float[] targetWeights = new float[MixingCamera.MaxCameras];
    /// <summary>
    /// Carries the smoothing state of each weight from one frame to the next.
    /// </summary>
    private readonly float[] velocity = new float[MixingCamera.MaxCameras];
    private List<InvestigateCameraController> cameraPoints = [];
    private bool screenTouched;
    private float time;

    public int CurrentView { get; private set; }

    public override void Initialize(IFactBasedGraph facts, IDialogUI dialogUI)
    {
        // Must come first, because it sets Config.
        base.Initialize(facts, dialogUI);
        cameraPoints = Config.MixingCamera.Object.GetComponentsInChildren<InvestigateCameraController>(includeInactive: true);
        ShowView(0);
        // Set directly, so that the first view does not have to blend in.
        Config.MixingCamera.SetWeight(0, 1);
        Listen<ForceInvestigationCameraNode>(forced => ForceView(forced.CameraIndex));
    }

    protected override void OnUpdate()
    {
        var seconds = Host.Current.Clock.FrameTime;
        var mixer = Config.MixingCamera;
        time += seconds;
        for (var i = 0; i < targetWeights.Length; i++)
            mixer.SetWeight(i, Smooth.Follow(mixer.GetWeight(i), targetWeights[i], ref velocity[i], Settings.CameraSmoothing, seconds));
        base.OnUpdate();
        // The first drag hides the hint for good, because screenTouched is not reset.
        CanvasRef.OnboardingHelper.ActiveSelf = !CameraBlock && !Config.DisableTutorial && !screenTouched && time > TIME_TO_HELPER;
    }

    protected override void OnDrag(float distance)
    {
        screenTouched = true;
        // Clears the weight of the other neighbour if the drag has changed direction.
        ShowView(CurrentView);
        // With a sensitivity of 500, a drag of 250 pixels gives the neighbour 0.5 beside the
        // current camera's 1.
        if (Neighbour(distance > 0 ? 1 : -1) is var neighbour && neighbour != CurrentView)
            targetWeights[neighbour] = MathF.Abs(distance) / Settings.CamSensitivity;
    }

    /// <summary>
    /// Exactly 200 pixels still returns to the current view. A click on a point arrives as 0 and
    /// does too.
    /// </summary>
    protected override void OnRelease(float distance) =>
        ShowView(MathF.Abs(distance) > THUMB_MOVEMENT_TO_SWITCH_CAMERA ? Neighbour(Math.Sign(distance)) : CurrentView);

    /// <summary>Returns the next active camera in a direction, or the current one if there is no other.</summary>
    private int Neighbour(int direction)
    {
        for (var step = 1; step < cameraPoints.Count; step++)
        {
            // Adding the count keeps the index from going negative: from view 0 of 4, one step
            // back gives (0 - 1 + 4) % 4 = 3.
            var index = (CurrentView + direction * step + cameraPoints.Count) % cameraPoints.Count;
            if (cameraPoints[index].Active)
                return index;
        }

        return CurrentView;
    }

    private void ForceView(int index)
    {
        if (index < 0 || index >= cameraPoints.Count)
        {
            Log.Warning($"The investigation {Object} has no view {index}.");
            return;
        }

        // With the other cameras inactive, Neighbour finds nothing else, so dragging cannot leave
        // the forced view.
        for (var i = 0; i < cameraPoints.Count; i++)
            cameraPoints[i].Active = i == index;
        ShowView(index);
    }

    private void ShowView(int index)
    {
        Array.Clear(targetWeights);
        targetWeights[CurrentView = index] = 1;
    }
}
