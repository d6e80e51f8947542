namespace MorvaneWorld.Geo;

/// <summary>A place on earth. Made from degrees, kept in radians.</summary>
public readonly record struct S2LatLng(double LatRadians, double LngRadians)
{
    /// <summary>Metres. The earth is a ball here: all of the game's lengths are short.</summary>
    public const double EarthRadius = 6_371_010;

    private const double RadiansPerDegree = Math.PI / 180;

    public double LatDegrees => LatRadians / RadiansPerDegree;

    public double LngDegrees => LngRadians / RadiansPerDegree;

    /// <summary>False for what no place on earth can have: not finite, or beyond a pole or the date line.</summary>
    public bool IsValid => Math.Abs(LatRadians) <= Math.PI / 2 && Math.Abs(LngRadians) <= Math.PI;

    public static S2LatLng FromDegrees(double lat, double lng) => new(lat * RadiansPerDegree, lng * RadiansPerDegree);

    /// <summary>Metres along the ground.</summary>
    public double DistanceTo(S2LatLng other) => Direction.Of(this).AngleTo(Direction.Of(other)) * EarthRadius;

    public override string ToString() => FormattableString.Invariant($"{LatDegrees:0.######},{LngDegrees:0.######}");
}
