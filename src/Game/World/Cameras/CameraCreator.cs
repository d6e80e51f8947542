using MorvaneWorld.Story;

namespace MorvaneWorld.World;

/// <summary>Creates and releases all of the game's cameras.</summary>
public interface ICameraCreator
{
    Camera Create(Template template);

    /// <summary>Registers an existing camera.</summary>
    void Install(Camera camera);

    void Uninstall(Camera camera);

    void Destroy(Camera camera);
}

/// <summary>
/// On desktops all cameras use the resolution of the quality setting, so none is scaled. They are only disabled during full-screen
/// cutscenes.
/// </summary>
public sealed class CameraCreator : ICameraCreator
{
    private readonly HashSet<Camera> cameras = [];
    private readonly List<Camera> disabled = [];

    public CameraCreator(SignalBus signalBus)
    {
        signalBus.Subscribe<CutsceneStarted>(OnCutsceneStarted);
        signalBus.Subscribe<CutsceneCleanedUp>(OnCutsceneCleanedUp);
    }

    public Camera Create(Template template)
    {
        var camera = template.Copy().GetComponentInChildren<Camera>(includeInactive: true)!;
        Install(camera);
        return camera;
    }

    public void Install(Camera camera) => cameras.Add(camera);

    public void Uninstall(Camera camera) => cameras.Remove(camera);

    public void Destroy(Camera camera)
    {
        Uninstall(camera);
        camera.Object.Destroy();
    }

    private void OnCutsceneStarted()
    {
        disabled.AddRange(cameras.Where(camera => camera is { IsDestroyed: false, Enabled: true }));
        disabled.ForEach(camera => camera.Enabled = false);
    }

    private void OnCutsceneCleanedUp()
    {
        foreach (var camera in disabled.Where(camera => !camera.IsDestroyed))
            camera.Enabled = true;
        disabled.Clear();
    }
}
