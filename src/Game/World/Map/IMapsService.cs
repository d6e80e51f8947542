using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Converts between geographic and world coordinates.</summary>
public interface IMapsService
{
    /// <summary>Whether there are streets and places, not only ground.</summary>
    bool HasMapFeatures => true;

    /// <summary>
    /// Makes this point the new origin of the world, to preserve floating-point precision. The returned offset must be added to all stored
    /// positions.
    /// </summary>
    Vector3 MoveFloatingOrigin(Vector3 newOrigin);

    Vector3 FromLatLngToVector3(S2LatLng place);

    S2LatLng FromVector3ToLatLng(Vector3 point);
}
