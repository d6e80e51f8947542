using MorvaneWorld.Geo;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Tests.Server;

/// <summary>A server with free ports, an empty database and a manual clock.</summary>
internal sealed class TestServer : IDisposable
{
    /// <summary>Shared by all tests, because generating the town is slow.</summary>
    internal static readonly CachedMap Town = new(new GeneratedTown());

    private readonly TestFolder folder = new();

    public TestServer(Func<ServerOptions, ServerOptions>? change = null)
    {
        Options = new ServerOptions
        {
            PlayersFolder = folder.Path,
            Clock = Clock,
            Random = new Random(7),
            Map = Town,
            Log = line =>
            {
                lock (Log)
                    Log.Add(line);
            },
        };
        Options = change?.Invoke(Options) ?? Options;
        Running = GameServer.Start(Options);
    }

    public ServerOptions Options { get; private set; }

    public ManualTimeProvider Clock { get; } = new();

    /// <summary>Unix seconds.</summary>
    public int Now => (int)Clock.GetUtcNow().ToUnixTimeSeconds();

    public GameServer Running { get; private set; }

    public static GameData Data { get; } = new(GameData.DefaultFolder);

    public List<string> Log { get; } = [];

    /// <summary>Restarts the server with the same database.</summary>
    public void Restart()
    {
        Running.Dispose();
        Running = GameServer.Start(Options);
    }

    /// <summary>Starts a server with a copy of the database files as they are now, as after a crash.</summary>
    public void RestartAsIfKilled()
    {
        var left = Directory.CreateDirectory(Path.Combine(folder.Path, "left")).FullName;
        // A backup that is just being written cannot be read.
        foreach (var file in Directory.GetFiles(folder.Path).Where(static file => !file.EndsWith(".new", StringComparison.Ordinal)))
            File.Copy(file, Path.Combine(left, Path.GetFileName(file)));
        Running.Dispose();
        Options = Options with { PlayersFolder = left };
        Running = GameServer.Start(Options);
    }

    public void Dispose()
    {
        Running.Dispose();
        folder.Dispose();
    }
}
