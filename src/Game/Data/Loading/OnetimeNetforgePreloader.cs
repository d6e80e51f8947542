namespace MorvaneWorld.Data;

/// <summary>Loads the static data synchronously, before the game has a connection.</summary>
public interface ISynchronousPreloader
{
    /// <summary>Returns null when the server is closed, rejects the player or disconnects. Throws when it cannot be reached.</summary>
    Protocol.StaticData.Container? Preload();
}

/// <summary>Opens a separate connection for one request.</summary>
public sealed class OnetimeNetforgePreloader(ServerLocator locator, IPlayerIdentity player) : ISynchronousPreloader
{
    /// <summary>Timeout of each send and receive operation.</summary>
    public int TimeoutMilliseconds { get; init; } = 2000;

    public Protocol.StaticData.Container? Preload()
    {
        // Runs on another thread to avoid a deadlock: the caller's thread may be the one that handles the response.
        if (Task.Run(() => locator.SetupServerAddress(CancellationToken.None)).GetAwaiter().GetResult() is not { } server)
            return null;
        using var limit = new CancellationTokenSource(TimeoutMilliseconds);
        using var stream = Task.Run(() => DirectConnection.OpenStream(server.Host, server.Port, server.WorldId, limit.Token)).GetAwaiter().GetResult();
        stream.WriteTimeout = stream.ReadTimeout = TimeoutMilliseconds;
        stream.Write(Handshake.BuildAuthenticationRequest(player));
        stream.Write(Frame.ToServer(Channel.STATIC_GAME_DATA, new FetchStaticGameDataRequest()));
        return Receive(stream) is { } packed ? StaticDataReader.Read(new MemoryStream(packed)) : null;
    }

    private static byte[]? Receive(Stream stream)
    {
        var frames = new FrameReader(fromClient: false);
        while (stream.Read(frames.FreeSpace.Span) is > 0 and var count)
        {
            frames.Received(count);
            while (frames.TryDeserialize(out var frame))
            {
                if (frame.Channel == Channel.STATIC_GAME_DATA)
                    return Wire.Read(frame.Payload, new StaticGameDataMessage()).Data;
                if (frame.Channel != Channel.AUTHENTICATION
                    || Wire.Read(frame.Payload, new AuthenticationMessage()).Result != AuthenticationResult.SUCCESS)
                {
                    return null;
                }
            }
        }

        return null;
    }
}
