/*
 * Checks how unread and claim marks are counted on badges, saved to files and loaded again. Start
 * builds a fresh signal bus and module over the same folder and preferences, which stands for a
 * restart of the game. Marks go in through the module or as signals, and the nested View records
 * the branch that it is handed as a badge. Saving happens on a tick or on suspension, so a test
 * has to cause one of them before it restarts.
 */
namespace MorvaneWorld.Tests.Game.Ui;

public sealed class BadgeTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly IPersistentDataController data;
    /// <summary>
    /// Start replaces this together with the module, so a view registered earlier hears nothing
    /// from the new module and a test has to register another.
    /// </summary>
    private SignalBus signalBus = null!;
    private NotificationModule module = null!;

    public BadgeTests()
    {
        data = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        Start();
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Badge_counts_the_unread_items_below_it()
    {
        View<UnreadNotification> main = new("Main"), items = new("Main", "Alchemy", "Items"), friends = new("Main", "Social");
        foreach (var view in new[] { main, items, friends })
            signalBus.Fire(new RegisterUnreadNotificationContainer(view));

        module.RegisterUnread("Main.Alchemy.Items", "owl_tea");
        module.RegisterUnread("Main.Alchemy.Brewer", "1");
        // Main counts both marks below it, Items only its own, and Social lies on another branch.
        Assert.Equal((2, 1, 0), (main.Count, items.Count, friends.Count));

        // The key differs in case from the registered one and still clears it. The mark in Brewer
        // remains, so Main drops from 2 to 1.
        module.RegisterRead("Main.Alchemy.Items", "OWL_TEA");
        Assert.Equal((1, 0, 0), (main.Count, items.Count, friends.Count));
        // The read item no longer counts but is still listed in the branch.
        Assert.True(Assert.Single(items.Branch!.GetAllChildren()).ShouldClear("owl_tea"));
    }

    [Fact]
    public void Persistent_marks_survive_a_restart()
    {
        module.RegisterUnread("Main.Alchemy", "new");
        module.RegisterUnread("Main.Alchemy", "seen");
        module.RegisterRead("Main.Alchemy", "seen");
        module.RegisterClaim("Contract", "for now");
        signalBus.Fire(new RegisterClaimNotificationEvent<string>(["Contract", "Daily"], "kept", IsPersistent: true));

        // Repeating the cycle shows that loaded marks are saved again, neither lost nor doubled.
        // The read mark and the claim without IsPersistent are gone from the first restart on.
        for (var start = 0; start < 3; start++)
        {
            module.OnApplicationSuspended();
            Start();
            Assert.Equal(["new"], Unread().Branch!.GetAllChildren().Select(item => item.Value));
            Assert.Equal(["kept"], Claims().GetAllChildren().Select(item => item.Value));
            Assert.NotNull(Claims().TryGetBranch("Daily"));
        }

        module.RegisterRead("Main.Alchemy", "new");
        module.OnApplicationSuspended();
        // With no unread mark left the file itself is removed, while the claims keep theirs.
        Assert.False(File.Exists(folder.File("unread.txt")));
        Assert.True(File.Exists(folder.File("claims.txt")));
    }

    [Fact]
    public void Marks_of_an_earlier_run_are_read_but_not_those_of_another_player()
    {
        // Only the first line yields a mark. The other two are skipped without spoiling it.
        File.WriteAllText(folder.File("unread.txt"), "//Game/Main/Alchemy/Items/owl_tea\nnonsense\n//x\n");
        Start();
        Assert.Equal(1, Unread().Count);

        // Without this key the next start counts as a first launch, and the marks found on disk
        // are not taken over.
        data.ClearKey(SettingsProperty.IS_NOT_FIRST_LAUNCH);
        Start();
        Assert.Equal(0, Unread().Count);
    }

    [Fact]
    public void Removed_badge_does_not_affect_others()
    {
        View<UnreadNotification> first = new("Main"), second = new("Main");
        signalBus.Fire(new RegisterUnreadNotificationContainer(first));
        signalBus.Fire(new RegisterUnreadNotificationContainer(second));
        signalBus.Fire(new UnregisterUnreadNotificationContainer(first));

        module.RegisterUnread("Main", "x");
        // The first view keeps the single update from its own registration, while the second goes
        // on receiving them.
        Assert.Equal((1, 3), (first.Updates, second.Updates));
    }

    /// <summary>
    /// The keys contain a slash, a line break with a trailing space, and a literal %2F, which could
    /// be mistaken for the separators or escapes of the saved text. A crash is a restart without
    /// suspension, so the tick alone has to save.
    /// </summary>
    [Theory]
    [InlineData("a/b")]
    [InlineData("two\nlines ")]
    [InlineData("100%2F")]
    public void Any_key_survives_a_crash_and_can_be_cleared(string key)
    {
        module.RegisterUnread("Main", key);
        module.Tick();
        Start();
        var view = Unread();
        Assert.Equal(1, view.Count);

        module.RegisterRead("Main", key);
        Assert.Equal(0, view.Count);
    }

    [Fact]
    public void Marks_are_saved_later_after_a_write_error()
    {
        // A folder in place of the file makes writing fail.
        Directory.CreateDirectory(folder.File("unread.txt"));
        module.RegisterUnread("Main", "owl_tea");
        game.Frame();
        module.Tick();
        game.Frame();
        module.Tick();
        // Two ticks follow the failure but only one warning is logged, since the next attempt has
        // to wait. After 20 more seconds a tick saves the mark.
        Assert.Equal(LogLevel.Warning, Assert.Single(game.Log).Level);

        Directory.Delete(folder.File("unread.txt"));
        game.Frame(seconds: 20);
        module.Tick();
        Start();
        Assert.Equal(1, Unread().Count);
    }

    private void Start()
    {
        signalBus = new SignalBus();
        module = new NotificationModule(new DataFolder(folder.Path), data, signalBus);
        module.InitializeModule();
    }

    private View<UnreadNotification> Unread()
    {
        var view = new View<UnreadNotification>("Main");
        // The module answers a registration at once through OnUpdate, so the view already has its
        // branch when it is returned.
        signalBus.Fire(new RegisterUnreadNotificationContainer(view));
        return view;
    }

    private Branch<ClaimNotification> Claims()
    {
        Branch<ClaimNotification>? answer = null;
        using var listening = signalBus.Subscribe<SendUnclaimedNotificationBranch>(signal => answer = signal.Value);
        // The reply is fired while this call runs, so answer is set before the subscription ends.
        // Without a reply the method would return null.
        signalBus.Fire(new GetUnclaimedNotification(["Contract"]));
        return answer!;
    }

    private sealed class View<TItem>(params string[] path) : IContainer<TItem>
        where TItem : Notification
    {
        public IReadOnlyList<string> IDs => path;

        public Branch<TItem>? Branch { get; private set; }

        public int Updates { get; private set; }

        /// <summary>
        /// Reads the branch live, so the count also changes between updates. It is 0 before the
        /// first one.
        /// </summary>
        public int Count => Branch?.GetChildrenCount() ?? 0;

        public void OnUpdate(Branch<TItem> branch)
        {
            Branch = branch;
            Updates++;
        }
    }
}
