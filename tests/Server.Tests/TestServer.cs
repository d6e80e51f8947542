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
    /// <param name="change">Called with the folder before the start.</param>
    public void RestartAsIfKilled(Action<string>? change = null)
    {
        // Files from before and after they are saved would not fit together.
        var saved = Path.Combine(Options.PlayersFolder, "players.db");
        TestWait.Until(() => !File.Exists(saved + ".new") && Read(saved).SequenceEqual(Read(saved + ".backup")));
        var left = Directory.CreateDirectory(Path.Combine(Options.PlayersFolder, "left")).FullName;
        foreach (var file in Directory.GetFiles(Options.PlayersFolder).Where(static file => !file.EndsWith(".start", StringComparison.Ordinal)))
            File.Copy(file, Path.Combine(left, Path.GetFileName(file)));
        Running.Dispose();
        change?.Invoke(left);
        Options = Options with { PlayersFolder = left };
        Running = GameServer.Start(Options);

        static byte[] Read(string file) => File.Exists(file) ? File.ReadAllBytes(file) : [];
    }

    public void Dispose()
    {
        Running.Dispose();
        folder.Dispose();
    }
}
