using MorvaneWorld.Geo;

namespace MorvaneWorld.Analytics;

/// <summary>Sums up how far the player walks in a day.</summary>
public interface IDistanceTraveledAnalyticsEventLogic
{
    void OnLocationUpdated(S2LatLng location);
}
