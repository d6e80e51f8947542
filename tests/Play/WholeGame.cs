using System.Diagnostics;
using System.Numerics;
using MorvaneWorld.Content;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Tables;
using MorvaneWorld.Startup;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>
/// The game as the player has it, with its server beside it, but without a window. The test turns its clock and is the
/// player's hand.
/// </summary>
public sealed class WholeGame : IDisposable
{
    /// <summary>Frames; the game asks every sixty.</summary>
    private const int AnswerIsOverdue = 120;

    /// <summary>An input block begins at real speed, so that its response takes about as few frames as it does for a player.</summary>
    private const int SlowFramesOfBlock = 12;

    private static readonly TimeSpan FrameTime = TimeSpan.FromSeconds(1 / 60.0);

    private readonly TestFolder folder = new();
    private readonly ManualTimeProvider serverClock = new();
    private readonly List<RectTransform> hits = [];
    private readonly bool deliversPacks;
    private readonly bool isDeveloper;
    private readonly string contentFolder;
    private readonly bool playsPrologue;
    private GameServer server;
    private TestGame game = null!;
    private Container? listeningTo;
    private int framesWithoutAnswer;
    private int framesBlocked;
    private bool isServerAway;

    /// <param name="deliversPacks">Assets have not come with the program but have to be fetched.</param>
    public WholeGame(
        bool acceptsPolicy = true, bool deliversPacks = false, bool isDeveloper = false, string? contentFolder = null, bool playsPrologue = false)
    {
        this.contentFolder = contentFolder ?? GameData.DefaultFolder;
        (this.deliversPacks, this.isDeveloper, this.playsPrologue) = (deliversPacks, isDeveloper, playsPrologue);
        server = OpenServer(0, 0, 0);
        Start(acceptsPolicy);
    }

    /// <summary>Counts from the next start on.</summary>
    public bool OpensNews { get; set; }

    public GameBoot Boot { get; private set; } = null!;

    public Host Host => game.Host;

    public string Folder => folder.Path;

    public GameServer Server => server;

    public DateTimeOffset ServerTime => serverClock.Now;

    public SignalBus Signals => (Boot.GameScope ?? Boot.ProjectScope)!.Signals;

    /// <summary>What went wrong so far.</summary>
    public IEnumerable<string> Problems => game.Log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.ToString());

    public T Get<T>() => (Boot.GameScope ?? Boot.ProjectScope)!.Resolve<T>();

    /// <summary>Ends the program and starts it again. The world goes on.</summary>
    public void StartAgain(bool acceptsPolicy = false)
    {
        Close();
        Start(acceptsPolicy);
    }

    /// <summary>The game's own files as a kill at this moment would leave them.</summary>
    public Dictionary<string, byte[]> SnapshotFiles() => Directory.GetFiles(folder.Path).ToDictionary(path => path, File.ReadAllBytes);

    /// <summary>Starts again as after a kill: whatever the game wrote since the snapshot, or on its way out, is lost.</summary>
    public void StartAgainFrom(Dictionary<string, byte[]> snapshot)
    {
        Close();
        Array.ForEach(Directory.GetFiles(folder.Path), File.Delete);
        foreach (var (path, bytes) in snapshot)
            File.WriteAllBytes(path, bytes);
        Start(acceptsPolicy: false);
    }

    /// <summary>Ends the program and its server, and starts both again.</summary>
    public void StartAllAgain()
    {
        Close();
        server.Dispose();
        server = OpenServer(0, 0, 0);
        Start(acceptsPolicy: false);
    }

    /// <summary>So much later, for the game and its server.</summary>
    public void SkipTime(TimeSpan time)
    {
        serverClock.Advance(time);
        game.UtcNow += time;
    }

    /// <summary>The server is away until what happens meanwhile is done; then it is back at its old place.</summary>
    public void WithoutServer(Action meanwhile)
    {
        var (port, web, time) = (server.GameEndPoint.Port, new Uri(server.GatekeeperUrl).Port, server.TimeEndPoint.Port);
        server.Dispose();
        isServerAway = true;
        meanwhile();
        isServerAway = false;
        server = OpenServer(port, web, time);
    }

    /// <summary>Lets the game run, slowly enough for the network, until something has happened.</summary>
    public void Until(Func<bool> happened)
    {
        var start = Stopwatch.GetTimestamp();
        while (!happened())
        {
            if (Stopwatch.GetElapsedTime(start) > Patience.Limit)
                throw new TimeoutException($"It did not happen: {ScreenState}.\n{string.Join('\n', game.Log)}");
            Thread.Sleep(Boot.IsPlaying ? 1 : 4);
            Frames(1);
        }
    }

    /// <summary>Up to the map. Everybody is asked to look up from it now and then, and says yes.</summary>
    public void Play()
    {
        Until(() => Boot.IsPlaying);
        ImageDescriptionOneButtonPopupTemplateWindow? reminder = null;
        Until(() => (reminder = Host.Scenes.Find<ImageDescriptionOneButtonPopupTemplateWindow>())?.IsShown() == true && IsListening);
        Frames(30);
        var hasAgreed = false;
        Signals.Subscribe<SafetyReminderEndedSignal>(() => hasAgreed = true);
        Click(reminder!.View.Accept!.Button);
        Until(() => hasAgreed && IsListening);
    }

    /// <summary>The module that the start-up waits for.</summary>
    private string? Unstarted => (Boot.GameScope ?? Boot.ProjectScope)?.ResolveAll<IModule>(IModule.InitializeOnStart)
        .Where(module => !module.Initialized).MinBy(module => module.Priority)?.GetType().Name;

    /// <summary>Nothing covers the picture, and no answer is waited for.</summary>
    public bool IsListening => !Host.Picture.IsCovered && !Get<PendingIndicatorPanel>().Blocker.Object.ActiveInHierarchy;

    /// <summary>What holds the player up, for the message of a test that waits in vain.</summary>
    public string ScreenState => !Boot.IsPlaying
        ? $"{Unstarted ?? "nothing"} has not started"
        : $"panel {Get<GuiModule>().GetCurrentPanel()}, listening {IsListening}, covered {Host.Picture.IsCovered}, "
            + $"graph {Get<IBehaviourGraphModule>().IsBusy}, encounter {Get<IEnviroModule>().IsActive}, "
            + $"Escape {Get<GuiModule>().CanProcessBack}, popup {Get<IPreGamePopup>().IsShowing}, "
            + $"windows busy {Get<GuiModule>().IsWindowManagerBusy()}, waiting {Get<GuiModule>().PopUpsQueueCount()}, "
            + $"shown [{string.Join(", ", ShownWindows.Select(window => window.GetType().Name))}]";

    private IEnumerable<IWindow> ShownWindows =>
        Host.Scenes.AllObjects().Select(thing => thing.GetComponent<IWindow>()).OfType<IWindow>().Where(window => window.IsShown());

    /// <summary>Restarts as the game itself does, and plays on.</summary>
    public void PlayAnew(Action cause)
    {
        var old = Boot.GameScope;
        cause();
        Until(() => Boot.GameScope != old);
        Play();
    }

    /// <summary>
    /// Only frames move the clocks, the game's and the server's alike, however fast or slow the machine is. When answers are
    /// overdue, or assets are loading, the game takes as long for a frame as a real one would.
    /// </summary>
    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            if (Boot.IsPlaying && listeningTo != Boot.GameScope)
                (listeningTo = Boot.GameScope)!.Signals.Subscribe<MethodMessage<PingResponse>>(() => framesWithoutAnswer = 0);
            framesBlocked = Boot.IsPlaying && Get<PendingIndicatorPanel>().Blocker.Object.ActiveInHierarchy ? framesBlocked + 1 : 0;
            if (Boot.IsPlaying && !isServerAway && ++framesWithoutAnswer > AnswerIsOverdue)
                Thread.Sleep(FrameTime);
            else if (Boot.IsPlaying && (Get<IAddressablesManager>().IsBusy || framesBlocked is > 0 and <= SlowFramesOfBlock))
                Thread.Sleep(FrameTime);
            serverClock.Advance(FrameTime);
            game.Frame();
        }
    }

    /// <summary>Whether a click on the middle of the control would reach it.</summary>
    public bool IsReachable(Control control)
    {
        if (!control.IsInteractable)
            return false;
        Host.Ui.HitTest(MiddleOf(control), hits);
        return hits.Count > 0 && hits[0].Object.GetComponentInParents<Control>() == control;
    }

    public static Vector2 MiddleOf(Control control) => control.Rect.ScreenRect is var area
        ? new(area.X + area.Width / 2, area.Y + area.Height / 2)
        : default;

    /// <summary>A click on an element, with all that may lie in the way.</summary>
    /// <param name="at">How far from its left to its right end.</param>
    public void Click(Component element, float at = 0.5f)
    {
        var area = ((RectTransform)element.Transform).ScreenRect;
        ClickAt(new(area.X + area.Width * at, area.Y + area.Height / 2));
    }

    public void ClickAt(Vector2 place)
    {
        Host.Input.MovePointer(place);
        Frames(1);
        Host.Input.PressPointer(place);
        Frames(2);
        Host.Input.ReleasePointer(place);
        Frames(2);
    }

    public void Press(Key key)
    {
        Host.Input.PressKey(key);
        Frames(2);
        Host.Input.ReleaseKey(key);
        Frames(2);
    }

    public void Dispose()
    {
        Close();
        server.Dispose();
        folder.Dispose();
    }

    private GameServer OpenServer(int port, int web, int time) => GameServer.Start(new ServerOptions
    {
        ContentFolder = contentFolder,
        PlayersFolder = folder.File("players"),
        GamePort = port,
        HttpPort = web,
        TimePort = time,
        Developer = isDeveloper,
        SkipsPrologue = !playsPrologue,
        Clock = serverClock,
    });

    private void Start(bool acceptsPolicy)
    {
        game = new TestGame();
        var addresses = new ServerAddresses(
            new Uri(server.GatekeeperUrl), new Uri(server.SignInUrl), new Uri(server.StoreUrl), new Uri(server.NewsUrl), new Uri(server.PagesUrl),
            server.TimeEndPoint.ToString())
        {
            Packs = deliversPacks ? new Uri(server.PacksUrl) : null,
        };
        Boot = GameScopes.Boot(
            Host,
            new GameSetup(new DataFolder(folder.Path), addresses) { AcceptsPolicy = acceptsPolicy, Developer = isDeveloper, OpensNews = OpensNews });
        Host.Start();
    }

    private void Close()
    {
        Host.Quit();
        Boot.Dispose();
        game.Dispose();
    }
}
