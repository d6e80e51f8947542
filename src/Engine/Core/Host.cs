using MorvaneWorld.Engine.Cameras;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Physics;
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Engine.Ui;

namespace MorvaneWorld.Engine;

/// <summary>
/// One running game: its clocks, scenes, routines and ticks, and the order in which a frame does its work.
/// A host belongs to the thread that made it. It has no window and no sound device: the program around it draws
/// what <see cref="FramePhase.Draw"/> leaves, and a test needs neither.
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
    private bool hasWindowFocus = true;

    public Host(ITimeSource? time = null)
    {
        Clock = new Clock(time ?? new MachineTime());
        Scenes = new SceneManager();
        Ui = new UserInterface(this);
        Picture.Interface = Ui;
        MakeCurrent();
    }

    /// <summary>The game of this thread.</summary>
    public static Host Current =>
        current ?? throw new InvalidOperationException("No game runs on this thread. Hand the work to Host.MainThread.");

    public static bool HasCurrent => current is not null;

    public Clock Clock { get; }

    public MainThread MainThread { get; } = new();

    public Screen Screen { get; } = new();

    public Input Input { get; } = new();

    public SceneManager Scenes { get; }

    public Picture Picture { get; } = new();

    public Mixer Sound { get; } = new();

    public PhysicsWorld Physics { get; } = new();

    public CameraDirector Cameras { get; } = new();

    public Chance Chance { get; set; } = new();

    /// <summary>Canvases, layout, pointer and the interface's picture.</summary>
    public UserInterface Ui { get; }

    public ComponentLoop Components { get; } = new();

    public RoutineLoop Routines { get; } = new();

    public TickLoop Ticks { get; } = new();

    public TweenLoop Tweens { get; } = new();

    /// <summary>Things that outlive a restart of the game: window, devices, the game's own server and the like.</summary>
    public Dictionary<Type, object> Lasting { get; } = [];

    /// <summary>Opens a page outside the game, if anything there can; the program around it knows how.</summary>
    public Func<Uri, bool> OpenPage { get; set; } = static _ => false;

    /// <summary>Makes the window ask for attention, unless the player is looking at it.</summary>
    public Action RequestAttention { get; set; } = static () => { };

    /// <summary>Frames a second that the game asks for; the window never draws more than 60.</summary>
    public int TargetFrameRate
    {
        get;
        set => field = value <= 0 ? 60 : Math.Min(value, 60);
    } = 60;

    /// <summary>True once the game wants to end; the program around it then closes its window.</summary>
    public bool QuitRequested { get; private set; }

    /// <summary>Builds the first scene; runs at the start and after each restart.</summary>
    public Action? Boot { get; set; }

    /// <summary>The player went away (true) or came back (false).</summary>
    public event Action<bool>? Paused;

    public event Action<bool>? FocusChanged;

    /// <summary>The window got or lost the keyboard. Unlike <see cref="FocusChanged"/> the game keeps running and drawing.</summary>
    public event Action<bool>? WindowFocusChanged;

    /// <summary>The machine has hardly any memory left.</summary>
    public event Action? MemoryLow;

    /// <summary>Raised before anything is taken apart, so that what must be saved still can be.</summary>
    public event Action? Quitting;

    /// <summary>Raised when a restart has taken the old game apart, before the new one boots.</summary>
    public event Action? Restarting;

    public void MakeCurrent()
    {
        current = this;
        SynchronizationContext.SetSynchronizationContext(MainThread);
    }

    /// <summary>Adds work to a step of every frame, until the result is disposed.</summary>
    public IDisposable On(FramePhase phase, Action work)
    {
        var list = phases[(int)phase];
        list.Add(work);
        return new Ending(() => list.Remove(work));
    }

    public void Start() => Boot?.Invoke();

    /// <summary>One pass of the loop. The program calls it after it has handed over the window's events.</summary>
    public void Frame()
    {
        Clock.BeginPass();
        if (!Clock.IsAway)
        {
            Clock.BeginFrame();
            Input.BeginFrame();
        }

        MainThread.Run();
        RunFixedTicks();
        if (!Clock.IsAway)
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

    /// <summary>Takes the whole game apart at the end of this frame and boots it anew. May be called from anywhere.</summary>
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

    /// <summary>The window was minimised or hidden.</summary>
    public void Leave()
    {
        if (Clock.IsAway)
            return;
        Guard.Run(() => FocusChanged?.Invoke(false), "losing focus");
        Guard.Run(() => Paused?.Invoke(true), "pausing");
        Clock.Leave();
    }

    public void SetWindowFocus(bool hasFocus)
    {
        if (hasFocus == hasWindowFocus)
            return;
        hasWindowFocus = hasFocus;
        Guard.Run(() => WindowFocusChanged?.Invoke(hasFocus), "changing the window's focus");
    }

    public void ReportLowMemory()
    {
        if (MemoryLow is { } memoryLow)
            Guard.Run(memoryLow, "low memory");
    }

    public void Return()
    {
        if (!Clock.IsAway)
            return;
        Clock.Return();
        Guard.Run(() => Paused?.Invoke(false), "resuming");
        Guard.Run(() => FocusChanged?.Invoke(true), "gaining focus");
    }

    public void Dispose()
    {
        TakeApart();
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

    /// <summary>At most five a pass: a long frame is not made longer by what it missed.</summary>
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
        TakeApart();
        Clock.TimeScale = 1f;
        if (Restarting is { } restarting)
            Guard.Run(restarting, "restarting");
        Boot?.Invoke();
    }

    private void TakeApart()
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
