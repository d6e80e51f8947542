using System.Numerics;
using MorvaneWorld.Engine;
using MorvaneWorld.Geo;
using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.World;

/// <summary>A map on which nothing is drawn yet; places and points are the right ones all the same.</summary>
public sealed class EmptyMap : IMapModule
{
    private LocationModule location = null!;
    private StreetMapsService? service;

    public event Action<Vector3>? MapOriginChanged;

    public bool Initialized => MapsService != null;

    public IMapsService? MapsService =>
        service ??= location.LocationInitialized ? new StreetMapsService(new TangentPlane(location.PlayerLocation)) : null;

    public void TryMoveFloatingOrigin(Vector3 newOrigin) => MapOriginChanged?.Invoke(service!.MoveFloatingOrigin(newOrigin));

    private void Construct(LocationModule locationModule) => location = locationModule;
}

/// <summary>There are no panels yet that could cover the map.</summary>
public sealed class OnlyTheMap(SignalBus signalBus) : IInitializable
{
    public void Initialize() => signalBus.Subscribe<OnGameStarted>(() => signalBus.SafeFire(new MapToggled(true)));
}
