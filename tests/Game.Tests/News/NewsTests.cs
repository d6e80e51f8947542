/*
 * Covers the news module from fetching the feed to opening windows and marking unread groups, and
 * the parsing of feeds and articles. The test class itself plays the loader and the tutorial
 * state, so a test decides when a fetch completes and with what. Start creates a new module on the
 * same preferences, which imitates another launch of the game with the read state kept. The parser
 * tests call NewsFeed directly and need no module.
 */
using System.Text;
using System.Text.Json;
using MorvaneWorld.News;
using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Tests.Game.News;

public sealed class NewsTests : INewsLoader, ITutorialState, IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly DevicePrefsDataController preferences;
    private readonly List<TaskCompletionSource<NewsContainer?>> fetches = [];
    private readonly List<IWindowContent> windows = [];
    private IReadOnlyList<string> marks = [];

    public NewsTests() => preferences = new(new Preferences(folder.File("preferences.json")));

    public bool IsTutorialFinished { get; private set; } = true;

    public void Dispose()
    {
        preferences.Dispose();
        game.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// The task stays open until Answer completes it, which lets a test look at the module while it
    /// is loading.
    /// </summary>
    Task<NewsContainer?> INewsLoader.Fetch()
    {
        fetches.Add(new());
        return fetches[^1].Task;
    }

    [Fact]
    public void Feed_opens_once_and_read_groups_stay_read()
    {
        var module = Start(Feed("a;b", "c", "c"));
        Assert.Equal([typeof(NewsWindowData), typeof(NewsHubWindowData)], windows.Select(window => window.GetType()));
        // Marks group "a;b" as read. The next start has to find this in the preferences, as it
        // uses another module.
        module.MarkAsRead(module.GetNewsList()!.NewsList[0]);

        Start(Feed("a;b", "c"));
        Assert.Empty(windows);
        Assert.Equal(["c"], marks);

        Start(Feed("c"));
        Assert.Empty(windows);
        // Group "a;b" was missing from the previous feed and counts as unread again now; "d" is
        // new.
        Start(Feed("a;b", "d"));
        Assert.Equal(["a;b", "d"], marks);
        Assert.NotEmpty(windows);
    }

    [Fact]
    public void News_are_not_shown_during_the_tutorial()
    {
        IsTutorialFinished = false;
        Start(Feed("a"));
        Assert.Empty(windows);
        Assert.Empty(marks);
    }

    [Fact]
    public void Start_continues_without_a_feed_and_reloads_are_shared()
    {
        var module = Start(null);
        var told = new List<string>();
        module.Reload(() => told.Add("first"));
        module.Reload(() => told.Add("second"));
        Answer(Feed("a"), () => told.Count > 0);

        // One fetch from the start and one shared by both reloads. Both callbacks still run, in
        // the order of the calls.
        Assert.Equal(2, fetches.Count);
        Assert.Equal(["first", "second"], told);
        Assert.Equal(["a"], marks);
    }

    [Fact]
    public void Addresses_are_relative_to_the_feed_and_missing_members_are_empty()
    {
        // The null entry is dropped. Relative addresses are resolved against the folder of the
        // feed, so "../help" leaves news, while the visible link text stays as written.
        var feed = Parse("""{"newslist":[null,{"id":3,"imageUrl":"p/a.jpg","content":"{{img=p/b.jpg}}<link=\"../help\">../help</link>"}]}""");
        Assert.Equal(-1, feed.HighlightedId);
        Assert.Equal(
            new NewsData(3, "", "", "", "", "http://localhost/news/p/a.jpg",
                "{{img=http://localhost/news/p/b.jpg}}<link=\"http://localhost/help\">../help</link>"),
            Assert.Single(feed.NewsList));
        // A missing member of an entry becomes empty, but a missing list is an error.
        Assert.Throws<JsonException>(() => Parse("{}"));
    }

    [Fact]
    public void Links_to_a_joined_world_open_in_a_browser()
    {
        var feed = Parse(
            """{"newslist":[{"content":"{{img=a.jpg}}<link=../help>help</link>"}]}""", "https://0123abcd@friend.example:4254/news/en");
        // The picture keeps the scheme and the user part of the feed's address, whereas the link
        // changes to plain http without the user part. Both keep the port.
        Assert.Equal(
            "{{img=https://0123abcd@friend.example:4254/news/a.jpg}}<link=http://friend.example:4254/help>help</link>",
            feed.NewsList[0].Content);
    }

    /// <summary>
    /// The line behind a picture becomes a block of its own, while later lines stay together. A
    /// picture repeated directly after itself appears once, and a marker that is never closed
    /// remains text.
    /// </summary>
    [Theory]
    [InlineData("one\r\n{{img=a}} word\ntwo\nthree", "one|[a]|word|two\nthree")]
    [InlineData("{{img=a}}{{img=a}}{{img=b}}", "[a]|[b]")]
    [InlineData(" \n}} {{img=open", "}}|{{img=open")]
    public void Article_is_split_at_its_pictures(string content, string blocks) => Assert.Equal(
        blocks, string.Join('|', NewsFeed.ParseContent(content).Select(block => block.IsImage ? $"[{block.Value}]" : block.Value)));

    [Fact]
    public void Large_feed_has_a_limited_number_of_views()
    {
        Assert.Equal(100, Parse($$"""{"newslist":[{{string.Join(',', Enumerable.Repeat("{}", 10_000))}}]}""").NewsList.Count);
        // Doubled braces in the interpolated string stand for single ones, so i = 3 gives
        // {{img=3}}. The limit of 100 applies to blocks here and to entries above.
        Assert.Equal(100, NewsFeed.ParseContent(string.Concat(Enumerable.Range(0, 50_000).Select(i => $"{{{{img={i}}}}}"))).Count);
        Assert.Equal("x", Assert.Single(NewsFeed.ParseContent(new string('\n', 1_000_000) + "x")).Value);
    }

    private static NewsContainer Parse(string json, string address = "http://localhost/news/en") =>
        NewsFeed.Parse(new MemoryStream(Encoding.UTF8.GetBytes(json)), new Uri(address));

    private static NewsContainer Feed(params string[] groups) => new([.. groups.Select((group, id) => new NewsData(id, group, "", "", "", "", ""))]);

    /// <summary>
    /// Checks the order of a launch: the module stays uninitialized until the feed is answered, and
    /// the game start is signalled after that. The windows are cleared for each launch, but marks
    /// keeps its value until a module replaces it.
    /// </summary>
    private NewsModule Start(NewsContainer? feed)
    {
        var signalBus = new SignalBus();
        windows.Clear();
        signalBus.Subscribe<ShowWindow>(show => windows.AddRange(show.MultiContent));
        signalBus.Subscribe<ReplaceUnreadNotificationsEvent>(unread => marks = unread.IDs);
        var module = new NewsModule(this, new(preferences), new(new("", "", ""), "", OpensAtStart: true), this, signalBus);
        module.InitializeModule();
        Assert.False(module.Initialized);
        Answer(feed, () => module.Initialized);
        signalBus.Fire(new OnGameStarted());
        return module;
    }

    /// <summary>
    /// Completes the newest fetch, which must still be open because SetResult throws on a second
    /// call. The two frames give the module time to handle the result.
    /// </summary>
    private void Answer(NewsContainer? feed, Func<bool> isHandled)
    {
        fetches[^1].SetResult(feed);
        game.Frames(2);
        Assert.True(isHandled());
    }
}
