/*
 * Runs the whole start-up on a test host and checks the order of modules, the progress, restarts,
 * suspending and sign-in. Boot builds a GameBoot from two lists of modules, one for the project
 * scope and one for the game scope, and each test then moves time on frame by frame. Modules and
 * the Listener write what happens to the shared list of events, and the Listener also collects the
 * progress in jobs. Since a reset installs everything anew, the modules are copied for each run.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Analytics;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Friends;
using MorvaneWorld.Player;
using MorvaneWorld.Startup;
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Startup;

public sealed class BootTests : IDisposable
{
    private static readonly Texts NoTexts = new(
        [new Language("en", "English")], new Dictionary<string, IReadOnlyDictionary<string, string>> { ["en"] = new Dictionary<string, string>() });

    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly List<string> events = [];
    private readonly List<int> jobs = [];
    /// <summary>
    /// Set by Boot, which each test has to call, because Dispose relies on it.
    /// </summary>
    private GameBoot boot = null!;

    [Fact]
    public void Progress_covers_the_whole_start_up()
    {
        // The modules are passed out of order, as they have to start by ascending priority. Three
        // modules share the 65 steps from 135 to 200, which gives 156.67 and 178.33, reported as
        // 156 and 178.
        Boot([new Module("b", 20), new Module("a", 10)], [new Module("d", 40, frames: 3), new Module("c", 30)]);
        game.Frames(40);

        Assert.Equal(["start a", "start b", "start c", "start d", "playing"], events);
        // The three project modules cover the steps 0 to 30 of 200, and the three game modules those from 135.
        Assert.Equal([0, 10, 20, 30, 135, 156, 178, 200], jobs);
    }

    [Fact]
    public void Five_successive_restarts_complete()
    {
        Boot([new Module("a", 10)], [new Module("b", 20)]);
        for (var run = 1; run <= 5; run++)
        {
            game.Frames(30);
            // The project module "a" is expected in every run too, so a reset has to repeat the
            // project's part and not just the game's.
            Assert.Equal(["start a", "start b", "playing"], events);
            // The session count has to outlive the scopes: it is 1 after the first start and 5 in
            // the last run.
            Assert.Equal(run, boot.GameScope!.Resolve<GameSession>().Sessions);
            events.Clear();
            boot.GameScope!.Signals.Fire(new ResetGame());
            game.Frame();
        }
    }

    [Fact]
    public void Restart_disposes_all_subscriptions()
    {
        Boot([new Module("a", 10)], []);
        game.Frames(30);
        var heard = 0;
        var signalBus = boot.GameScope!.Signals;
        // Subscribed after the first start, so the handler could only hear the second one. It must
        // not, as its subscription ends with the old scope.
        signalBus.Subscribe<OnGameStarted>(() => heard++);
        signalBus.Fire(new ResetGame());
        game.Frames(30);

        Assert.Equal(2, events.Count(happened => happened == "playing"));
        Assert.Equal(0, heard);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void Suspending_during_start_up_restarts_unless_the_module_is_interruptible(bool interruptable, int starts)
    {
        Boot([], [new Module("slow", 10, frames: 10, interruptable)]);
        // The module needs 10 frames from its own start, so after 8 frames it is running but not
        // ready, and suspending hits it halfway.
        game.Frames(8);
        Assert.Equal(["start slow"], events);

        game.Host.Suspend();
        game.Host.Resume();
        game.Frames(40);

        Assert.Equal(starts, events.Count(happened => happened == "start slow"));
        Assert.Equal("playing", events[^1]);
    }

    [Fact]
    public void Modules_are_notified_of_suspending_quitting_and_the_hidden_map()
    {
        Boot([], [new MapModule("map", 10), new Module("other", 20)]);
        game.Frames(30);
        events.Clear();
        var signalBus = boot.GameScope!.Signals;

        game.Host.Suspend();
        game.Host.Resume();
        signalBus.Fire(new HideMap());
        signalBus.Fire(new ShowMap());
        game.Host.Quit();

        // Quitting is told as a suspension, hence the second "suspend map". Resuming the host
        // tells nothing: "resume map" comes from ShowMap. The other module has Hide and Resume
        // too, but lacks the interfaces that ask for these calls.
        Assert.Equal(["suspend map", "hide map", "resume map", "suspend map"], events);
    }

    [Fact]
    public void Low_memory_is_logged()
    {
        Boot([], []);
        game.Frames(10);
        var lines = new List<string>();
        boot.GameScope!.Signals.Subscribe<LogSignal>(line => lines.Add(line.Value));
        game.Host.ReportLowMemory();
        Assert.Equal(["Warning! Low memory!"], lines);
    }

    [Fact]
    public void Date_of_the_first_start_is_kept()
    {
        Boot([], []);
        game.Frames(10);
        var first = Store().GetString("FirstTimeAppStartUpDate");
        Assert.True(DateTimeOffset.TryParse(first, out _));

        // Sets the two starts far apart, so that a date written again could be told from the
        // first.
        game.Frame(1000);
        boot.GameScope!.Signals.Fire(new ResetGame());
        game.Frames(10);
        Assert.Equal(first, Store().GetString("FirstTimeAppStartUpDate"));

        // Resolved anew on each call, because the reset lies between the two reads.
        IPersistentDataController Store() => boot.ProjectScope!.Resolve<IPersistentDataController>();
    }

    [Fact]
    public void Manual_sign_in_after_a_failed_silent_one_continues_the_start()
    {
        Boot([], [], answersSilently: false);
        game.Frames(20);
        Assert.Equal(["asked to sign in"], events);

        // A failed manual attempt must neither start the game nor ask again; only the success
        // after it leads to "playing".
        boot.ProjectScope!.Signals.Fire(new LoginResultSignal(false, IsSilent: false));
        boot.ProjectScope!.Signals.Fire(new LoginResultSignal(true, IsSilent: false));
        game.Frames(20);
        Assert.Equal(["asked to sign in", "playing"], events);
    }

    public void Dispose()
    {
        // The boot goes first because it runs on the host of the game, and the folder last, when
        // nothing uses its files any more.
        boot.Dispose();
        game.Dispose();
        folder.Dispose();
    }

    private void Boot(Module[] projectModules, Module[] gameModules, bool answersSilently = true)
    {
        // The installers are passed as functions, so that each run gets new ones, while the module
        // arrays and the list of events stay the same.
        boot = new GameBoot(
            game.Host,
            () =>
            [
                new ProjectInstaller(new DataFolder(folder.Path), new DataFolder(folder.Path), NoTexts),
                new AddressablesInstaller(new AssetTable()),
                new Listener(this, answersSilently),
                new Modules(projectModules, events),
            ],
            () => [new FactDatabaseModuleInstaller(), new GameInstaller(), new StubFeatures(), new Modules(gameModules, events)]);
        game.Host.Start();
    }

    /// <summary>Observes the start, and signs the player in.</summary>
    private sealed class Listener(BootTests test, bool answersSilently) : Installer
    {
        public override void Install(Container container)
        {
            var signalBus = container.Signals;
            signalBus.Subscribe<OnGameInitializing>(signal => test.jobs.Add(signal.JobNumber));
            signalBus.Subscribe<OnGameStarted>(() => test.events.Add("playing"));
            // Answers within the signal itself, so a silent sign-in takes no frames.
            signalBus.Subscribe<TryLoginSilentlySignal>(() => signalBus.Fire(new LoginResultSignal(answersSilently, IsSilent: true)));
            signalBus.Subscribe<RequestUserSignInSignal>(() => test.events.Add("asked to sign in"));
            container.BindInstance<ISynchronizer>(new StubClient());
            container.BindInstance(Stub.Of<IRewardsModule>());
            container.BindInstance(Stub.Of<IFriendsModule>());
        }
    }

    private sealed class StubClient : ISynchronizer
    {
        /// <summary>
        /// Answers every request at once with no message, so the start never waits for a server.
        /// </summary>
        public void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
            where T : IMethodMessageResponse => onResponse(null);
    }

    private sealed class Modules(Module[] modules, List<string> events) : Installer
    {
        public override void Install(Container container)
        {
            // Binds copies: a module bound directly would keep its readyAt from the last run and
            // count as initialized before it started.
            foreach (var module in modules)
                container.BindInstance<IModule>(module.Restarted(events), IModule.InitializeOnStart);
        }
    }

    private record Module(string Name, int Priority, int frames = 0, bool Interruptable = false) : IModule
    {
        /// <summary>
        /// The highest number means not started, as no frame reaches it.
        /// </summary>
        private int readyAt = int.MaxValue;

        protected List<string> Events { get; private set; } = [];

        public bool Initialized => Host.Current.Clock.FrameNumber >= readyAt;

        public string InitializationText => Name;

        /// <summary>
        /// The with expression clones the run-time type of a record, so a MapModule stays one and
        /// keeps its interfaces.
        /// </summary>
        public Module Restarted(List<string> events) => this with { Events = events, readyAt = int.MaxValue };

        public void InitializeModule()
        {
            Events.Add($"start {Name}");
            // With 0 frames the module is ready in the very frame in which it starts.
            readyAt = Host.Current.Clock.FrameNumber + frames;
        }

        public void Hide() => Events.Add($"hide {Name}");

        public void Resume() => Events.Add($"resume {Name}");
    }

    private sealed record MapModule(string Name, int Priority) : Module(Name, Priority), IHiddenWithMap, IApplicationSuspended
    {
        public void OnApplicationSuspended() => Events.Add($"suspend {Name}");
    }
}
