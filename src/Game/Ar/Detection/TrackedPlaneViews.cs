/*
 * Keeps one flat quad per tracked plane and updates it each frame from the device's list. Views of
 * vanished planes are destroyed first, then one shared alpha is faded and the rest are placed,
 * with missing views created by ViewOf on demand.
 */
namespace MorvaneWorld.Ar;

/// <summary>Draws the tracked planes while the device searches for a floor.</summary>
public sealed class TrackedPlaneViews : Component
{
    private const float FadeTime = 0.5f;

    /// <summary>
    /// Keyed by instance, which works because the device updates a plane in place.
    /// </summary>
    private readonly Dictionary<TrackedPlane, MeshRenderer> views = [];
    [Inject] private IArDevice device = null!;
    private float alpha;

    /// <summary>Material of the largest plane.</summary>
    public required Material FoundPlaneMaterial { get; init; }

    public required Material BasicPlaneMaterial { get; init; }

    public MeshRenderer ViewOf(TrackedPlane plane)
    {
        if (!views.TryGetValue(plane, out var view))
        {
            var created = new SceneObject("Tracked plane", Object);
            // Lays the quad flat, so its local y runs along the floor. That is why the plane's z
            // size becomes the y scale in OnUpdate.
            created.Transform.EulerAngles = new(90, 0, 0);
            view = created.Add(new MeshRenderer { Mesh = Shapes.Quad, SharedMaterial = BasicPlaneMaterial, CastsShadow = false });
            views.Add(plane, view);
        }

        return view;
    }

    protected override void OnUpdate()
    {
        foreach (var (plane, view) in views)
        {
            if (device.Planes.Contains(plane))
                continue;
            view.Object.Destroy();
            views.Remove(plane);
        }

        var step = Host.Current.Clock.FrameTime / FadeTime;
        // A full fade takes FadeTime: frames of 0.1 s change alpha by 0.2, so five of them are
        // needed. Pausing midway fades back from the current value.
        alpha = Math.Clamp(alpha + (device.IsDetecting ? step : -step), 0, 1);
        FoundPlaneMaterial.SetFloat(ShaderHashes.Alpha, alpha);
        BasicPlaneMaterial.SetFloat(ShaderHashes.Alpha, alpha);
        foreach (var plane in device.Planes)
        {
            var view = ViewOf(plane);
            view.Enabled = alpha > 0;
            view.Transform.Position = plane.Position;
            view.Transform.LocalScale = new(plane.Size.X, plane.Size.Y, 1);
        }
    }
}
