using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.World;

/// <summary>The cameras of an encounter without a map around it, for scenes that are tried by themselves.</summary>
public sealed class TestSceneCameraModule : ICameraSource, ITickable
{
    private readonly EnviroCamera rig;

    public TestSceneCameraModule(CameraModuleSettings settings, Container container)
    {
        foreach (var other in Host.Current.Picture.Cameras.Where(camera => camera.Target is null).ToList())
            other.Object.ActiveSelf = false;
        CurrentCamera = settings.MainCamera.Copy(container: container).Require<Camera>();
        rig = CameraModule.CreateCamera3D(settings.Encounter, CurrentCamera.GetComponent<CameraBrain>());
        rig.Transform.Root.Position = settings.Encounter.OffsetOf(EnviroMechanicType.Dialog);
    }

    public Camera CurrentCamera { get; }

    public void LookAt(Transform? target) => rig.LookAt = target;

    public EnviroCamera? GetEnviroCamera() => rig;

    public Transform GetCurrentCameraTransform() => rig.GetTransform();

    public void Tick() => rig.Tick();
}
