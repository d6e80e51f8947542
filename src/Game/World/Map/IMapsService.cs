using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Leads from places on earth to points of the game's world, and back.</summary>
public interface IMapsService
{
    /// <summary>There are streets and places, not only bare ground.</summary>
    bool HasMapFeatures => true;

    /// <summary>
    /// Makes this point the new middle of the world, so that numbers stay small. Everyone who holds a point must add the
    /// offset that comes back.
    /// </summary>
    Vector3 MoveFloatingOrigin(Vector3 newOrigin);

    Vector3 FromLatLngToVector3(S2LatLng place);

    S2LatLng FromVector3ToLatLng(Vector3 point);
}
