/*
 * Shows one article, with a body built from the blocks that NewsFeed parses out of its content.
 * LoadData fills the header and copies a text or picture template into EntriesParent for each
 * block, in their order. A picture gets its size only once its sprite is known, and the window is
 * then laid out again. CleanUp destroys the blocks, so that the next article starts with an empty
 * body.
 */
namespace MorvaneWorld.News;

/// <summary>One article: cover, title, and a body of texts and pictures.</summary>
public sealed class NewsWindow : ScrollableWindow<NewsWindowData>
{
    private const string NEWS_LINK_SUFFIX = "/dusk-bane/news";

    [Inject] private NewsSettings settings = null!;
    [Inject] private Container container = null!;

    public required NewsPicture Cover { get; init; }

    public required Label Title { get; init; }

    public required Label Subtitle { get; init; }

    public required Label Date { get; init; }

    public required LinkMono ReadMore { get; init; }

    public required RectTransform EntriesParent { get; init; }

    /// <summary>A label with clickable links.</summary>
    public required Template TextTemplate { get; init; }

    /// <summary>A <see cref="NewsPicture"/>.</summary>
    public required Template ImageTemplate { get; init; }

    protected override void LoadData(NewsWindowData data)
    {
        var article = data.NewsData;
        ReadMore.SetLocalizedLink(settings.ReadMorePrefix, NEWS_LINK_SUFFIX);
        Title.ShowOrHide(article.Title);
        Subtitle.ShowOrHide(article.ShortDescription);
        Date.Text = article.TranslatedAge();
        Cover.Load(article.ImageUrl);
        foreach (var block in NewsFeed.ParseContent(article.Content))
        {
            if (block.IsImage)
                AddImage(block.Value);
            else
                TextTemplate.Copy(EntriesParent, container).Require<Label>().Text = block.Value;
        }

        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        Cover.CleanUp();
        // Iterates over a copy, so that destroying entries cannot disturb the loop.
        foreach (var entry in EntriesParent.Children.ToArray())
            entry.Object.Destroy();
    }

    private void AddImage(string url)
    {
        var picture = ImageTemplate.Copy(EntriesParent, container).Require<NewsPicture>();
        picture.Load(url, sprite => ScrollableWindowScaler.RefreshWindowContents(resetScroll: false, () =>
        {
            // CleanUp may have destroyed the picture before this callback runs.
            if (picture.IsDestroyed)
                return;
            // Wide pictures shrink to the column, small ones keep their size, and the proportions
            // stay: in a column of 800, a sprite of 1200 x 600 becomes 800 x 400, and one of 300 x
            // 200 is unchanged.
            var width = Math.Min(sprite.Size.X, EntriesParent.Size.X);
            picture.Rect.Width = width;
            picture.Rect.Height = width * sprite.Size.Y / sprite.Size.X;
            // Pictures can arrive while the player is reading, so the scroll position is kept.
            ScrollableWindowScaler.ScaleAndRefreshWindowContents(resetScroll: false);
        }));
    }
}
