using MorvaneWorld.Geo;

namespace MorvaneWorld.Core;

public static class LocationUtils
{
    /// <summary>Distance along the ground in metres.</summary>
    public static double LatLngDistance(S2LatLng a, S2LatLng b) => a.DistanceTo(b);

    /// <summary>Speed in km/h; 0 if both positions have the same time.</summary>
    public static double AverageSpeed(S2LatLng a, S2LatLng b, float timeDiff) =>
        timeDiff > 0 ? LatLngDistance(a, b) / timeDiff * 3.6 : 0;
}
