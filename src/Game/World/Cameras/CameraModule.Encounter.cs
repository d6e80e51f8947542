/*
 * Creates the camera rig of an encounter, passes requests on to it and removes it again.
 * CreateCamera3D() saves the near plane and clear mode of the map's camera before it changes them,
 * and DestroyEnviroCamera() puts them back, so the two belong together. In between, enviroCamera
 * is set, and the other methods use it to tell whether there is anything to act on. Creating and
 * removing the rig both end with a cut, not a blend.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;

namespace MorvaneWorld.World;

/// <summary>Camera functions for encounters. They have no effect while there is no encounter camera.</summary>
public sealed partial class CameraModule
{
    internal const float EncounterNearPlane = 0.05f;

    private EnviroCamera? enviroCamera;
    /// <summary>
    /// Written by CreateCamera3D() and read by DestroyEnviroCamera(), so it only means something
    /// while enviroCamera is set.
    /// </summary>
    private (float Near, ClearMode Clear) mapLens;

    /// <summary>Null unless something is being presented.</summary>
    public ScreenshotHelper? ActiveScreenshotHelper { get; private set; }

    public EnviroCamera? GetEnviroCamera() => enviroCamera;

    /// <summary>Returns the encounter's camera during an encounter, otherwise the map's.</summary>
    public Transform GetCurrentCameraTransform() => enviroCamera?.GetTransform() ?? CurrentCamera.Transform;

    public Transform? GetCurrentVirtualCamera() => enviroCamera?.Transform;

    /// <summary>
    /// Zero stands for no encounter camera and is not a usable angle.
    /// </summary>
    public float GetFov() => enviroCamera?.FieldOfView ?? 0;

    public static EnviroCamera CreateCamera3D(EncounterCameraSettings settings, CameraBrain? brain)
    {
        var rig = settings.EnviroVirtualCamera.Copy();
        var camera = rig.GetComponentInChildren<EnviroCamera>(includeInactive: true)
            ?? throw new InvalidOperationException("The rig of encounters has no EnviroCamera.");
        camera.Init(settings, brain);
        // The rig gets a parent of its own at the root of the scene. SetEnviroCameraOffset() moves
        // that parent, and DestroyEnviroCamera() destroys it together with the rig.
        rig.Transform.SetParent(new SceneObject("Camera Parent").Transform, keepWorldPose: false);
        camera.Enabled = true;
        camera.Object.ActiveSelf = true;
        return camera;
    }

    public void CreateCamera3D()
    {
        // This must come before mapLens is saved. With a rig still in place, the near plane is
        // 0.05, and that would be stored as the map's value.
        DestroyEnviroCamera();
        enviroCamera = CreateCamera3D(settings.Encounter, brain);

        // The sword is close to the camera, and every background has its own sky.
        mapLens = (worldCamera.Near, worldCamera.Clear);
        worldCamera.Near = EncounterNearPlane;
        worldCamera.Clear = ClearMode.Color;
        SkipNextBlend();
    }

    public void SetEnviroCameraOffset(EnviroMechanicType mechanic)
    {
        if (enviroCamera is not null)
            RigParent(enviroCamera).Position = settings.Encounter.OffsetOf(mechanic);
    }

    public void DestroyEnviroCamera()
    {
        if (enviroCamera is null)
            return;
        var rig = RigParent(enviroCamera).Object;
        rig.ActiveSelf = false;
        rig.Destroy();
        enviroCamera = null;
        (worldCamera.Near, worldCamera.Clear) = mapLens;
        SkipNextBlend();
    }

    public void LookAt(Transform? target)
    {
        if (enviroCamera is not null)
            enviroCamera.LookAt = target;
    }

    public void ResumeTracking() => enviroCamera?.ResumeTracking();

    public void SmoothlyResumeTracking() => enviroCamera?.SmoothResumeTracking();

    public void PauseTracking() => enviroCamera?.PauseTracking();

    public void ForceResumeTracking() => enviroCamera?.ForceResumeTracking();

    public void PauseTrackingWithEndRotation(Quaternion endRotation) => enviroCamera?.RequestPauseTracking(endRotation);

    public void ResetYzRotation(Action? onRotationEnd) => enviroCamera?.ResetYzRotation(onRotationEnd);

    public void OnAttack(SwipeDirection direction) => enviroCamera?.OnAttack(direction);

    /// <summary>
    /// Without an encounter camera onComplete runs at once, so a caller that waits for it still
    /// goes on.
    /// </summary>
    public void RequestFovChange(float endValue, float duration, Action? onComplete)
    {
        if (enviroCamera is not null)
            enviroCamera.RequestFovChange(endValue, duration, onComplete);
        else
            onComplete?.Invoke();
    }

    /// <summary>Runs the changes one after another.</summary>
    public void RequestFovChangeChain(IReadOnlyList<(float EndValue, float Duration)> steps, Action? onComplete)
    {
        Next(0);

        // With two steps, Next(0) and Next(1) each start a change, and Next(2) equals the count
        // and calls onComplete. An empty list, or a camera that is gone when a step is due, leads
        // straight to onComplete. The list is read as the chain proceeds, so it must not change
        // before the end.
        void Next(int step)
        {
            if (enviroCamera is null || step == steps.Count)
                onComplete?.Invoke();
            else
                enviroCamera.RequestFovChange(steps[step].EndValue, steps[step].Duration, () => Next(step + 1));
        }
    }

    public void ParryEffect() => enviroCamera?.ParryEffect();

    /// <summary>
    /// An earlier helper is destroyed first, so two starts in a row leave one. At the end the
    /// signal carries null.
    /// </summary>
    private void OfferPictures(EnviroMechanicType mechanic, bool isOffered)
    {
        if (mechanic != EnviroMechanicType.Presentation)
            return;
        ActiveScreenshotHelper?.Destroy();
        ActiveScreenshotHelper = isOffered ? container.AddComponent<ScreenshotHelper>(CurrentCamera.Object) : null;
        signalBus.SafeFire(new ScreenshotHelperActive(ActiveScreenshotHelper));
    }

    /// <summary>A brain that is enabled again cuts to the active camera without blending.</summary>
    private void SkipNextBlend()
    {
        brain.Enabled = false;
        brain.Enabled = true;
    }

    /// <summary>
    /// Relies on the parent made in CreateCamera3D() having no parent itself.
    /// </summary>
    private static Transform RigParent(EnviroCamera camera) => camera.Transform.Root;
}
