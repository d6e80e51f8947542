using System.Diagnostics;
using MorvaneWorld.Content;
using MorvaneWorld.Enviro;
using MorvaneWorld.Geo;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Tables;
using MorvaneWorld.Startup;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>
/// The whole game with its server, but without a window. The test controls the clock, the pointer and the keys.
/// </summary>
public sealed class WholeGame : IDisposable
{
    /// <summary>In frames. The game polls the server every sixty frames.</summary>
    private const int AnswerIsOverdue = 120;

    /// <summary>The first frames of an input block take real time, so that a response takes about as many frames as for a player.</summary>
    private const int SlowFramesOfBlock = 12;

    private static readonly TimeSpan FrameTime = TimeSpan.FromSeconds(1 / 60.0);

    private readonly TestFolder folder = new();
    private readonly ManualTimeProvider serverClock = new();
    private readonly List<RectTransform> hits = [];
    private readonly bool deliversPacks;
    private readonly bool isDeveloper;
    private readonly string contentFolder;
    private readonly bool playsPrologue;
    private readonly IMapSource? streets;
    private GameServer server;
    private TestGame game = null!;
    private Container? listeningTo;
    private Vector2 lastClick;
    private int framesWithoutAnswer;
    private int framesBlocked;
    private bool isServerAway;

    /// <param name="deliversPacks">Whether assets are not part of the program and must be downloaded.</param>
    /// <param name="simulatesAr">Whether the game starts as on a device with AR.</param>
    /// <param name="streets">By default a generated town.</param>
    public WholeGame(
        bool acceptsPolicy = true, bool deliversPacks = false, bool isDeveloper = false, string? contentFolder = null, bool playsPrologue = false,
        bool simulatesAr = false, IMapSource? streets = null)
    {
        this.streets = streets;
        SimulatesAr = simulatesAr;
        this.contentFolder = contentFolder ?? GameData.DefaultFolder;
        this.deliversPacks = deliversPacks;
        this.isDeveloper = isDeveloper;
        this.playsPrologue = playsPrologue;
        server = OpenServer(0, 0, 0);
        Start(acceptsPolicy);
    }

    /// <summary>Applies at the next start.</summary>
    public bool OpensNews { get; set; }

    /// <summary>Applies at the next start.</summary>
    public bool SimulatesAr { get; set; }

    public GameBoot Boot { get; private set; } = null!;

    public Host Host => game.Host;

    public string Folder => folder.Path;

    public GameServer Server => server;

    public DateTimeOffset ServerTime => serverClock.Now;

    public SignalBus Signals => (Boot.GameScope ?? Boot.ProjectScope)!.Signals;

    /// <summary>All logged warnings and errors.</summary>
    public IEnumerable<string> Problems => game.Log.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.ToString());

    public T Get<T>() => (Boot.GameScope ?? Boot.ProjectScope)!.Resolve<T>();

    /// <summary>Returns a list to which all further named sounds are added.</summary>
    public List<AudioEventTag> RecordSounds()
    {
        var sounds = new List<AudioEventTag>();
        Signals.Subscribe<PlayAudioFromTagSignal>(sound => sounds.Add(sound.AudioEventTag));
        return sounds;
    }

    /// <summary>Restarts the game, but not the server.</summary>
    public void StartAgain(bool acceptsPolicy = false)
    {
        Close();
        Start(acceptsPolicy);
    }

    /// <summary>Returns the game's files as they would be after a kill at this moment.</summary>
    public Dictionary<string, byte[]> SnapshotFiles() => Directory.GetFiles(folder.Path).ToDictionary(path => path, File.ReadAllBytes);

    /// <summary>Restarts the game as after a kill: everything written since the snapshot is lost.</summary>
    public void StartAgainFrom(Dictionary<string, byte[]> snapshot)
    {
        Close();
        Array.ForEach(Directory.GetFiles(folder.Path), File.Delete);
        foreach (var (path, bytes) in snapshot)
            File.WriteAllBytes(path, bytes);
        Start(acceptsPolicy: false);
    }

    /// <summary>Restarts the game and its server.</summary>
    public void StartAllAgain()
    {
        Close();
        server.Dispose();
        server = OpenServer(0, 0, 0);
        Start(acceptsPolicy: false);
    }

    /// <summary>Advances the clocks of game and server.</summary>
    public void SkipTime(TimeSpan time)
    {
        serverClock.Advance(time);
        game.UtcNow += time;
    }

    /// <summary>Stops the server during an action, then restarts it at the same address. Clicks are blocked meanwhile: use <c>button.Press()</c>.</summary>
    public void WithoutServer(Action meanwhile)
    {
        var port = server.GameEndPoint.Port;
        var web = new Uri(server.GatekeeperUrl).Port;
        var time = server.TimeEndPoint.Port;
        server.Dispose();
        isServerAway = true;
        meanwhile();
        isServerAway = false;
        server = OpenServer(port, web, time);
    }

    /// <summary>Runs frames until a condition is met, slowly enough for the network.</summary>
    public void Until(Func<bool> happened)
    {
        var start = Stopwatch.GetTimestamp();
        while (!happened())
        {
            if (Stopwatch.GetElapsedTime(start) > TestWait.Limit)
                throw new TimeoutException($"It did not happen: {ScreenState}.\n{string.Join('\n', game.Log)}");
            Thread.Sleep(Boot.IsPlaying ? 1 : 4);
            Frames(1);
        }
    }

    /// <summary>Waits until the map is shown, and closes the safety reminder.</summary>
    public void Play()
    {
        Until(() => Boot.IsPlaying);
        ImageDescriptionOneButtonPopupTemplateWindow? reminder = null;
        Until(() => (reminder = Host.Scenes.Find<ImageDescriptionOneButtonPopupTemplateWindow>())?.IsShown() == true && IsListening);
        Frames(30);
        var hasAgreed = false;
        Signals.Subscribe<SafetyReminderEndedSignal>(() => hasAgreed = true);
        Click(reminder!.Core.Accept!.Button);
        Until(() => hasAgreed && IsListening);
    }

    /// <summary>The name of the module that has not started yet.</summary>
    private string? Unstarted => (Boot.GameScope ?? Boot.ProjectScope)?.ResolveAll<IModule>(IModule.InitializeOnStart)
        .Where(module => !module.Initialized).MinBy(module => module.Priority)?.GetType().Name;

    /// <summary>Whether input is accepted: the loading screen is hidden and no request blocks input.</summary>
    public bool IsListening => !Host.RenderScene.IsCovered && !Get<PendingIndicatorPanel>().Blocker.Object.ActiveInHierarchy;

    /// <summary>Describes the current state, for the message of a timeout.</summary>
    public string ScreenState => !Boot.IsPlaying
        ? $"{Unstarted ?? "nothing"} has not started"
        : $"panel {Get<GuiModule>().GetCurrentPanel()}, listening {IsListening}, covered {Host.RenderScene.IsCovered}, "
            + $"graph {Get<IBehaviourGraphModule>().IsBusy}, encounter {Get<IEnviroModule>().IsActive}, "
            + $"Escape {Get<GuiModule>().CanProcessBack}, popup {Get<IPreGamePopup>().IsShowing}, "
            + $"windows busy {Get<GuiModule>().IsWindowManagerBusy()}, waiting {Get<GuiModule>().PopUpsQueueCount()}, "
            + $"shown [{string.Join(", ", ShownWindows.Select(window => window.GetType().Name))}]";

    /// <summary>The visible banners, from top to bottom.</summary>
    public HeadsUpNotification[] Banners =>
    [
        .. Host.Scenes.AllObjects().Select(thing => thing.GetComponent<HeadsUpNotification>()).OfType<HeadsUpNotification>()
            .Where(banner => banner.Canvas.Enabled).OrderByDescending(banner => banner.Rect.AnchoredPosition.Y),
    ];

    private IEnumerable<IWindow> ShownWindows =>
        Host.Scenes.AllObjects().Select(thing => thing.GetComponent<IWindow>()).OfType<IWindow>().Where(window => window.IsShown());

    /// <summary>Runs an action that restarts the game, and waits until the map is shown.</summary>
    public void PlayAnew(Action cause)
    {
        var old = Boot.GameScope;
        cause();
        Until(() => Boot.GameScope != old);
        Play();
    }

    /// <summary>
    /// Runs frames, which advance the clocks of game and server by a fixed time, independent of the machine's speed. Frames take real time
    /// only while responses are overdue or assets are loading.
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

    /// <summary>Whether a click on the centre of the control would reach it.</summary>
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

    /// <summary>Clicks on the position of an element, or on whatever is in front of it.</summary>
    /// <param name="at">Horizontal position within the element, from 0 to 1.</param>
    public void Click(Component element, float at = 0.5f)
    {
        var area = ((RectTransform)element.Transform).ScreenRect;
        var place = new Vector2(area.X + area.Width * at, area.Y + area.Height / 2);
        // A repeated click is ignored if something new has appeared there in the meantime.
        if (place == lastClick)
            Frames(20);
        // So is a click on a button that costs something, until there was time to read.
        if (element is Button { AcceptsInput: not null })
            Frames(45);
        ClickAt(place);
    }

    public void ClickAt(Vector2 place)
    {
        lastClick = place;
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
        Map = streets,
        Clock = serverClock,
    });

    private void Start(bool acceptsPolicy)
    {
        game = new TestGame();
        var addresses = new ServerAddresses(
            new Uri(server.GatekeeperUrl), new Uri(server.SignInUrl), new Uri(server.StoreUrl), new Uri(server.NewsUrl), new Uri(server.PagesUrl),
            server.TimeEndPoint.ToString())
        {
            GamePort = server.GameEndPoint.Port,
            Packs = deliversPacks ? new Uri(server.PacksUrl) : null,
        };
        Boot = GameScopes.Boot(
            Host,
            new GameSetup(new DataFolder(folder.Path), addresses)
            {
                AcceptsPolicy = acceptsPolicy,
                Developer = isDeveloper,
                OpensNews = OpensNews,
                SimulatesAr = SimulatesAr,
                Streets = streets ?? WorldMap.Open(),
            });
        Host.Start();
    }

    private void Close()
    {
        Host.Quit();
        Boot.Dispose();
        game.Dispose();
    }
}
