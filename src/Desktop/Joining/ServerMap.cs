using MorvaneWorld.Geo;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Desktop;

/// <summary>The map of a joined world. Its server sends the pieces that are needed, and proves that it has this world.</summary>
internal static class ServerMap
{
    private static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(10);

    /// <summary>On a slow line, many pieces at once take long.</summary>
    private static readonly TimeSpan Timeout = TimeSpan.FromMinutes(1);

    public static IMapSource Open(ServerPlace server, JoinedGame game)
    {
        if (game is not { WorldId: { } world, Streets: { MapId: { } map } streets })
            return WorldMap.Open(seed: game.Streets.Seed);
        var http = DirectConnection.NewHttpClient(Timeout, TileFile.PieceLength, ConnectTimeout);
        var pieces = server.MapOf(world, map);
        return WorldMap.OpenRemote(streets.Seed, streets.MapLength, piece => Fetch(http, new Uri(pieces, $"{piece}")));
    }

    private static byte[] Fetch(HttpClient http, Uri piece)
    {
        try
        {
            return http.GetByteArrayAsync(piece).GetAwaiter().GetResult();
        }
        catch (OperationCanceledException late)
        {
            // Whoever asked has not cancelled anything, and tries again after an error.
            throw new HttpRequestException("The server does not send its map.", late);
        }
    }
}
