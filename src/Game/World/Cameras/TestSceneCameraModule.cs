/*
 * Builds a copy of the main camera and a rig for it on construction, then updates the rig every
 * frame and forwards shakes, parry effects and look-at targets to it. A restart replaces the rig
 * but keeps the camera, while a loaded AR scene brings its own camera and leaves no rig. Without a
 * rig the forwarded calls do nothing, and the camera's own transform is returned.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.World;

/// <summary>Encounter cameras without a map, for testing scenes on their own. AR scenes have their own camera.</summary>
public sealed class TestSceneCameraModule : ICameraSource, ITickable
{
    private readonly EncounterCameraSettings settings;
    private EnviroCamera? rig;

    public TestSceneCameraModule(CameraModuleSettings moduleSettings, Container container)
    {
        settings = moduleSettings.Encounter;
        // ToList completes the search before the first camera is switched off, so the loop does
        // not enumerate a collection that it may change. Cameras that have a target stay active.
        foreach (var other in Host.Current.RenderScene.Cameras.Where(camera => camera.Target is null).ToList())
            other.Object.ActiveSelf = false;
        CurrentCamera = moduleSettings.MainCamera.Copy(container: container).Require<Camera>();
        CurrentCamera.Near = CameraModule.EncounterNearPlane;
        CurrentCamera.Clear = ClearMode.Color;
        CreateRig(EnviroMechanicType.Dialog);
        container.Signals.Subscribe<CameraShake>(shake => rig?.Shake(shake));
        container.Signals.Subscribe<PlayParryEffect>(() => rig?.ParryEffect());
        container.Signals.Subscribe<ARSceneLoaded>(scene => UseArCamera(scene.SceneCamera));
    }

    public Camera CurrentCamera { get; private set; }

    /// <summary>Cuts to a new rig at the mechanic's camera position.</summary>
    public void Restart(EnviroMechanicType mechanic)
    {
        // CreateRig positions the root of the rig's hierarchy, so the root is destroyed too, not
        // just the rig.
        rig?.Transform.Root.Object.DestroyNow();
        CreateRig(mechanic);
    }

    public void LookAt(Transform? target) => rig?.LookAt = target;

    public EnviroCamera? GetEnviroCamera() => rig;

    public Transform GetCurrentCameraTransform() => rig?.GetTransform() ?? CurrentCamera.Transform;

    public void Tick() => rig?.Tick();

    private void UseArCamera(Camera sceneCamera)
    {
        rig?.Transform.Root.Object.Destroy();
        CurrentCamera.Object.ActiveSelf = false;
        CurrentCamera = sceneCamera;
        rig = null;
    }

    private void CreateRig(EnviroMechanicType mechanic)
    {
        var brain = CurrentCamera.Object.Require<CameraBrain>();
        rig = CameraModule.CreateCamera3D(settings, brain);
        rig.Transform.Root.Position = settings.OffsetOf(mechanic);

        // A brain that is enabled again does not blend.
        brain.Enabled = false;
        brain.Enabled = true;
    }
}
