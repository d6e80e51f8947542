using MorvaneWorld.Core;
using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Ui;

/// <summary>
/// Shows the windows that are asked for by <see cref="ShowWindow"/>: one in front, those that it covers below it, and a queue of
/// contents that wait, the most important first.
/// </summary>
/// <remarks>
/// One of three things is on its way at any time, or none:
/// <code>
/// front window         load      content after hide   means                                      leaves it by
/// none                 -         -                    nothing is open                            a request
/// shown or waiting     -         -                    a window is in front                       its end, or a request to cover it
/// making room          -         set                  the front one hides for the next           HideFinishedSignal, or its end
/// none                 running   -                    a window is being made                     arrival or failure
/// </code>
/// However a window ends - closed, forced, failed, dropped, unknown - <see cref="GoOn"/> decides what comes next.
/// </remarks>
public sealed class WindowsManager : Component
{
    /// <summary>While set, contents are dropped unless they insist.</summary>
    public static bool DiscardWindows { get; set; }

    private readonly Dictionary<Type, IWindowLoader> windowLoaders = [];
    private readonly HashSet<Type> unknownKinds = [];

    /// <summary>The last one is on top.</summary>
    private readonly List<IWindow> openedWindows = [];

    /// <summary>Highest priority first; those of equal priority as they came.</summary>
    private readonly List<IWindowContent> waitingWindows = [];
    private SignalBus signalBus = null!;
    private IWindow? currentWindow;
    private IWindowContent? afterHideWindow;
    private bool ignoreWindowOpening;
    private bool isInEnviro;
    private bool isAnythingOpen;

    public required UiCanvas Canvas { get; init; }

    /// <summary>Darkens what lies behind the windows and keeps the pointer from it.</summary>
    public required ScreenDimmer Background { get; init; }

    /// <summary>A window is being made; whoever comes meanwhile waits.</summary>
    public bool IsLoadingWindow { get; private set; }

    /// <summary>The windows of the start-up are not all closed yet.</summary>
    public bool StartUpPopupsLock { get; private set; } = true;

    public void Initialize(IEnumerable<IWindowLoader> loaders)
    {
        foreach (var loader in loaders)
            windowLoaders.Add(loader.GetContentType(), loader);
        Background.Toggle(false);
        signalBus.Subscribe<ShowWindow>(OnShowWindow);
        signalBus.Subscribe<CloseWindow>(OnCloseWindow);
        signalBus.Subscribe<WindowClosed>(OnWindowClosed);
        signalBus.Subscribe<HideFinishedSignal>(OnHideFinished);
        signalBus.Subscribe<HideMap>(CloseEverything);
        signalBus.Subscribe<EnviroReady>(OnEnviroReady);
        signalBus.Subscribe<EnviroUnloaded>(OnEnviroUnloaded);
        signalBus.Subscribe<OnGameStarted>(() => StartUpPopupsLock = GetWindowsQueueCount() > 0 || IsLoadingWindow);
    }

    /// <summary>Open ones and waiting ones.</summary>
    public int GetWindowsQueueCount() => openedWindows.Count + waitingWindows.Count;

    public int GetOpenedWindowsCount() => openedWindows.Count;

    /// <summary>While set, requests are lost.</summary>
    public void IgnoreUI(bool value) => ignoreWindowOpening = value;

    public void ForceHide() => Canvas.Enabled = false;

    public void ForceShow() => Canvas.Enabled = true;

    /// <summary>Closes the window on top, or what is open inside of it. False when there is none.</summary>
    public bool Back()
    {
        if (openedWindows.Count == 0)
            return false;
        var top = openedWindows[^1];
        if (top.HasRemainingGUIToClose())
            top.CloseRemainingGUIElement();
        else
            top.Close();
        return true;
    }

    /// <summary>At once, with everything that waits. A window that is still being made shows when it comes.</summary>
    public void CloseEverything()
    {
        IWindowContent?[] dropped = [.. waitingWindows, afterHideWindow];
        waitingWindows.Clear();
        afterHideWindow = null;
        IWindow[] closing = [.. openedWindows];
        openedWindows.Clear();
        currentWindow = null;
        foreach (var window in closing)
        {
            Guard.Run(window.ForceClose, $"the end of {window}");
            Unload(window.GetData() as IWindowContent);
        }

        Drop(dropped.OfType<IWindowContent>());

        // Whoever asked for it may wait for the signal, even when nothing was open.
        isAnythingOpen = true;
        GoOn();
    }

    private void Construct(SignalBus bus) => signalBus = bus;

    private void OnShowWindow(ShowWindow signal)
    {
        if (ignoreWindowOpening)
        {
            Drop(signal.MultiContent);
            return;
        }
        var isFree = !IsLoadingWindow && afterHideWindow is null
            && (currentWindow is null || (signal.HideCurrentWindow && !currentWindow.IsClosing()));
        for (var i = isFree ? 1 : 0; i < signal.MultiContent.Count; i++)
            Enqueue(signal.MultiContent[i]);
        MWLogger.Log(MWLoggerGroup.GUI, $"{signal.Content?.GetType().Name} is asked for, shown at once: {isFree}");
        if (!isFree || signal.Content is not { } content)
            return;
        if (MayShowNow(content))
            Open(content);
        else
            Enqueue(content);
    }

    private void OnCloseWindow(CloseWindow signal)
    {
        var window = openedWindows.Find(open => ReferenceEquals(open.GetData(), signal.Content));
        if (signal.ForceClose)
            window?.ForceClose();
        else
            window?.Close();
    }

    private void OnWindowClosed(WindowClosed signal)
    {
        if (!openedWindows.Remove(signal.Window))
            return;
        MWLogger.Log(MWLoggerGroup.GUI, $"{signal.Content?.GetType().Name} is closed");
        Unload(signal.Content);
        if (currentWindow == signal.Window)
            currentWindow = null;
        GoOn();
    }

    private void OnHideFinished()
    {
        if (afterHideWindow is null)
            return;
        currentWindow = null;
        GoOn();
    }

    private void OnEnviroReady()
    {
        isInEnviro = true;
        CloseEverything();
    }

    private void OnEnviroUnloaded()
    {
        isInEnviro = false;
        if (openedWindows.Count == 0)
            GoOn();
    }

    private bool MayShowNow(IWindowContent content) => !isInEnviro || content.ShowableDuringEnviro;

    private void Enqueue(IWindowContent content)
    {
        var index = waitingWindows.FindIndex(waiting => waiting.Priority < content.Priority);
        waitingWindows.Insert(index < 0 ? waitingWindows.Count : index, content);
    }

    /// <summary>What is to be seen now that something has ended or came to nothing.</summary>
    private void GoOn()
    {
        if (IsLoadingWindow || currentWindow is not null)
            return;
        if (afterHideWindow is { } next)
        {
            afterHideWindow = null;
            Open(next);
        }
        else if (!isInEnviro && waitingWindows.Count > 0)
        {
            next = waitingWindows[0];
            waitingWindows.RemoveAt(0);
            Open(next);
        }
        else if (openedWindows.Count > 0)
        {
            currentWindow = openedWindows[^1];
            Background.Toggle(true, currentWindow.GetData() is not IWindowContent { DimsBackground: false });
            currentWindow.Show();
        }
        else
        {
            StartUpPopupsLock = false;
            Background.Toggle(false);
            if (!isAnythingOpen)
                return;
            isAnythingOpen = false;
            signalBus.SafeFire(new AllWindowsClosedSignal());
        }
    }

    private void Open(IWindowContent content)
    {
        if ((DiscardWindows && !content.IgnoreDiscard) || FindLoader(content) is not { } loader)
        {
            Drop([content]);
            GoOn();
            return;
        }

        Announce(content);
        if (currentWindow is { } covered)
        {
            afterHideWindow = content;
            if (covered.IsShown())
            {
                covered.Hide();
                return;
            }

            // Still without its content: it stays covered until it is in front again.
            covered.Hide();
            (currentWindow, afterHideWindow) = (null, null);
        }

        IsLoadingWindow = true;
        loader.LoadWindow(OnWindowLoaded, OnWindowFailed, content, Transform);
    }

    private void OnWindowLoaded(IWindow window, IWindowContent content)
    {
        if (!MayShowNow(content))
        {
            // An encounter has begun meanwhile.
            IsLoadingWindow = false;
            Unload(content);
            Enqueue(content);
            GoOn();
            return;
        }

        Announce(content);
        openedWindows.Add(window);
        currentWindow = window;
        window.SetAsLastSibling();
        try
        {
            window.Show(content);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{window} with {content}");
            window.ForceClose();
        }

        IsLoadingWindow = false;
        GoOn();
    }

    private void OnWindowFailed(IWindowContent content)
    {
        IsLoadingWindow = false;
        Drop([content]);
        GoOn();
    }

    private void Drop(IEnumerable<IWindowContent> contents)
    {
        foreach (var content in contents)
            signalBus.SafeFire(new WindowDropped(content));
    }

    private void Announce(IWindowContent content)
    {
        isAnythingOpen = true;
        Background.Toggle(true, content.DimsBackground);
        signalBus.SafeFire(new WindowOpeningSignal(content));
    }

    private void Unload(IWindowContent? content)
    {
        if (content is not null && windowLoaders.TryGetValue(content.GetType(), out var loader))
            loader.UnloadWindow(content);
    }

    private IWindowLoader? FindLoader(IWindowContent content)
    {
        if (!windowLoaders.TryGetValue(content.GetType(), out var loader) && unknownKinds.Add(content.GetType()))
            Log.Warning($"There is no window yet for {content.GetType().Name}.");
        return loader;
    }
}
