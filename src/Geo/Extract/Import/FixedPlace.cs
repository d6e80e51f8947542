namespace MorvaneWorld.Geo;

/// <summary>A place in units of 10⁻⁷ degrees, the precision of OpenStreetMap. Half the size of an <see cref="S2LatLng"/>.</summary>
internal readonly record struct FixedPlace(int Lat, int Lng)
{
    public const double UnitsPerDegree = 1e7;

    public static FixedPlace? FromDegrees(double lat, double lng) => Math.Abs(lat) <= 90 && Math.Abs(lng) <= 180
        ? new((int)Math.Round(lat * UnitsPerDegree), (int)Math.Round(lng * UnitsPerDegree))
        : null;

    /// <summary>Exact for a place that was created by <see cref="ToLatLng"/>.</summary>
    public static FixedPlace Of(S2LatLng place) => FromDegrees(place.LatDegrees, place.LngDegrees)!.Value;

    public S2LatLng ToLatLng() => S2LatLng.FromDegrees(Lat / UnitsPerDegree, Lng / UnitsPerDegree);
}
