using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Stands in where there are no streets: everything lies at the world's middle.</summary>
/// <param name="place">Where on earth every point of the world is said to be.</param>
public sealed class DefaultMapsService(S2LatLng place) : IMapsService
{
    public bool HasMapFeatures => false;

    public Vector3 MoveFloatingOrigin(Vector3 newOrigin) => newOrigin;

    public Vector3 FromLatLngToVector3(S2LatLng any) => Vector3.Zero;

    public S2LatLng FromVector3ToLatLng(Vector3 point) => place;
}
