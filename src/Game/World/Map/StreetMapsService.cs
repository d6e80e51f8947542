using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Projects positions onto a tangent plane at the start position. One unit is one metre; x is east, z is north. The plane is fixed, only
/// its origin moves.
/// </summary>
public sealed class StreetMapsService(TangentPlane plane) : IMapsService
{
    private double east;
    private double north;

    public TangentPlane Plane => plane;

    public Vector3 MoveFloatingOrigin(Vector3 newOrigin)
    {
        east += newOrigin.X;
        north += newOrigin.Z;
        return new(-newOrigin.X, 0, -newOrigin.Z);
    }

    public Vector3 FromLatLngToVector3(S2LatLng place) => FromPlane(plane.FromLatLng(place));

    public S2LatLng FromVector3ToLatLng(Vector3 point) => plane.ToLatLng(point.X + east, point.Z + north);

    /// <summary>Converts a point of the plane to current world coordinates.</summary>
    public Vector3 FromPlane((double East, double North) point) => new((float)(point.East - east), 0, (float)(point.North - north));
}
