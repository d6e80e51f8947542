/*
 * Gives world tests hand-controlled versions of the map, location permission, gyroscope, clock and
 * camera interfaces. A test sets a property or passes a delegate, and the code under test reads
 * the value back through the interface. Only the map raises its event; the clock drops its
 * subscribers, so a change of time is seen just by reading Now.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World;

/// <summary>An empty map around one place.</summary>
internal sealed class FlatMap(S2LatLng middle) : IMapModule
{
    private readonly StreetMapsService service = new(new TangentPlane(middle));

    public event Action<Vector3>? MapOriginChanged;

    public bool Initialized { get; set; } = true;

    /// <summary>
    /// Null while Initialized is false, so a test can play a map that is not ready yet.
    /// </summary>
    public IMapsService? MapsService => Initialized ? service : null;

    /// <summary>
    /// Handlers receive the result of MoveFloatingOrigin, not newOrigin itself, and run after the
    /// service has moved.
    /// </summary>
    public void TryMoveFloatingOrigin(Vector3 newOrigin) => MapOriginChanged?.Invoke(service.MoveFloatingOrigin(newOrigin));
}

internal static class WorldFakes
{
    /// <summary>All permissions are granted, so the handler needs no popups.</summary>
    public static LocationPermissionHandler EverythingAllowed(SignalBus signalBus) =>
        new(new LocationPermissionIcons(null!, null!), new PermissionProvider(), null!, null!, signalBus);
}

internal sealed class StillOrMoving : IGyroscopeSensor
{
    public float ForwardSpeed { get; set; } = 0.1f;

    public Quaternion GetRotationDifference() => Quaternion.Identity;
}

internal sealed class ManualServerTime(Func<DateTimeOffset> now) : ISyncedTimeSource
{
    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent
    {
        add { }
        remove { }
    }

    public DateTimeOffset Now => now();
}

internal sealed class FixedCamera : ICameraSource
{
    public required Camera CurrentCamera { get; init; }

    public void LookAt(Transform? target)
    {
    }

    public EnviroCamera? GetEnviroCamera() => null;

    public Transform GetCurrentCameraTransform() => CurrentCamera.Transform;
}
