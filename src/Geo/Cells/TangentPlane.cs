using System.Numerics;

namespace MorvaneWorld.Geo;

/// <summary>
/// The flat map around one place: metres to the east and to the north. Distances from the middle are exact, everything
/// within 100 km of it is true to 0.01 %, at the poles and over the date line too.
/// </summary>
public sealed class TangentPlane
{
    private readonly Direction _up;
    private readonly Direction _east;
    private readonly Direction _north;

    public TangentPlane(S2LatLng origin)
    {
        Origin = origin;
        var (sinLng, cosLng) = Math.SinCos(origin.LngRadians);
        _up = Direction.Of(origin);
        _east = new(-sinLng, cosLng, 0);
        _north = _up.Cross(_east);
    }

    public S2LatLng Origin { get; }

    public (double East, double North) FromLatLng(S2LatLng place) => FromDirection(Direction.Of(place));

    public S2LatLng ToLatLng(double east, double north) => ToDirection(east, north).ToLatLng();

    /// <summary>A whole line at once, in metres from the plane's middle.</summary>
    internal Vector2[] Lay(S2LatLng[] line) => Array.ConvertAll(line, place =>
    {
        var (east, north) = FromLatLng(place);
        return new Vector2((float)east, (float)north);
    });

    internal (double East, double North) FromDirection(Direction place)
    {
        var (east, north) = (place.Dot(_east), place.Dot(_north));
        var sideways = Math.Sqrt(east * east + north * north);
        var metres = sideways < 1e-12
            ? S2LatLng.EarthRadius
            : Math.Atan2(sideways, place.Dot(_up)) / sideways * S2LatLng.EarthRadius;
        return (east * metres, north * metres);
    }

    internal Direction ToDirection(double east, double north)
    {
        var metres = Math.Sqrt(east * east + north * north);
        if (metres == 0)
            return _up;
        var (sin, cos) = Math.SinCos(metres / S2LatLng.EarthRadius);
        return _up * cos + (_east * east + _north * north) * (sin / metres);
    }
}
