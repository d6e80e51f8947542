using MorvaneWorld.Geo;

namespace MorvaneWorld.Analytics;

/// <summary>Sums the distance that the player walks in a day.</summary>
public interface IDistanceTraveledAnalyticsEventLogic
{
    void OnLocationUpdated(S2LatLng location);
}
