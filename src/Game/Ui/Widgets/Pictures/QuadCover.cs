namespace MorvaneWorld.Ui;

/// <summary>Keeps a quad in front of a camera so that it covers the whole view.</summary>
public sealed class QuadCover : Component
{
    private Camera? camera;

    protected override void OnStarted() => camera = Object.GetComponentInParents<Camera>()
        ?? Object.Scene.Roots.Select(root => root.FindByTag("WorldCamera")).FirstOrDefault(found => found is not null)?.GetComponent<Camera>();

    protected override void OnLateUpdate()
    {
        if (camera is not { IsDestroyed: false })
            return;
        GUIUtilities.QuadCoverCamera(Transform, camera);
        Transform.Rotation = camera.Transform.Rotation;
    }
}
