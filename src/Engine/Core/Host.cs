using MorvaneWorld.Engine.Cameras;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Physics;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Engine.Ui;

namespace MorvaneWorld.Engine;

/// <summary>
/// One running game: its clocks, scenes, routines and ticks, and the order of the work in a frame. A host belongs to the thread that
/// created it. It has no window and no sound device: the desktop program renders the result of <see cref="FramePhase.Draw"/>, and tests
/// need neither.
/// </summary>
public sealed class Host : IDisposable
{
    [ThreadStatic]
    private static Host? current;

    private readonly LiveList<Action>[] phases =
        [.. Enum.GetValues<FramePhase>().Select(_ => new LiveList<Action>())];

    private readonly SynchronizationContext? outerContext = SynchronizationContext.Current;
    private double fixedTime;
    private double physicsTime;
    private bool restartRequested;

    public Host(ITimeSource? time = null)
    {
        Clock = new Clock(time ?? new MachineTime());
        Scenes = new SceneManager();
        Flashes = new FlashLimiter(Clock);
        Ui = new UserInterface(this);
        RenderScene.Interface = Ui;
        MakeCurrent();
    }

    /// <summary>The game that runs on this thread.</summary>
    public static Host Current =>
        current ?? throw new InvalidOperationException("No game runs on this thread. Use Host.MainThread to run code on the game's thread.");

    public static bool HasCurrent => current is not null;

    public Clock Clock { get; }

    public MainThread MainThread { get; } = new();

    public Screen Screen { get; } = new();

    public Input Input { get; } = new();

    public SceneManager Scenes { get; }

    public RenderScene RenderScene { get; } = new();

    public FlashLimiter Flashes { get; }

    public Mixer Sound { get; } = new();

    public PhysicsWorld Physics { get; } = new();

    public CameraDirector Cameras { get; } = new();

    public Chance Chance { get; set; } = new();

    /// <summary>Canvases, layout, pointer input and painting of the user interface.</summary>
    public UserInterface Ui { get; }

    public ComponentLoop Components { get; } = new();

    public RoutineLoop Routines { get; } = new();

    public TickLoop Ticks { get; } = new();

    public TweenLoop Tweens { get; } = new();

    /// <summary>Objects that outlive a restart of the game, such as the window, devices and the embedded server.</summary>
    public Dictionary<Type, object> KeptOnRestart { get; } = [];

    /// <summary>Opens a page in the system's browser. Set by the program that runs the game. Returns false if that is impossible.</summary>
    public Func<Uri, bool> OpenPage { get; set; } = static _ => false;

    /// <summary>Makes the window request attention, unless it has the focus.</summary>
    public Action RequestAttention { get; set; } = static () => { };

    /// <summary>Asks the system to show the window on the full screen, or as a window again. <see cref="Screen.IsFull"/> follows.</summary>
    public Action<bool> RequestFullScreen { get; set; } = static _ => { };

    /// <summary>The frame rate that the game requests.</summary>
    public int TargetFrameRate
    {
        get;
        set => field = value <= 0 ? 60 : value;
    } = 60;

    /// <summary>False while the player uses another program. The game keeps running and drawing.</summary>
    public bool HasWindowFocus { get; private set; } = true;

    /// <summary>Set when the game wants to quit. The program then closes its window.</summary>
    public bool QuitRequested { get; private set; }

    /// <summary>Builds the first scene; runs at the start and after each restart.</summary>
    public Action? Boot { get; set; }

    /// <summary>Suspended (true) or resumed (false).</summary>
    public event Action<bool>? Paused;

    public event Action<bool>? FocusChanged;

    /// <summary>
    /// The window gained or lost the keyboard focus. Unlike after <see cref="FocusChanged"/>, the game keeps running and drawing.
    /// </summary>
    public event Action<bool>? WindowFocusChanged;

    /// <summary>The system is low on memory.</summary>
    public event Action? MemoryLow;

    /// <summary>Raised before anything is destroyed, for saving.</summary>
    public event Action? Quitting;

    /// <summary>Raised when nothing of the game runs any more.</summary>
    public event Action? Ended;

    /// <summary>Raised during a restart, after the old game was destroyed and before the new one boots.</summary>
    public event Action? Restarting;

    public void MakeCurrent()
    {
        current = this;
        SynchronizationContext.SetSynchronizationContext(MainThread);
    }

    /// <summary>Runs an action in a phase of every frame, until the result is disposed.</summary>
    public IDisposable On(FramePhase phase, Action work)
    {
        var list = phases[(int)phase];
        list.Add(work);
        return new ActionDisposable(() => list.Remove(work));
    }

    public void Start() => Boot?.Invoke();

    /// <summary>One pass of the game loop. The program calls it after it has forwarded the window's events.</summary>
    public void Frame()
    {
        Clock.BeginPass();
        if (!Clock.IsSuspended)
        {
            Clock.BeginFrame();
            Input.BeginFrame(Clock.UnscaledFrameTime);
        }

        MainThread.Run();
        RunFixedTicks();
        if (!Clock.IsSuspended)
        {
            Ui.ReadInput();
            RunPhysicsSteps();
            Ticks.RunFrame();
            Components.Update();
            Routines.Step();
            Tweens.Advance(Clock);
            Sound.Advance(Clock.UnscaledFrameTime);
            Components.Animate();
            Run(FramePhase.Timelines);
            Components.LateUpdate();
            Cameras.Update(Clock.FrameTime);
            Run(FramePhase.Cameras);
            Components.FollowPicture();
            Run(FramePhase.Layout);
            Ui.Layout();
            Run(FramePhase.Draw);
            Routines.EndFrame();
        }

        Scenes.Finish();
        Components.DestroyMarked();
        if (restartRequested)
            Restart();
    }

    /// <summary>Destroys the game at the end of this frame and boots it again. May be called from any thread.</summary>
    public void RequestRestart() => restartRequested = true;

    public void Quit()
    {
        if (QuitRequested)
            return;
        QuitRequested = true;
        Components.Quit();
        if (Quitting is { } quitting)
            Guard.Run(quitting, "quitting");
    }

    /// <summary>Suspends the game: the window was minimised or hidden.</summary>
    public void Suspend()
    {
        if (Clock.IsSuspended)
            return;
        Guard.Run(() => FocusChanged?.Invoke(false), "losing focus");
        Guard.Run(() => Paused?.Invoke(true), "pausing");
        Clock.Suspend();
    }

    public void SetWindowFocus(bool hasFocus)
    {
        if (hasFocus == HasWindowFocus)
            return;
        HasWindowFocus = hasFocus;
        Guard.Run(() => WindowFocusChanged?.Invoke(hasFocus), "changing the window's focus");
    }

    public void ReportLowMemory()
    {
        if (MemoryLow is { } memoryLow)
            Guard.Run(memoryLow, "low memory");
    }

    public void Resume()
    {
        if (!Clock.IsSuspended)
            return;
        Clock.Resume();
        Guard.Run(() => Paused?.Invoke(false), "resuming");
        Guard.Run(() => FocusChanged?.Invoke(true), "gaining focus");
    }

    public void Dispose()
    {
        DestroyGame();
        if (Ended is { } ended)
            Guard.Run(ended, "ending");
        if (current != this)
            return;
        current = null;
        SynchronizationContext.SetSynchronizationContext(outerContext);
    }

    private void Run(FramePhase phase)
    {
        foreach (var work in phases[(int)phase])
            Guard.Run(work, phase.ToString());
    }

    /// <summary>At most five per pass, so that a long frame does not cause another long one.</summary>
    private void RunFixedTicks()
    {
        fixedTime = Math.Min(fixedTime + Clock.Elapsed, 5 * Clock.FixedStep + 1e-6);
        while (fixedTime >= Clock.FixedStep)
        {
            fixedTime -= Clock.FixedStep;
            Ticks.RunFixed();
        }
    }

    private void RunPhysicsSteps()
    {
        physicsTime += Clock.FrameTime;
        while (physicsTime >= Clock.FixedStep)
        {
            physicsTime -= Clock.FixedStep;
            Run(FramePhase.Physics);
            Components.FixedUpdate();
        }
    }

    private void Restart()
    {
        restartRequested = false;
        DestroyGame();
        Clock.TimeScale = 1f;
        if (Restarting is { } restarting)
            Guard.Run(restarting, "restarting");
        RenderScene.Globals.CopyFrom(new());
        Sound.Room = null;
        Boot?.Invoke();
    }

    private void DestroyGame()
    {
        Tweens.KillAll();
        Routines.StopAll();
        Sound.StopAll();
        Scenes.UnloadAll();
        Components.DestroyMarked();
        Ticks.Clear();
        MainThread.Clear();
    }
}
