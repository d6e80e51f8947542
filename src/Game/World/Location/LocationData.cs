using System.Text.Json.Serialization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>A position reading in degrees, with the server's time in seconds since 1970.</summary>
public readonly record struct LocationData(long TimeStamp, double Latitude, double Longitude)
{
    [JsonIgnore]
    public S2LatLng Place => S2LatLng.FromDegrees(Latitude, Longitude);

    public bool IsSamePlace(LocationData other) => Latitude == other.Latitude && Longitude == other.Longitude;
}
