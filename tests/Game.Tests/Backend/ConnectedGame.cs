using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Tests.Game.Backend;

/// <summary>The game's client with a manual clock and fake screens.</summary>
internal sealed class ConnectedGame
    : IPlayerIdentity, IPlayerCells, IConnectionScreens, IConnectionConfiguration, ISyncedTimeSource, IEnvironmentProvider, IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();

    private readonly ClientSettings settings;

    public ConnectedGame(ClientSettings settings)
    {
        this.settings = settings;
        Restart();
    }

    public ConnectedGame(int port)
        : this(Settings(port))
    {
    }

    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent
    {
        add { }
        remove { }
    }

    public Container Container { get; private set; }

    public SignalBus Signals => Container.Signals;

    public NetforgeClientModule Module { get; private set; }

    public ClientWorker Worker { get; private set; }

    public UnansweredRequests Unanswered => Container.Resolve<UnansweredRequests>();

    public bool HasSavedRequests => File.Exists(UnansweredRequestFiles.FileOf(new DataFolder(Folder), this.GetHashedId(), isTesting: false));

    public string Folder => folder.Path;

    /// <summary>The secret id of a signed-in player.</summary>
    public string? Account { get; set; }

    public List<string> Screens { get; } = [];

    public int Granularity => 100;

    public int DisconnectTimeoutMs => 0;

    public long LinuxSeconds { get; set; } = 1_800_000_000;

    public DateTimeOffset Now => DateTimeOffset.FromUnixTimeSeconds(LinuxSeconds);

    public GameEnvironment CurrentEnvironment => GameEnvironment.Unspecified;

    public static ClientSettings Settings(int port) => new(
        new ServerSettings("127.0.0.1", port) { RetryIntervalSeconds = 1 })
    {
        ReconnectPause = TimeSpan.FromMilliseconds(1),
        MaxReconnectPause = TimeSpan.FromMilliseconds(5),
    };

    /// <summary>Ends the client and creates a new one, as in a new process.</summary>
    /// <param name="afterKill">Whether the old client could not write any files at its end.</param>
    [MemberNotNull(nameof(Container), nameof(Module), nameof(Worker))]
    public void Restart(bool afterKill = false)
    {
        var files = Directory.GetFiles(folder.Path).ToDictionary(path => path, File.ReadAllBytes);
        Container?.Dispose();
        if (afterKill)
        {
            Array.ForEach(Directory.GetFiles(folder.Path), File.Delete);
            foreach (var (path, content) in files)
                File.WriteAllBytes(path, content);
        }

        game.Host.KeptOnRestart.Clear();
        Container = new Container();
        Container.BindInstance<IPlayerIdentity>(this);
        Container.BindInstance<IPlayerCells>(this);
        Container.BindInstance<IConnectionScreens>(this);
        Container.BindInstance<ISyncedTimeSource>(this);
        Container.BindInstance<IEnvironmentProvider>(this);
        Container.BindInstance(new DataFolder(folder.Path));
        Container.BindInstance<IConnectionConfiguration>(this);
        Container.Install(new NetforgeClientInstaller(settings));
        Container.Complete();
        Module = Container.Resolve<NetforgeClientModule>();
        Worker = Container.Resolve<ClientWorker>();
    }

    /// <summary>Whether a measurement of a request is unfinished when the game loses the focus.</summary>
    public bool HasOpenMeasurements()
    {
        Signals.Fire(new ApplicationFocus(false));
        return File.Exists(folder.File(RequestStatusTracker.SAVE_FILE_NAME));
    }

    /// <summary>Runs fixed ticks. The server's clock advances by a second after every fifty.</summary>
    public void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
            game.Frame(0.02);
        LinuxSeconds += count / 50;
    }

    /// <summary>The date advances without a frame, as while the computer sleeps.</summary>
    public void Sleep(int seconds) => game.UtcNow = game.UtcNow.AddSeconds(seconds);

    /// <summary>
    /// Runs the game until a condition holds. If that takes long, the machine is busy, so the ticks slow down to real time. Otherwise the
    /// client would run into its timeouts.
    /// </summary>
    public void Until(Func<bool> happened, int ticksAtATime = 1)
    {
        var start = Stopwatch.GetTimestamp();
        for (var ticks = 0; !happened(); ticks += ticksAtATime)
        {
            if (Stopwatch.GetElapsedTime(start) > TestWait.Limit)
                throw new TimeoutException(string.Join('\n', game.Log));
            Thread.Sleep(ticksAtATime == 1 && ticks > 100 ? 20 : 1);
            Ticks(ticksAtATime);
        }
    }

    public void Connect()
    {
        Module.InitializeModule();
        Until(() => Module.Initialized);
    }

    public void Dispose()
    {
        Container.Dispose();
        game.Dispose();
        folder.Dispose();
    }

    public string GetDeviceId() => "device";

    public string? GetAccountId() => Account;

    public IReadOnlyList<ulong> GetPlayerCellAndNeighborsIds(int level) => [(ulong)level];

    public void SetEnvironment(string? url)
    {
    }

    public void ShowTimeout() => Screens.Add("timeout");

    public void HideTimeout() => Screens.Remove("timeout");

    public void ShowMaintenance(int message, string endTime, string morvaneId) => Screens.Add($"maintenance {message} {endTime}");

    public void ShowUpdateRequired() => Screens.Add("update");

    public void ShowServerOutdated() => Screens.Add("outdated");

    public void ShowOtherWorld() => Screens.Add("other world");

    public void ShowCorruptedAccount() => Screens.Add("account");
}
