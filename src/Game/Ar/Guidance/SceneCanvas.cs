namespace MorvaneWorld.Ar;

/// <summary>Creates a scene's UI, which exists while the scene is active. Only a canvas without a parent fills the screen.</summary>
public sealed class SceneCanvas(Template template) : Component
{
    [Inject] private Container container = null!;
    private SceneObject? canvas;

    protected override void OnEnabled() => canvas = template.Copy(container: container);

    protected override void OnDisabled()
    {
        canvas?.ActiveSelf = false;
        canvas?.Destroy();
    }
}
