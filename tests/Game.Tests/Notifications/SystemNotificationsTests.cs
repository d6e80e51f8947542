/*
 * Checks which notifications become banners, which only draw attention to the window, and what a
 * click on a banner opens. Start plays one launch of the game: it builds a new bus and module over
 * the folder and permissions of the fixture, so a later module finds what an earlier one stored.
 * Game frames move the clock that Schedule counts from, and shown gathers the banners of all
 * launches.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Alchemy;
using MorvaneWorld.Notifications;

namespace MorvaneWorld.Tests.Game.Notifications;

public sealed class SystemNotificationsTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly PermissionProvider permissions = new();
    private readonly List<HeadsUpNotificationData> shown = [];
    private SignalBus signalBus = new();
    private SystemNotificationsModule module = null!;

    public SystemNotificationsTests() => Start();

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Only_notifications_due_while_closed_are_shown_as_banners()
    {
        var flashes = 0;
        game.Host.RequestAttention = () => flashes++;
        Schedule(1, "while he plays", 2);
        Schedule(2, "while he is away", 10);
        Schedule(3, "cancelled", 10);
        Schedule(4, "after the end", 200);
        Schedule(4, "after the end, again", 100);
        module.CancelNotification(3);

        game.Frames(5, 1);
        Assert.Equal(1, flashes);
        game.Frame(60);
        Assert.Equal(2, flashes);
        Assert.Empty(shown);

        // Without ticks the module is as good as closed. The clock then passes 200 seconds, when
        // both entries with id 4 would be due, so a single banner proves that the second replaced
        // the first.
        game.Host.Ticks.Remove(module);
        game.Frame(300);
        Start();
        game.Frames(2);
        Assert.Equal("Ready: after the end, again", Assert.Single(shown).Message);
        Assert.False(File.Exists(folder.File("notifications.bin")));
    }

    [Theory]
    [InlineData("""{"Panel":4,"IntentData":"Items"}""", true, AlchemyTab.Items)]
    [InlineData("""{"Panel":4,"IntentData":"Cellar"}""", true, null)]
    [InlineData("""{"Panel":7,"IntentData":"Items"}""", false, null)]
    [InlineData("nonsense", false, null)]
    [InlineData("", false, null)]
    public void Notification_opens_only_the_workshop(string customData, bool opens, AlchemyTab? tab)
    {
        var opened = new List<OpenPanelSignal>();
        signalBus.Subscribe<OpenPanelSignal>(opened.Add);
        // A notification without a time is shown as a banner within a few frames.
        module.ScheduleNotification(module.CreateNotification("Ready", "", null, customData));
        game.Frames(3);
        Assert.Single(shown).ClickedAction!();

        Assert.Equal(opens, opened.Count == 1);
        // The tab is null both when no panel opens and when the panel opens without a known tab;
        // the check of the count above tells them apart.
        Assert.Equal(tab, (opened.SingleOrDefault()?.AdditionalData as AlchemyPanelData)?.ShowTab);
    }

    [Fact]
    public void Notifications_need_permission_and_a_signed_in_player()
    {
        permissions.SetPermissionState(PermissionState.Denied);
        Schedule(1, "unwanted", 10);
        permissions.SetPermissionState(PermissionState.Granted);
        Schedule(2, "somebody else's", 10);
        signalBus.Fire(new SuccessfulLogout());
        game.Frame(60);
        Assert.Empty(shown);
    }

    private void Schedule(int id, string body, double seconds)
    {
        var notification = module.CreateNotification("Ready", body, game.Host.Clock.UtcNow.UtcDateTime.AddSeconds(seconds), "");
        // Set by hand so that a test can cancel an entry or schedule the same id twice.
        notification.Id = id;
        module.ScheduleNotification(notification);
    }

    private void Start()
    {
        signalBus = new SignalBus();
        // Subscribed before the module starts, because banners may come with the first frame.
        signalBus.Subscribe<ShowNotification>(signal => shown.Add(signal.Data));
        module = new SystemNotificationsModule(new DataFolder(folder.Path), permissions, signalBus);
        module.InitializeModule();
        signalBus.Fire(new OnGameStarted());
        game.Host.Ticks.Add(module);
        game.Frame();
    }
}
