using System.Text.Json.Serialization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>One reading of where the player is, in degrees; the time is that of the server, in seconds since 1970.</summary>
public readonly record struct LocationData(long TimeStamp, double Latitude, double Longitude)
{
    [JsonIgnore]
    public S2LatLng Place => S2LatLng.FromDegrees(Latitude, Longitude);

    public bool IsSamePlace(LocationData other) => Latitude == other.Latitude && Longitude == other.Longitude;
}
