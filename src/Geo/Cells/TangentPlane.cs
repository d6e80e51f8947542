namespace MorvaneWorld.Geo;

/// <summary>
/// A plane map around one place, with coordinates in metres to the east and north. Distances from its centre are exact; within 100 km the
/// error is below 0.01 %. It also works at the poles and the date line.
/// </summary>
public sealed class TangentPlane
{
    private readonly Direction upward;
    private readonly Direction eastward;
    private readonly Direction northward;

    public TangentPlane(S2LatLng origin)
    {
        Origin = origin;
        var (sinLng, cosLng) = Math.SinCos(origin.LngRadians);
        upward = Direction.Of(origin);
        eastward = new(-sinLng, cosLng, 0);
        northward = upward.Cross(eastward);
    }

    public S2LatLng Origin { get; }

    public (double East, double North) FromLatLng(S2LatLng place) => FromDirection(Direction.Of(place));

    public S2LatLng ToLatLng(double east, double north) => ToDirection(east, north).ToLatLng();

    /// <summary>Projects a line, in metres from the centre.</summary>
    internal Vector2[] Project(S2LatLng[] line) => Array.ConvertAll(line, place =>
    {
        var (east, north) = FromLatLng(place);
        return new Vector2((float)east, (float)north);
    });

    internal (double East, double North) FromDirection(Direction place)
    {
        var east = place.Dot(eastward);
        var north = place.Dot(northward);
        var sideways = Math.Sqrt(east * east + north * north);
        var metres = sideways < 1e-12
            ? S2LatLng.EarthRadius
            : Math.Atan2(sideways, place.Dot(upward)) / sideways * S2LatLng.EarthRadius;
        return (east * metres, north * metres);
    }

    internal Direction ToDirection(double east, double north)
    {
        var metres = Math.Sqrt(east * east + north * north);
        if (metres == 0)
            return upward;
        var (sin, cos) = Math.SinCos(metres / S2LatLng.EarthRadius);
        return upward * cos + (eastward * east + northward * north) * (sin / metres);
    }
}
