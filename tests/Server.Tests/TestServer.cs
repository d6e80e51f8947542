using MorvaneWorld.Server;

namespace MorvaneWorld.Tests.Server;

/// <summary>A server of a test's own: free ports, an empty folder, a clock turned by hand.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("morvane-").FullName;
    private readonly ServerOptions options;

    public TestServer(Func<ServerOptions, ServerOptions>? change = null)
    {
        options = new ServerOptions
        {
            PlayersFolder = folder,
            Clock = Clock,
            Random = new Random(7),
            Log = line =>
            {
                lock (Log)
                    Log.Add(line);
            },
        };
        options = change?.Invoke(options) ?? options;
        Running = GameServer.Start(options);
    }

    public HandClock Clock { get; } = new();

    public GameServer Running { get; private set; }

    public List<string> Log { get; } = [];

    /// <summary>Stops the server and starts another one on the same players.</summary>
    public void Restart()
    {
        Running.Dispose();
        Running = GameServer.Start(options);
    }

    public void Dispose()
    {
        Running.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
