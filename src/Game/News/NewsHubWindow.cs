/*
 * Lists the articles that INewsProvider currently holds. Opening the window and a finished reload
 * both lead to ShowFeed, which replaces the old entries with a template copy per article and then
 * registers the window for unread marks. OnUpdate receives these marks and passes them to the
 * entries. CleanUp withdraws the registration and destroys the entries.
 */
namespace MorvaneWorld.News;

/// <summary>All articles, the highlighted one on top and then the newest first. Shows a reload button if there is no feed.</summary>
public sealed class NewsHubWindow : AnimatedWindow<NewsHubWindowData>, IContainer<UnreadNotification>
{
    private readonly List<NewsHubEntry> entries = [];
    [Inject] private INewsProvider news = null!;
    [Inject] private Container container = null!;
    private bool isOpen;

    public required ScrollView Scroll { get; init; }

    public required SceneObject NoNews { get; init; }

    public required Button ReloadButton { get; init; }

    public required Template HighlightedTemplate { get; init; }

    public required Template EntryTemplate { get; init; }

    public IReadOnlyList<string> IDs => Keys.Preset.NewsHubNotifContainerIds;

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        // Marks are kept by group, so entries with the same GroupId change together.
        foreach (var entry in entries)
            entry.UnreadMarker.ActiveSelf = branch.Shows(entry.Article.GroupId);
    }

    protected override void OnInitialized() => ReloadButton.OnClick(() =>
    {
        ReloadButton.Interactable = false;
        news.Reload(ShowFeed);
    });

    protected override void LoadData(NewsHubWindowData data)
    {
        // Must be set before ShowFeed, which does nothing while the window counts as closed.
        isOpen = true;
        ShowFeed();
        if (data.PlayWelcomeSfx)
            PlaySFX([AudioEventTag.WelcomeMessages]);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        isOpen = false;
        SignalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
        ClearEntries();
    }

    private void ShowFeed()
    {
        // A reload can finish after the window was closed, and must not fill and register it then.
        if (!isOpen)
            return;
        ClearEntries();
        var feed = news.GetNewsList();
        // Null also means that the feed is still loading. A feed without articles is not null, so
        // it shows neither the hint nor a usable button.
        NoNews.ActiveSelf = feed is null;
        ReloadButton.Interactable = feed is null;
        if (feed is null)
            return;

        var highlighted = feed.NewsList.FirstOrDefault(article => article.Id == feed.HighlightedId);
        // True sorts above false, so the highlighted article leads: ids 3, 7 and 5 with 5
        // highlighted give 5, 7, 3. If no article matches, only the id decides.
        foreach (var article in feed.NewsList.OrderByDescending(article => article == highlighted).ThenByDescending(article => article.Id))
        {
            entries.Add((article == highlighted ? HighlightedTemplate : EntryTemplate).Copy(Scroll.Content, container).Require<NewsHubEntry>());
            entries[^1].SetNewsData(article);
        }

        Scroll.ResetToTop();
        SignalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
    }

    private void ClearEntries()
    {
        entries.ForEach(entry => entry.Object.Destroy());
        entries.Clear();
    }
}
