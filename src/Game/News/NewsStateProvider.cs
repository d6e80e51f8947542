namespace MorvaneWorld.News;

/// <summary>Stores which groups of articles have been read, and which ones were in the previous feed.</summary>
public sealed class NewsStateProvider(IPersistentDataController preferences)
{
    private const string NEWS_STATE_KEY = "NEWS_STATE";
    private const string PREVIOUS_NEWS_KEY = "PREV_NEWS";
    private const char DELIMITER = ';';

    /// <summary>Deletes read groups that are no longer in the feed.</summary>
    public void Initialize(NewsContainer current) => Save(NEWS_STATE_KEY, Load(NEWS_STATE_KEY).Intersect(GroupsOf(current)));

    /// <summary>Returns whether the feed has a new group, once per feed.</summary>
    public bool HasUpdated(NewsContainer current)
    {
        if (!GroupsOf(current).Except(Load(PREVIOUS_NEWS_KEY)).Any())
            return false;
        Save(PREVIOUS_NEWS_KEY, GroupsOf(current));
        return true;
    }

    public bool IsRead(NewsData article) => Load(NEWS_STATE_KEY).Contains(article.GroupId);

    public void MarkRead(NewsData article) => Save(NEWS_STATE_KEY, Load(NEWS_STATE_KEY).Union([article.GroupId]));

    public void MarkUnread(NewsData article) => Save(NEWS_STATE_KEY, Load(NEWS_STATE_KEY).Except([article.GroupId]));

    /// <summary>Ignores empty ids, which cannot be stored and would be new at every start.</summary>
    private static IEnumerable<string> GroupsOf(NewsContainer feed) =>
        feed.NewsList.Select(article => article.GroupId).Where(id => id.Length > 0).Distinct();

    private IEnumerable<string> Load(string key) => preferences.GetKey<string>(key, out var joined)
        ? (joined ?? "").Split(DELIMITER, StringSplitOptions.RemoveEmptyEntries).Select(Uri.UnescapeDataString)
        : [];

    private void Save(string key, IEnumerable<string> groups) =>
        preferences.SaveKey(key, string.Join(DELIMITER, groups.Select(id => id.Replace("%", "%25").Replace(";", "%3B"))));
}
