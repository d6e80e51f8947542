namespace MorvaneWorld.Ui;

/// <summary>Keeps a quad in front of a camera so that it covers the whole view.</summary>
public sealed class QuadCover : Component
{
    private const float BeforeLens = 0.01f;
    private const float Overfill = 2.025f;
    private Camera? camera;

    /// <summary>Places and scales a quad so that it covers the camera's view.</summary>
    public static void Cover(Transform square, Camera camera)
    {
        var distance = camera.Near + BeforeLens;
        var height = Overfill * distance * MathF.Tan(camera.FieldOfView * MathF.PI / 360f);
        square.Position = camera.Transform.Position + camera.Transform.Forward * distance;
        square.Rotation = camera.Transform.Rotation;
        square.LocalScale = new Vector3(height * camera.PictureAspect, height, 1f);
    }

    protected override void OnStarted() => camera = Object.GetComponentInParents<Camera>()
        ?? Object.Scene.Roots.Select(root => root.FindByTag("WorldCamera")).FirstOrDefault(found => found is not null)?.GetComponent<Camera>();

    protected override void OnLateUpdate()
    {
        if (camera is { IsDestroyed: false })
            Cover(Transform, camera);
    }
}
