namespace MorvaneWorld.Ar;

/// <summary>Gives a scene its UI for as long as it is active. Only a canvas without a parent fills the screen.</summary>
public sealed class SceneCanvas(Template template) : Component
{
    private Container container = null!;
    private SceneObject? canvas;

    protected override void OnEnabled() => canvas = template.Copy(container: container);

    protected override void OnDisabled()
    {
        canvas?.ActiveSelf = false;
        canvas?.Destroy();
    }

    private void Construct(Container services) => container = services;
}
