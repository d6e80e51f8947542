using MorvaneWorld.Onboarding;
using MorvaneWorld.Story;

namespace MorvaneWorld.News;

public interface INewsProvider
{
    /// <summary>Returns null while the feed is loading, and after a failure.</summary>
    NewsContainer? GetNewsList();

    /// <summary>Does not start a second request while one is running.</summary>
    void Reload(Action? onFinished);

    void MarkAsRead(NewsData article);
}

/// <summary>Fetches the feed at the start, marks unread articles, and opens the news for new articles or by a deep link.</summary>
public sealed class NewsModule(INewsLoader loader, NewsStateProvider state, NewsSettings settings, ITutorialState tutorial, SignalBus signalBus)
    : IModule, INewsProvider, IDisposable
{
    private NewsContainer? feed;
    private Action? waitingCallers;
    private bool isFetching;
    private bool showsMarks;
    private bool isDisposed;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.NewsModule;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/NEWS";

    /// <summary>Whether the last feed contained a new group of articles.</summary>
    public bool IsUpdated { get; private set; }

    private static IReadOnlyList<string> MarkPath => Keys.Preset.NewsHubNotifContainerIds;

    public void InitializeModule()
    {
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<TutorialFinishedSignal>(StartMarking);
        signalBus.Subscribe<DeeplinkOpenPanelSignal>(OnDeeplink);
        Reload(() => Initialized = true);
    }

    public NewsContainer? GetNewsList() => feed;

    public async void Reload(Action? onFinished)
    {
        waitingCallers += onFinished;
        if (isFetching)
            return;
        isFetching = true;
        feed = null;
        IsUpdated = false;
        var fetched = await loader.Fetch();
        if (isDisposed)
            return;

        isFetching = false;
        feed = fetched;
        if (feed is not null)
        {
            state.Initialize(feed);
            IsUpdated = state.HasUpdated(feed);
        }

        UpdateNotifications();
        var callers = waitingCallers;
        waitingCallers = null;
        callers?.Invoke();
    }

    public void MarkAsRead(NewsData article)
    {
        state.MarkRead(article);
        signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(MarkPath, article.GroupId));
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(MarkPath, article.GroupId));
    }

    public void Dispose() => isDisposed = true;

    private void OnGameStarted()
    {
        if (!tutorial.IsTutorialFinished)
            return;
        StartMarking();
        if (IsUpdated && settings.OpensAtStart)
            ShowNews(playWelcomeSfx: true, hideCurrentWindow: false);
    }

    private void OnDeeplink(DeeplinkOpenPanelSignal link)
    {
        if (link.Value == (int)GUIPanelIdentifier.NewsHubWindow)
            ShowNews(playWelcomeSfx: false, hideCurrentWindow: true);
    }

    /// <summary>Shows the first article, and the hub after it has been closed.</summary>
    private void ShowNews(bool playWelcomeSfx, bool hideCurrentWindow)
    {
        var hub = new NewsHubWindowData(playWelcomeSfx);
        IReadOnlyList<IWindowContent> windows = feed?.NewsList is [var first, ..] ? [new NewsWindowData(first), hub] : [hub];
        signalBus.SafeFire(new ShowWindow(windows, hideCurrentWindow));
    }

    private void StartMarking()
    {
        showsMarks = true;
        UpdateNotifications();
    }

    /// <summary>Also removes the marks of articles that are no longer in the feed, because they could never be read.</summary>
    private void UpdateNotifications()
    {
        if (!showsMarks)
            return;
        var unread = feed?.NewsList.Where(article => article.GroupId.Length > 0 && !state.IsRead(article)).Select(article => article.GroupId);
        signalBus.SafeFire(new ReplaceUnreadNotificationsEvent(MarkPath, [.. unread ?? []]));
    }
}
