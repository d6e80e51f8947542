namespace MorvaneWorld.World;

/// <summary>
/// Keeps the ground below the camera in a scene without map layers. It moves in whole texels of its coarsest texture to avoid flickering,
/// and is rendered only in frames in which it has moved.
/// </summary>
public sealed class MapMover(Camera mapCamera, Camera mainCamera) : Component
{
    /// <summary>
    /// Slightly more than the distance to the ground, because the area in front of the camera is more important than that below it.
    /// </summary>
    private const float Reach = 1.1f;

    /// <summary>Distance in metres that the view can move before the ground follows.</summary>
    public float Threshold { get; init; } = 200;

    public float MapPlaneSize { get; init; } = 800;

    public float TextureSize { get; init; } = 2048;

    public int MaxMapMip { get; init; } = 5;

    private float Step => MapPlaneSize / (TextureSize / (1 << MaxMapMip));

    protected override void OnStarted() => mapCamera.Enabled = true;

    protected override void OnUpdate()
    {
        mapCamera.Enabled = false;
        var middle = MiddleOfView();
        var here = Transform.Position;
        if (Vector2.Distance(new(middle.X, middle.Z), new(here.X, here.Z)) <= Threshold)
            return;
        Transform.Position = new(MathF.Floor(middle.X / Step) * Step, here.Y, MathF.Floor(middle.Z / Step) * Step);
        mapCamera.Enabled = true;
        Log.Info("Updated plane position and rerendered map");
    }

    private Vector3 MiddleOfView()
    {
        var eye = mainCamera.Transform.Position;
        var sum = Vector3.Zero;
        for (var i = 0; i < 4; i++)
        {
            var way = mainCamera.ViewportToWorld(new(i & 1, i >> 1, mainCamera.Far)) - eye;
            sum += eye + way * (way.Y < 0 ? MathF.Min(-Reach * eye.Y / way.Y, 1) : 1);
        }

        return sum / 4;
    }
}
