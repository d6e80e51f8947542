using System.Net;
using System.Text.Json;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Backend;

/// <summary>A world on another player's server. Its id stays the same when the server's address changes.</summary>
public sealed record JoinedWorld(string Id, S2LatLng StartPlace, WorldStreets Streets);

/// <summary>Asks a server which world it is. It has to prove the answer before any secret is sent to it, see <see cref="DirectConnection"/>.</summary>
public static class WorldLookup
{
    /// <summary>Returns null if the server is too old to tell.</summary>
    public static async Task<JoinedWorld?> Ask(HttpClient http, Uri service, CancellationToken cancellation)
    {
        using var response = await http.GetAsync(service, cancellation).ConfigureAwait(false);
        if (response.StatusCode == HttpStatusCode.NotFound)
            return null;
        response.EnsureSuccessStatusCode();
        // Not as JSON content, because another program can answer there, in an encoding that is unknown here.
        var body = await response.Content.ReadAsByteArrayAsync(cancellation).ConfigureAwait(false);
        return JsonSerializer.Deserialize<WorldInfo>(body, JsonSerializerOptions.Web) is { Key: { } key } world
            && S2LatLng.FromDegrees(world.Latitude, world.Longitude) is { IsValid: true } start
            ? new(WorldInfo.IdOf(key), start, world.Streets ?? new())
            : throw new JsonException("The server does not tell which world it is");
    }
}
