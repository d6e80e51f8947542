/*
 * Shows the news windows in the gallery with articles from a local file instead of a server. The
 * base page binds itself as the news provider, so whatever resolves the provider from the
 * container gets the page's own GetNewsList. Each derived page chooses the window to open, and one
 * replaces the feed by null.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.News;

namespace MorvaneWorld.Content.News;

/// <summary>The game server's news feed, read from its file. All pictures are the default picture.</summary>
public abstract class NewsGalleryPage : WindowPage, INewsProvider
{
    public virtual NewsContainer? GetNewsList()
    {
        // The translated region tag names the file, so the texts must be loaded before. The file
        // is read anew at each call, and a missing one throws.
        var file = Path.Combine(AppContext.BaseDirectory, "data", "news", Texts.Translate("COMMON/REGION_TAG") + ".json");
        using var json = File.OpenRead(file);
        return NewsFeed.Parse(json, new Uri(file));
    }

    /// <summary>
    /// There is nothing to fetch, so the callback runs before this method returns.
    /// </summary>
    public void Reload(Action? onFinished) => onFinished?.Invoke();

    public void MarkAsRead(NewsData article)
    {
    }

    protected override void Install(Container container)
    {
        base.Install(container);
        container.BindInstance<INewsProvider>(this);
        container.BindInstance(new NewsSettings(new("", "", ""), "", OpensAtStart: false));
        container.BindInstance(Stub.Of<ICache<Texture2D>>());
        // Never used, because no article has an address of a picture.
        container.BindInstance(new WebPictures(Stub.Of<IHttpService>(), null!, null!));
    }
}

public sealed class NewsHubPage : NewsGalleryPage
{
    public override string Name => "news";

    public override string About => "All articles";

    protected override IWindowContent Content => new NewsHubWindowData(PlayWelcomeSfx: false);
}

public sealed class NoNewsPage : NewsGalleryPage
{
    public override string Name => "news-none";

    public override string About => "The news without a feed";

    protected override IWindowContent Content => new NewsHubWindowData(PlayWelcomeSfx: false);

    public override NewsContainer? GetNewsList() => null;
}

public sealed class ArticlePage : NewsGalleryPage
{
    public override string Name => "news-article";

    public override string About => "An article with a picture and a link";

    /// <summary>
    /// Takes the last article, so the feed must hold at least one: of three, it is the one at index
    /// 2.
    /// </summary>
    protected override IWindowContent Content => new NewsWindowData(GetNewsList()!.NewsList[^1]);
}
