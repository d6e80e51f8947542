/*
 * Fills one article entry in the hub and handles the click on it. NewsHubWindow copies it from a
 * template and must call SetNewsData before a click can happen, because the click handler uses the
 * stored article. The window, not the entry, switches UnreadMarker.
 */
namespace MorvaneWorld.News;

/// <summary>An article in the hub. A click marks it as read and opens it.</summary>
public sealed class NewsHubEntry : Component
{
    [Inject] private INewsProvider news = null!;
    [Inject] private SignalBus signalBus = null!;

    public required Button Button { get; init; }

    public required NewsPicture Cover { get; init; }

    public required Label Title { get; init; }

    public required Label Subtitle { get; init; }

    public required Label Date { get; init; }

    public required SceneObject UnreadMarker { get; init; }

    public NewsData Article { get; private set; } = null!;

    public void SetNewsData(NewsData article)
    {
        Article = article;
        Title.ShowOrHide(article.Title);
        Subtitle.ShowOrHide(article.ShortDescription);
        Date.Text = article.TranslatedAge();
        Cover.Load(article.ImageUrl);
    }

    protected override void OnCreated() => Button.OnClick(OpenNews);

    private void OpenNews()
    {
        // Marking works by the article's group, so the other articles of that group count as read
        // too.
        news.MarkAsRead(Article);
        signalBus.SafeFire(new ShowWindow(new NewsWindowData(Article), ignoreShowDelay: false, hideCurrentWindow: true));
    }
}
