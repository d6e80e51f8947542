namespace MorvaneWorld.Ui;

/// <summary>
/// Shows the windows requested by <see cref="ShowWindow"/>: one in front, others covered by it, and a queue of further contents, sorted by
/// priority.
/// </summary>
/// <remarks>
/// The manager is in one of these states:
/// <code>
/// currentWindow        IsLoadingWindow   afterHideWindow   meaning                                next state after
/// null                 false             null              no window is open                      a request
/// visible or loading   false             null              a window is in front                   closing it, or a request to cover it
/// hiding               false             set               the front window hides for the next    HideFinishedSignal, or closing it
/// null                 true              null              a window is being created              success or failure
/// </code>
/// Whenever a window has ended or could not be shown, <see cref="ShowNext"/> determines the next state.
/// </remarks>
public sealed class WindowsManager : Component
{
    /// <summary>While set, requests are discarded unless they are forced.</summary>
    public static bool DiscardWindows { get; set; }

    private readonly Dictionary<Type, IWindowLoader> windowLoaders = [];
    private readonly HashSet<Type> unknownKinds = [];

    /// <summary>The last one is in front.</summary>
    private readonly List<IWindow> openedWindows = [];

    /// <summary>In descending order of priority, then in the order of the requests.</summary>
    private readonly List<IWindowContent> waitingWindowsPriorityList = [];
    [Inject] private SignalBus signalBus = null!;
    private IWindow? currentWindow;
    private IWindowContent? afterHideWindow;
    private bool ignoreWindowOpening;
    private bool isInEnviro;
    private bool isAnythingOpen;

    public required UiCanvas Canvas { get; init; }

    /// <summary>Dims the screen behind windows and blocks input there.</summary>
    public required ScreenDimmer Background { get; init; }

    /// <summary>Whether a window is being loaded. Further requests are queued.</summary>
    public bool IsLoadingWindow { get; private set; }

    /// <summary>True until all windows of the start-up have been closed.</summary>
    public bool StartUpPopupsLock { get; private set; } = true;

    /// <summary>The content of the front window.</summary>
    public object? FrontContent => FrontWindow?.GetData();

    public IWindow? FrontWindow => openedWindows.Count > 0 ? openedWindows[^1] : null;

    /// <summary>Whether nothing would be lost by <see cref="CloseEverything"/>.</summary>
    public bool ShowsOnlyPages => !IsLoadingWindow && afterHideWindow is null
        && openedWindows.TrueForAll(window => window.GetData() is IWindowContent { IsPage: true })
        && waitingWindowsPriorityList.TrueForAll(content => content.IsPage);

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

    /// <summary>Number of open and queued windows.</summary>
    public int GetWindowsQueueCount() => openedWindows.Count + waitingWindowsPriorityList.Count;

    public int GetOpenedWindowsCount() => openedWindows.Count;

    /// <summary>While set, requests are discarded.</summary>
    public void IgnoreUI(bool value) => ignoreWindowOpening = value;

    public void ForceHide() => Canvas.Enabled = false;

    public void ForceShow() => Canvas.Enabled = true;

    /// <summary>Closes the front window, or a part inside it. Returns false if no window is open.</summary>
    public bool Back()
    {
        if (openedWindows.Count == 0)
            return false;
        var top = openedWindows[^1];
        if (top.HasRemainingGUIToClose())
        {
            // Only windows have a closing sound of their own.
            if (top.CloseRemainingGUIElement())
                signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.GlobalDeselect));
        }
        else
        {
            top.Close();
        }

        return true;
    }

    /// <summary>Closes all windows immediately and clears the queue. A window that is being loaded is still shown.</summary>
    public void CloseEverything()
    {
        IWindowContent?[] dropped = [.. waitingWindowsPriorityList, afterHideWindow];
        waitingWindowsPriorityList.Clear();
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

        // Fire the signal even if no window was open, because the caller may wait for it.
        isAnythingOpen = true;
        ShowNext();
    }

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
            AddWindowToPriorityList(signal.MultiContent[i]);
        MWLogger.Log(MWLoggerGroup.GUI, $"{signal.Content?.GetType().Name} requested, shown immediately: {isFree}");
        if (!isFree || signal.Content is not { } content)
            return;
        if (MayShowNow(content))
            Open(content);
        else
            AddWindowToPriorityList(content);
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
        ShowNext();
    }

    private void OnHideFinished()
    {
        if (afterHideWindow is null)
            return;
        currentWindow = null;
        ShowNext();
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
            ShowNext();
    }

    private bool MayShowNow(IWindowContent content) => !isInEnviro || content.ShowableDuringEnviro;

    private void AddWindowToPriorityList(IWindowContent content)
    {
        var index = waitingWindowsPriorityList.FindIndex(waiting => waiting.Priority < content.Priority);
        waitingWindowsPriorityList.Insert(index < 0 ? waitingWindowsPriorityList.Count : index, content);
    }

    /// <summary>Decides what to show next after a window was closed or discarded.</summary>
    private void ShowNext()
    {
        if (IsLoadingWindow || currentWindow is not null)
            return;
        if (afterHideWindow is { } next)
        {
            afterHideWindow = null;
            Open(next);
        }
        else if (!isInEnviro && waitingWindowsPriorityList.Count > 0)
        {
            next = waitingWindowsPriorityList[0];
            waitingWindowsPriorityList.RemoveAt(0);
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
            ShowNext();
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

            // The window below has no content yet, so it stays hidden until it is in front again.
            covered.Hide();
            currentWindow = null;
            afterHideWindow = null;
        }

        IsLoadingWindow = true;
        loader.LoadWindow(OnWindowLoaded, OnWindowFailed, content, Transform);
    }

    private void OnWindowLoaded(IWindow window, IWindowContent content)
    {
        if (!MayShowNow(content))
        {
            // An encounter has started in the meantime.
            IsLoadingWindow = false;
            Unload(content);
            AddWindowToPriorityList(content);
            ShowNext();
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
            Log.Exception(exception, $"{window} with {content.GetType().Name}");
            window.ForceClose();
        }

        IsLoadingWindow = false;
        ShowNext();
    }

    private void OnWindowFailed(IWindowContent content)
    {
        IsLoadingWindow = false;
        Drop([content]);
        ShowNext();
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
            Log.Warning($"No window is registered for {content.GetType().Name}.");
        return loader;
    }
}
