namespace MorvaneWorld.Geo;

/// <summary>Calculates the position of the sun and the phase of the moon.</summary>
public static class Astro
{
    /// <summary>Altitude of the sun's centre in degrees at sunrise and sunset, when its upper edge is on the horizon.</summary>
    public const float SunriseEndSunsetStart = -0.3f;

    /// <summary>Altitude in degrees below which it is night.</summary>
    public const float DawnDusk = -6.0f;

    private const double DegreeToRadian = 0.017453292f;
    private const double RadianToDegree = 57.29578f;
    private const double FullTurn = 6.2831855f;

    // Cosine and sine of the obliquity of the ecliptic, 23.4392814 degrees.
    private const double TiltCosine = 0.9174821294152371;
    private const double TiltSine = 0.39777700059666854;

    private static readonly DateTimeOffset Epoch = new(2000, 1, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// X is the altitude above the horizon, Y the azimuth from north through east, both in degrees. Based on the mean orbit of the earth;
    /// accurate to a few hundredths of a degree in this century.
    /// </summary>
    public static Vector2 CalculateSunPosition(DateTimeOffset utcTime, double latitude, double longitude)
    {
        var days = (utcTime - Epoch).TotalDays;
        var centuries = days / 36525;

        var meanLongitude = Mod2Pi((centuries * 129597744 / 3600 + 100.46435) * DegreeToRadian);
        var perihelion = (centuries * 1198.28 / 3600 + 102.94719) * DegreeToRadian;
        var eccentricity = 0.01671022 - 0.00003804 * centuries;
        var anomaly = TrueAnomaly(Mod2Pi(meanLongitude - perihelion), eccentricity);
        var semiMajorAxis = 1.00000011 - 0.00000005 * centuries;
        var distance = semiMajorAxis * (1 - eccentricity * eccentricity) / (1 + eccentricity * Math.Cos(anomaly));

        // Position of the sun relative to the earth, first in ecliptic, then in equatorial coordinates.
        var x = -distance * Math.Cos(anomaly + perihelion);
        var inOrbit = -distance * Math.Sin(anomaly + perihelion);
        var y = inOrbit * TiltCosine;
        var z = inOrbit * TiltSine;
        var rightAscension = Mod2Pi(Math.Atan2(y, x));
        var declination = Math.Atan(z / Math.Sqrt(x * x + y * y));

        var siderealTime = 280.46063 + 360.98566 * days + 0.000387933 * centuries * centuries
            - centuries * centuries * centuries / 38710000 + longitude;
        var hourAngle = Rang(siderealTime) - rightAscension * RadianToDegree;
        if (hourAngle < 0)
            hourAngle += 360;

        var (sinHour, cosHour) = Math.SinCos(hourAngle * DegreeToRadian);
        var (sinLatitude, cosLatitude) = Math.SinCos(latitude * DegreeToRadian);
        var (sinDeclination, cosDeclination) = Math.SinCos(declination);
        var sinAltitude = Math.Clamp(sinDeclination * sinLatitude + cosDeclination * cosLatitude * cosHour, -1, 1);
        var altitude = Math.Asin(sinAltitude);
        return new((float)(altitude * RadianToDegree), (float)Azimuth());

        double Azimuth()
        {
            // The azimuth is undefined at the poles and with the sun in the zenith.
            var horizontal = Math.Cos(altitude) * cosLatitude;
            if (Math.Abs(horizontal) < 1e-7)
                return 0;
            var cosAzimuth = Math.Clamp((sinDeclination - sinAltitude * sinLatitude) / horizontal, -1, 1);
            var fromNorth = Math.Acos(cosAzimuth) * RadianToDegree;
            return sinHour > 0 ? 360 - fromNorth : fromNorth;
        }
    }

    /// <summary>The illuminated fraction of the moon in percent.</summary>
    public static double MoonPhase(DateTimeOffset utcTime)
    {
        var centuries = (utcTime - Epoch).TotalDays / 36525;
        var t2 = centuries * centuries;
        var t3 = Math.Pow(centuries, 3);
        var t4 = Math.Pow(centuries, 4);
        var elongation = Rang(297.8502042 + 445267.1115168 * centuries - 0.00163 * t2 + t3 / 545868 - t4 / 113065000);
        var sun = Rang(357.5291092 + 35999.0502909 * centuries - 0.0001536 * t2 + t3 / 24490000);
        var moon = Rang(134.9634114 + 477198.8676313 * centuries - 0.008997 * t2 + t3 / 69699 - t4 / 14712000);

        var phaseAngle = 180 - elongation
            - 6.289 * Sine(moon)
            + 2.1 * Sine(sun)
            - 1.274 * Sine(2 * elongation - moon)
            - 0.658 * Sine(2 * elongation)
            - 0.214 * Sine(2 * moon)
            - 0.11 * Sine(elongation);
        return (1 + Math.Cos(phaseAngle * Math.PI / 180)) / 2 * 100;

        static double Sine(double degrees) => Math.Sin(degrees * Math.PI / 180);
    }

    /// <summary>Wraps an angle in radians to one turn.</summary>
    public static double Mod2Pi(double angle)
    {
        var turns = angle / FullTurn;
        return (turns - Math.Floor(turns)) * FullTurn;
    }

    /// <summary>Converts the mean anomaly to the true anomaly of an elliptical orbit.</summary>
    public static double TrueAnomaly(double meanAnomaly, double eccentricity)
    {
        var eccentric = meanAnomaly + eccentricity * Math.Sin(meanAnomaly) * (1 + eccentricity * Math.Cos(meanAnomaly));
        var anomaly = 2 * Math.Atan(Math.Sqrt((1 + eccentricity) / (1 - eccentricity)) * Math.Tan(eccentric / 2));
        return anomaly < 0 ? anomaly + FullTurn : anomaly;
    }

    /// <summary>Wraps an angle in degrees to one turn.</summary>
    public static double Rang(double angle)
    {
        var within = angle - 360 * Math.Floor(angle / 360);
        return within < 0 ? within + 360 : within;
    }
}
