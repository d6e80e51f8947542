/*
 * Turns each PointsUpdatedSignal into sparks, handling its points in order. A point near an active
 * spark is skipped; otherwise an inactive spark is reused or a new one is copied from the
 * template.
 */
namespace MorvaneWorld.Ar;

/// <summary>Creates particles at feature points that are not too close to other particles or to the camera.</summary>
public sealed class CloudPointSparks : Component
{
    private const float CLOUDPOINT_MIN_DISTANCE = 0.8f;

    /// <summary>Deactivated ones are reused.</summary>
    private readonly List<CloudPointFXController> sparks = [];
    [Inject] private Container container = null!;

    public required Camera Camera { get; init; }

    public required Template CloudPointFxPrefab { get; init; }

    private void Construct(SignalBus signalBus) => signalBus.Subscribe<PointsUpdatedSignal>(OnPointsFound);

    private void OnPointsFound(PointsUpdatedSignal signal)
    {
        foreach (var point in signal.Points)
        {
            // Sparks spawned for earlier points of the same signal count too: with the camera far
            // away and none active, points at 0, 0.5 and 1 m in a row give sparks at 0 and 1 m.
            if (sparks.Exists(spark => spark.Object.ActiveSelf && (IsNear(spark.Transform) || IsNear(Camera.Transform))))
                continue;
            // The list therefore grows only when all its sparks are active at once.
            var free = sparks.Find(spark => !spark.Object.ActiveSelf);
            if (free is null)
                sparks.Add(free = CloudPointFxPrefab.Copy(Transform, container).Require<CloudPointFXController>());
            free.Spawn(point);

            bool IsNear(Transform other) => Vector3.Distance(other.Position, point) < CLOUDPOINT_MIN_DISTANCE;
        }
    }
}
