using MorvaneWorld.Geo;

namespace MorvaneWorld.Core;

public static class LocationUtils
{
    /// <summary>Metres along the ground.</summary>
    public static double LatLngDistance(S2LatLng a, S2LatLng b) => a.DistanceTo(b);

    /// <summary>In km/h. Two places at one moment say nothing about speed: that counts as standing.</summary>
    public static double AverageSpeed(S2LatLng a, S2LatLng b, float timeDiff) =>
        timeDiff > 0 ? LatLngDistance(a, b) / timeDiff * 3.6 : 0;
}
