namespace MorvaneWorld.News;

/// <param name="GroupId">Reading one article of a group marks all of them as read.</param>
/// <param name="Date">"31/12/2026", in UTC.</param>
/// <param name="Content">Lines of rich text, with pictures as "{{img=address}}".</param>
public sealed record NewsData(int Id, string GroupId, string Title, string ShortDescription, string Date, string ImageUrl, string Content)
{
    public string TranslatedAge() => TimeUtilities.GetTranslatedTimeAgo(TimeUtilities.ParseDateTime(Date, DateTimeKind.Utc));
}

/// <param name="HighlightedId">The article in the hub's large slot, or -1.</param>
public sealed record NewsContainer(IReadOnlyList<NewsData> NewsList, int HighlightedId = -1);

public sealed record NewsWindowData(NewsData NewsData) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => WindowsPriorities.News;
}

public sealed record NewsHubWindowData(bool PlayWelcomeSfx) : IWindowContent
{
    public int Priority => WindowsPriorities.NewsHub;

    public bool IsPage => true;
}

/// <param name="ReadMorePrefix">The address of the web site, ending in "/".</param>
/// <param name="OpensAtStart">Whether new articles are shown at the start of the game.</param>
public sealed record NewsSettings(GameEnvironmentConstants Addresses, string ReadMorePrefix, bool OpensAtStart)
{
    /// <summary>The maximum time that the start-up waits for the feed.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(7);
}
