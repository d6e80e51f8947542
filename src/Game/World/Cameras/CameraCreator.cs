using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.World;

/// <summary>Every camera that the game draws with is made and given back here.</summary>
public interface ICameraCreator
{
    Camera Create(Template template);

    /// <summary>Takes charge of a camera that exists already.</summary>
    void Install(Camera camera);

    void Uninstall(Camera camera);

    void Destroy(Camera camera);
}

/// <summary>A desktop draws all cameras at the resolution of the player's quality: nothing to be done for each.</summary>
public sealed class CameraCreator : ICameraCreator
{
    public Camera Create(Template template)
    {
        var camera = template.Copy().GetComponentInChildren<Camera>(includeInactive: true)!;
        Install(camera);
        return camera;
    }

    public void Install(Camera camera)
    {
    }

    public void Uninstall(Camera camera)
    {
    }

    public void Destroy(Camera camera)
    {
        Uninstall(camera);
        camera.Object.Destroy();
    }
}
