using System.Net;

namespace MorvaneWorld.Server.Services;

/// <summary>Serves the game protocol over TCP.</summary>
internal sealed class GameService : IDisposable
{
    private readonly GameServer server;
    private readonly Listener listener;

    public GameService(GameServer server, ServerOptions options, Encryption? encryption)
    {
        this.server = server;
        Encryption = encryption;
        SilenceLimit = options.SilenceLimit;
        Log = options.Log;
        listener = new Listener(options, options.GamePort, Serve);

        async Task Serve(Connection connection, CancellationToken stopping)
        {
            using var game = new GameConnection(connection, this, server.RequestProcessor, stopping);
            await game.Run();
        }
    }

    public IPEndPoint EndPoint => listener.EndPoint;

    /// <summary>True during maintenance. Connections are closed then, and the gatekeeper reports the reason.</summary>
    public bool IsClosed => server.Maintenance is not null;

    /// <summary>Null if only games on this machine connect.</summary>
    public Encryption? Encryption { get; }

    public TimeSpan SilenceLimit { get; }

    public Action<string> Log { get; }

    /// <summary>The address of the static data, for a client connected to the given address of the server.</summary>
    public string StaticDataUrl(IPAddress reached) => server.AddressOf(reached, WebSite.StaticData);

    public void DropAll() => listener.DropAll();

    public void Dispose() => listener.Dispose();
}
