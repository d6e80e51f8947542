/*
 * Holds the enabled constraints, cameras and brains, and picks one virtual camera per frame that
 * is handed to each brain. Constraints run first so that cameras can follow the corrected
 * positions, and brains last so that they copy a state refreshed in the same frame.
 */
namespace MorvaneWorld.Engine.Cameras;

/// <summary>Updates constraints, virtual cameras and brains, in this order, once a frame after everything else has moved.</summary>
public sealed class CameraDirector
{
    private readonly LiveList<PositionConstraint> constraints = new();
    private readonly LiveList<VirtualCamera> cameras = new();
    private readonly LiveList<CameraBrain> brains = new();

    internal void Add(PositionConstraint constraint) => constraints.Add(constraint);

    internal void Add(VirtualCamera camera) => cameras.Add(camera);

    internal void Add(CameraBrain brain) => brains.Add(brain);

    internal void Remove(PositionConstraint constraint) => constraints.Remove(constraint);

    internal void Remove(VirtualCamera camera) => cameras.Remove(camera);

    internal void Remove(CameraBrain brain) => brains.Remove(brain);

    internal void Update(float frameTime)
    {
        foreach (var constraint in constraints)
            constraint.Apply();
        VirtualCamera? best = null;
        foreach (var camera in cameras)
        {
            // A mixing camera updates its children itself.
            if (camera.Transform.Parent?.Object.GetComponent<MixingCamera>() is not null)
                continue;
            try
            {
                camera.Refresh(frameTime);
            }
            catch (Exception exception)
            {
                // A camera whose refresh failed still competes below, with the state it has.
                Log.Exception(exception, $"the view of {camera}");
            }

            // The higher priority wins, then the later EnabledAt: (10, 7) beats (10, 3), but (11,
            // 1) beats both. On a full tie the earlier one in the list stays.
            if (best is null || (camera.Priority, camera.EnabledAt).CompareTo((best.Priority, best.EnabledAt)) > 0)
                best = camera;
        }

        // Without a candidate, best is null and a brain leaves its view unchanged.
        foreach (var brain in brains)
            brain.Apply(best, frameTime);
    }
}
