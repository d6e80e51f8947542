using MorvaneWorld.Geo;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Tests.Server;

/// <summary>A server of a test's own: free ports, an empty folder, a clock turned by hand.</summary>
internal sealed class TestServer : IDisposable
{
    /// <summary>Building the town takes longer than most tests: they share it.</summary>
    private static readonly CachedMap Town = new(new GeneratedTown());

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

    /// <summary>Stops the server and starts another one on the same players.</summary>
    public void Restart()
    {
        Running.Dispose();
        Running = GameServer.Start(Options);
    }

    /// <summary>Starts another server on the players' files as they are now, with nothing tidied up.</summary>
    public void RestartAsIfKilled()
    {
        var left = Directory.CreateDirectory(Path.Combine(folder.Path, "left")).FullName;
        foreach (var file in Directory.GetFiles(folder.Path))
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
