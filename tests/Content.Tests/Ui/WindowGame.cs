/*
 * Sets up a windows manager for tests, with small windows for several base classes and contents
 * that fail to load in different ways. The constructor registers contents and templates, completes
 * the container, creates the manager and then subscribes to the signals that report closing. Tests
 * call Show and Close, which fire signals and run frames, and read the outcome from Visible,
 * Closed and AllClosed.
 */
using MorvaneWorld.Content.Ui;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Content.Ui;

/// <summary>A windows manager with one window per base class.</summary>
internal sealed class WindowGame : IDisposable
{
    public WindowGame()
    {
        Assets = new AssetTable();
        Container.Install(new AddressablesInstaller(Assets));
        Container.BindInstance(new GuiSettings());
        Add<PlainContent>(PlainWindow.Build);
        Add<MovingContent>(MovingWindow.Build);
        Add<SheetContent>(SheetWindow.Build);
        // The template throws when it is built, so this content has a known address but fails
        // during creation.
        Add<BrokenContent>(() => throw new InvalidOperationException("This window is broken."));
        Slow = new TaskCompletionSource<Template>();
        // The kind's own template is only a placeholder. The window loads from the address added
        // next, which has to match the kind's address, and its task stays pending until a test
        // completes Slow.
        WindowKind.Of<SlowContent>(() => null!).Bind(Container);
        Assets.AddAsync($"ui/windows/{typeof(SlowContent).FullName}", () => Slow.Task);
        // Bound without an entry in the asset table, so the failure comes from looking up the
        // address.
        WindowKind.Of<LostContent>(() => null!).Bind(Container);
        Container.Complete();
        Manager = new Template(WindowLayer.Manager).Copy(null, Container).Require<WindowsManager>();
        Manager.Initialize(Container.ResolveAll<IWindowLoader>());
        Signals.Subscribe<AllWindowsClosedSignal>(() => AllClosed++);
        // The cast requires each content that closes here to derive from Sample. A forced close of
        // "A" is recorded as "A!".
        Signals.Subscribe<WindowClosed>(signal => Closed.Add(((Sample)signal.Content).Name + (signal.ForceClose ? "!" : "")));
    }

    /// <summary>
    /// Property initializers run before the constructor's body, so the game and the container
    /// already exist when it starts.
    /// </summary>
    public TestGame Game { get; } = new();

    public Container Container { get; } = new();

    public AssetTable Assets { get; }

    public SignalBus Signals => Container.Signals;

    public WindowsManager Manager { get; }

    /// <summary>Completed by the test to load the template of <see cref="SlowContent"/>.</summary>
    public TaskCompletionSource<Template> Slow { get; }

    public int AllClosed { get; private set; }

    /// <summary>Names of closed contents, in order. "!" marks forced ones.</summary>
    public List<string> Closed { get; } = [];

    /// <summary>Names of visible contents, from back to front.</summary>
    public string Visible => string.Join(' ', Manager.Transform.Children
        .Select(child => child.Object.GetComponent<IWindow>())
        .Where(window => window is Component { Object: { } shown } && shown.Require<UiCanvas>().Enabled)
        .Select(window => ((Sample)window!.GetData()!).Name));

    /// <summary>
    /// Three frames are enough for a plain window that is ready. Tests that need an animation to
    /// finish run more frames themselves.
    /// </summary>
    public void Show(IWindowContent content, bool hideCurrent = false)
    {
        Signals.Fire(new ShowWindow(content, hideCurrent));
        Game.Frames(3);
    }

    /// <summary>
    /// Forty frames leave time for a closing animation; a test that wants to interrupt one fires
    /// CloseWindow itself.
    /// </summary>
    public void Close(IWindowContent content, bool force = false)
    {
        Signals.Fire(new CloseWindow(content, force));
        Game.Frames(40);
    }

    public void Dispose()
    {
        Container.Dispose();
        Game.Dispose();
    }

    /// <summary>
    /// Binds the kind and registers its template under the same address, so that the loader can
    /// find it. It has to run before the container is completed.
    /// </summary>
    private void Add<T>(Template template)
        where T : class, IWindowContent
    {
        var kind = WindowKind.Of<T>(template);
        kind.Bind(Container);
        Assets.AddTemplate(kind.Address, kind.Template);
    }
}

/// <summary>
/// As records, separate contents of the same type compare equal if their values are equal, and
/// settable properties count too.
/// </summary>
internal abstract record Sample(string Name) : IScrollableWindowContent
{
    public bool ShowableDuringEnviro { get; init; }

    public bool IgnoreDiscard { get; init; }

    public int Priority { get; init; }

    public bool ShowWithoutDelay { get; set; }
}

internal sealed record PlainContent(string Name) : Sample(Name)
{
    /// <summary>The window waits for it, as for a response or a picture.</summary>
    public bool IsReady { get; set; } = true;

    /// <summary>Whether the window closes itself because there is nothing to show.</summary>
    public bool IsEmpty { get; init; }
}

internal sealed record MovingContent(string Name) : Sample(Name);

/// <param name="Heights">Heights of its parts.</param>
internal sealed record SheetContent(string Name, params float[] Heights) : Sample(Name);

internal sealed record BrokenContent(string Name) : Sample(Name);

internal sealed record SlowContent(string Name) : Sample(Name);

/// <summary>Its window has an invalid address.</summary>
internal sealed record LostContent(string Name) : Sample(Name);

/// <summary>Content without a window.</summary>
internal sealed record UnknownContent(string Name) : Sample(Name);

internal sealed class PlainWindow : Window<PlainContent>
{
    public static SceneObject Build()
    {
        var canvas = WindowFrames.Plain("Plain");
        return canvas.With(new PlainWindow { Canvas = canvas }).Object;
    }

    protected override void OnInitialized()
    {
    }

    /// <summary>
    /// Closing from within LoadData exercises a window that ends before it was ever shown.
    /// </summary>
    protected override void LoadData(PlainContent data)
    {
        if (data.IsEmpty)
            Close();
    }

    /// <summary>
    /// The |= makes this a latch: once the data has been ready, a later IsReady = false does not
    /// undo it. Missing data does not match the pattern and leaves the flag as it is.
    /// </summary>
    protected override void OnUpdate() => IsInitialized |= Data is { IsReady: true };
}

internal sealed class MovingWindow : AnimatedWindow<MovingContent>
{
    public static SceneObject Build()
    {
        var canvas = WindowFrames.Moving("Moving");
        return canvas.With(new MovingWindow { Canvas = canvas }).Object;
    }
}

internal sealed class SheetWindow : ScrollableWindow<SheetContent>
{
    public static SceneObject Build()
    {
        var canvas = WindowFrames.Sheet("Sheet", out var scaler, out var back, Space(700));
        return canvas.With(new SheetWindow { Canvas = canvas, ScrollableWindowScaler = scaler, BackButton = back }).Object;
    }

    protected override void LoadData(SheetContent data)
    {
        // The parts are added before the base class loads the data, below the 700 high space from
        // Build. Heights of 600, 500 and 900 therefore make four parts.
        foreach (var height in data.Heights)
            ScrollableWindowScaler.ContentLayout.Holds(Space(height));
        base.LoadData(data);
    }
}

/// <summary>
/// The constructor of WindowGame does not register this window; a test hands Build to Slow when
/// loading should end.
/// </summary>
internal sealed class SlowWindow : Window<SlowContent>
{
    public static SceneObject Build()
    {
        var canvas = WindowFrames.Plain("Slow");
        return canvas.With(new SlowWindow { Canvas = canvas }).Object;
    }

    protected override void OnInitialized()
    {
    }
}
