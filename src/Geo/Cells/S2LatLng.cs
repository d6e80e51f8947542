namespace MorvaneWorld.Geo;

/// <summary>A place on earth, stored in radians.</summary>
public readonly record struct S2LatLng(double LatRadians, double LngRadians)
{
    /// <summary>In metres. The earth is treated as a sphere, which is accurate enough for the short distances of the game.</summary>
    public const double EarthRadius = 6_371_010;

    private const double RadiansPerDegree = Math.PI / 180;

    public double LatDegrees => LatRadians / RadiansPerDegree;

    public double LngDegrees => LngRadians / RadiansPerDegree;

    /// <summary>False if a coordinate is not finite or out of range.</summary>
    public bool IsValid => Math.Abs(LatRadians) <= Math.PI / 2 && Math.Abs(LngRadians) <= Math.PI;

    public static S2LatLng FromDegrees(double lat, double lng) => new(lat * RadiansPerDegree, lng * RadiansPerDegree);

    /// <summary>Distance along the ground in metres.</summary>
    public double DistanceTo(S2LatLng other) => Direction.Of(this).AngleTo(Direction.Of(other)) * EarthRadius;

    public override string ToString() => FormattableString.Invariant($"{LatDegrees:0.######},{LngDegrees:0.######}");
}
