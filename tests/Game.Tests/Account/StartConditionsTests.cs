/*
 * Checks the conditions before a game starts, the request for a rating and which pages the game
 * opens or explains. The class itself plays the connection tester and the permission provider, so
 * HasNetwork decides the outcome of a connection test. Start builds the modules on the shared
 * popup, signal bus and store, and a case then acts as the player by calling OnAccept of the
 * popup's content. Answers come at once, so results can be checked right after a call.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Game.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.Account;

public sealed class StartConditionsTests : IConnectionTester, IPermissionProvider, IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly Preferences preferences;
    private readonly DevicePrefsDataController store;
    private readonly FakePopup popup = new();
    private readonly SignalBus signalBus = new();

    public StartConditionsTests()
    {
        preferences = new Preferences(folder.File("preferences.json"));
        store = new DevicePrefsDataController(preferences);
    }

    public bool HasNetwork { get; private set; } = true;

    public bool IsRunning => false;

    [Fact]
    public void Start_requires_consent_and_network()
    {
        HasNetwork = false;
        var module = Start();
        // The first popup asks for consent and has two links. Those after it concern the network
        // and have none, which tells them apart.
        Assert.Equal(2, popup.Content!.Links.Count);
        popup.Content.OnAccept();
        for (var attempt = 0; attempt < 2; attempt++)
        {
            Assert.Empty(popup.Content!.Links);
            popup.Content.OnAccept();
        }

        // The returned network alone changes nothing; the player has to accept once more to repeat
        // the test.
        HasNetwork = true;
        Assert.False(module.Initialized);
        popup.Content!.OnAccept();
        Assert.True(module.Initialized);
        Assert.False(popup.IsShowing);
    }

    /// <summary>
    /// Consent is given at second 0 and the clock then stands at 500. A change at -100 is covered
    /// by the consent, one at 100 is not, and one at 1000 lies in the future and is not asked about
    /// yet.
    /// </summary>
    [Theory]
    [InlineData(-100, false)]
    [InlineData(100, true)]
    [InlineData(1000, false)]
    public void Changed_terms_must_be_accepted_again(int changedAfterConsent, bool isAsked)
    {
        Start();
        popup.Content!.OnAccept();
        var consent = game.UtcNow.ToUnixTimeSeconds();
        game.UtcNow = game.UtcNow.AddSeconds(500);
        var isDone = false;
        signalBus.Subscribe<PostUpdatePrivacyPolicyAcquiredSignal>(() => isDone = true);

        signalBus.Fire(new PrivacyPolicyUpdatedSignal(consent + changedAfterConsent));
        Assert.Equal((isAsked, !isAsked), (popup.IsShowing, isDone));
        if (isAsked)
            popup.Content!.OnAccept();
        Assert.True(isDone);

        // The second consent, given at 500, is later than the change, so the same news must not
        // ask again.
        signalBus.Fire(new PrivacyPolicyUpdatedSignal(consent + changedAfterConsent));
        Assert.False(popup.IsShowing);
    }

    [Fact]
    public void Rating_is_requested_after_five_counted_starts()
    {
        var invited = new List<int>();
        for (var start = 1; start <= 12; start++)
        {
            // Hides the field on purpose: with a new bus for every start, modules of earlier
            // starts hear nothing. Only the preferences last from start to start and carry the
            // count.
            var signalBus = new SignalBus();
            var facts = new MockFactDatabaseModule(signalBus);
            // Starts during the tutorial do not count.
            facts.ApplyFact(FactDatabaseKeys.TUTORIAL_FINISHED, start == 1 ? 0 : 1);
            game.Host.OpenPage = _ =>
            {
                invited.Add(start);
                return true;
            };
            var system = new DesktopSystemBridge(new Uri("https://morvane.example"), areOwnPages: true, new DataFolder(folder.Path), Texts(), signalBus);
            new RateGameModule(new RateGameSettings(5), facts, preferences, system, signalBus).InitializeModule();
            // Sent twice, since a repeated signal must count neither as another start nor as
            // another invitation.
            signalBus.Fire(new SafetyReminderEndedSignal());
            signalBus.Fire(new SafetyReminderEndedSignal());
        }

        // Start 1 is in the tutorial, 2 to 6 are the five counted ones and 7 invites. Starts 8 to
        // 12 would be five more, but there is no second invitation.
        Assert.Equal([7], invited);
    }

    [Fact]
    public void Rating_without_a_browser_leaves_the_player_and_the_clipboard_alone()
    {
        var notifications = 0;
        signalBus.Subscribe<ShowNotification>(() => notifications++);
        game.Host.OpenPage = _ => false;
        game.Host.Input.Clipboard.Text = "kept";

        // Unlike OpenPage of the signal bus, a failed rating page gives no notification and copies
        // nothing, as the player did not ask for it.
        new DesktopSystemBridge(new Uri("https://morvane.example"), areOwnPages: true, new DataFolder(folder.Path), Texts(), signalBus).OpenAppRatingPage();

        Assert.Equal((0, "kept"), (notifications, game.Host.Input.Clipboard.Text));
    }

    /// <summary>They are pages of the joined server, which can offer any program.</summary>
    [Theory]
    [InlineData(true, "COMMON/UPDATE", 1)]
    [InlineData(false, "", 0)]
    public void Game_leads_to_its_own_pages_only(bool areOwnPages, string button, int opened)
    {
        var pages = 0;
        // Counts the opened pages and always reports success.
        game.Host.OpenPage = _ => ++pages > 0;
        var system = new DesktopSystemBridge(new Uri("https://morvane.example"), areOwnPages, new DataFolder(folder.Path), Texts(), signalBus);

        system.OpenAppRatingPage();

        Assert.Equal(opened, pages);
        // Without own pages the button has no text, so the update request offers nothing to open.
        // The icon is only passed on, so null will do.
        Assert.Equal(button, UpdateRequest.Content(system, icon: null!).AcceptText);
    }

    /// <summary>
    /// Files and mail links without a plain address, such as those with &amp; or %27 in it, are
    /// only reported. An otherwise valid mail link is copied without its query, which could name a
    /// file to attach. Web addresses are copied whole.
    /// </summary>
    [Theory]
    [InlineData("file:///etc/passwd", "NOTIFICATIONS/NO_PAGE", "")]
    [InlineData("mailto:?to=maud@morvane.example&attach=/etc/passwd", "NOTIFICATIONS/NO_PAGE", "")]
    [InlineData("mailto:maud@morvane.example?attach=/etc/passwd", "NOTIFICATIONS/PAGE_COPIED", "mailto:maud@morvane.example")]
    [InlineData("mailto:maud&attach=%2Fetc%2Fpasswd@morvane.example", "NOTIFICATIONS/NO_PAGE", "")]
    [InlineData("mailto:maud%27,attachment=%27%2Fetc%2Fpasswd@morvane.example", "NOTIFICATIONS/NO_PAGE", "")]
    [InlineData("https://morvane.example/", "NOTIFICATIONS/PAGE_COPIED", "https://morvane.example/")]
    public void Unopened_page_is_explained_and_only_web_addresses_are_copied(string address, string message, string copied)
    {
        var notifications = new List<string>();
        signalBus.Subscribe<ShowNotification>(shown => notifications.Add(shown.Data.Message));
        game.Host.OpenPage = _ => false;

        signalBus.OpenPage(address);

        Assert.Equal([message], notifications);
        Assert.Equal(copied, game.Host.Input.Clipboard.Text);
    }

    /// <summary>
    /// Calls back before returning, so a popup's OnAccept has already led to the next state when it
    /// ends.
    /// </summary>
    public void RunTest(IReadOnlyList<ConnectionTestTarget> targets, Action<bool> testResultCallback) => testResultCallback(HasNetwork);

    public void RunTestWithKnownHosts(Action<bool> testResultCallback) => testResultCallback(HasNetwork);

    public void GetPermission(Permission permission, Action<bool> onPermissionChecked) => onPermissionChecked(false);

    public PermissionState GetPermissionState(Permission permission) => PermissionState.Denied;

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    private PreGameConditionsModule Start()
    {
        // The settings are initialised before the module that receives them. Both share the store,
        // where consent is kept, and the signal bus, through which changed terms arrive.
        var settings = new SettingsModule(
            [new QualityTier { Name = "only" }], new DefaultSettings(), new GraphicsChipDetector(() => ""), store, signalBus);
        settings.InitializeModule();
        var module = new PreGameConditionsModule(
            new PreGameIcons(null!, null!), new PrivacyPolicySettings("terms", "privacy", "help"), popup, settings, store, this, this, signalBus);
        module.InitializeModule();
        return module;
    }

    private static Texts Texts() =>
        new([new("en", "English")],
            new Dictionary<string, IReadOnlyDictionary<string, string>> { ["en"] = new Dictionary<string, string>() });
}
