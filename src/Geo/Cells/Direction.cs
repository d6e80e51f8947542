namespace MorvaneWorld.Geo;

/// <summary>
/// A unit vector from the centre of the earth to a place. Unlike latitude and longitude, it has no singularities at the poles or the date
/// line.
/// </summary>
internal readonly record struct Direction(double X, double Y, double Z)
{
    private double Length => Math.Sqrt(Dot(this));

    public static Direction Of(S2LatLng place)
    {
        // Do not use SinCos: it rounds differently, which would change the cell of places on a border.
        var cosLat = Math.Cos(place.LatRadians);
        return new(cosLat * Math.Cos(place.LngRadians), cosLat * Math.Sin(place.LngRadians), Math.Sin(place.LatRadians));
    }

    public S2LatLng ToLatLng() => new(Math.Atan2(Z, Math.Sqrt(X * X + Y * Y)), Math.Atan2(Y, X));

    public double AngleTo(Direction other) => Math.Atan2(Cross(other).Length, Dot(other));

    public double Dot(Direction o) => X * o.X + Y * o.Y + Z * o.Z;

    public Direction Cross(Direction o) => new(Y * o.Z - Z * o.Y, Z * o.X - X * o.Z, X * o.Y - Y * o.X);

    public Direction Normalized() => this * (1 / Length);

    public static Direction operator +(Direction a, Direction b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    public static Direction operator -(Direction a, Direction b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    public static Direction operator *(Direction a, double factor) => new(a.X * factor, a.Y * factor, a.Z * factor);
}
