using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>A map service without streets. All positions are at the world's origin.</summary>
/// <param name="place">The geographic position of every point.</param>
public sealed class DefaultMapsService(S2LatLng place) : IMapsService
{
    public bool HasMapFeatures => false;

    public Vector3 MoveFloatingOrigin(Vector3 newOrigin) => newOrigin;

    public Vector3 FromLatLngToVector3(S2LatLng any) => Vector3.Zero;

    public S2LatLng FromVector3ToLatLng(Vector3 point) => place;
}
