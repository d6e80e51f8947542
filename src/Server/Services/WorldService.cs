using System.Globalization;
using System.Text;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Server.Services;

/// <summary>Tells games that want to join which world this is. All new players begin at the same place, so that they can meet.</summary>
internal sealed class WorldService(RequestProcessor processor, IMapSource map, long seed)
{
    private readonly Lazy<S2LatLng?> middle = new(map.FindMiddle);

    /// <summary>
    /// The middle of the map data, or else a place where it was evening when this was called first. That call takes some tenths of a second.
    /// </summary>
    public async Task<S2LatLng> FindStartPlace() => middle.Value
        ?? Read(await processor.Keep("start place", () => Write(EveningPlace.Find(map, processor.Clock.Now))));

    public async Task<WorldInfo> Describe(byte[] key)
    {
        var start = await FindStartPlace();
        return new(key, start.LatDegrees, start.LngDegrees, new(seed, map.Tiles?.Id, map.Tiles?.Length ?? 0));
    }

    private static byte[] Write(S2LatLng place) =>
        Encoding.ASCII.GetBytes(FormattableString.Invariant($"{place.LatDegrees:R},{place.LngDegrees:R}"));

    private static S2LatLng Read(byte[] place)
    {
        var numbers = Encoding.ASCII.GetString(place).Split(',').Select(number => double.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        return S2LatLng.FromDegrees(numbers[0], numbers[1]);
    }
}
