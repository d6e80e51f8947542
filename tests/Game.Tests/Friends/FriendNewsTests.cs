/*
 * Checks which friend invitations and gifts are announced by banners and badges. The class plays
 * the server itself: FriendNews sends its requests to SendApiRequest, which keeps the id, and
 * Receive fires a response with that id on the shared signal bus. Subscribers then count the
 * banners or badges that result. FriendNews has to be started before the first response, as there
 * is no request to answer until then.
 */
using MorvaneWorld.Friends;

namespace MorvaneWorld.Tests.Game.Friends;

public sealed class FriendNewsTests : IClientWorker
{
    private readonly SignalBus signalBus = new();
    private readonly NotificationQueue waiting = new();
    private readonly SettableTime time = new();
    private long lastRequest;

    [Fact]
    public void Repeated_invitations_are_announced_once_and_banners_do_not_pile_up()
    {
        var shown = 0;
        signalBus.Subscribe<ShowNotification>(banner =>
        {
            shown++;
            // Passes each banner on to a real queue, from which nothing is taken, so its length
            // shows whether banners pile up.
            waiting.Admit(banner.Data);
        });
        using var news = Start();

        Receive(7);
        // The empty response withdraws invitation 7 before it comes again. It must be remembered
        // through all three rounds, or each return would bring another banner.
        for (var withdrawal = 0; withdrawal < 3; withdrawal++)
        {
            Receive();
            Receive(7);
        }

        Assert.Equal(1, shown);
        Receive(7, 8);
        Receive(7, 8, 9);
        // Players 8 and 9 are new and bring the total to three banners, but only one is left
        // waiting in the queue.
        Assert.Equal((3, 1), (shown, waiting.Count));
    }

    [Fact]
    public void Next_start_announces_only_new_invitations_and_gifts()
    {
        using var game = new TestGame();
        using var folder = new TestFolder();
        // Shared by all four starts below, as it carries what has been announced from one
        // FriendNews to the next.
        using var preferences = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        var shown = new List<NotificationType>();
        signalBus.Subscribe<ShowNotification>(banner => shown.Add(banner.Data.Type));

        Assert.Equal([NotificationType.FriendPack, NotificationType.FriendInvite], BannersOfStart(inviter: 7, giver: 1));
        Assert.Empty(BannersOfStart(inviter: 7, giver: 1));
        // Invitations and gifts are remembered separately: inviter 8 is new, while the gift of
        // player 1 is already known and stays silent.
        Assert.Equal([NotificationType.FriendInvite], BannersOfStart(inviter: 8, giver: 1));
        Assert.Equal([NotificationType.FriendPack], BannersOfStart(inviter: 8, giver: 2));

        List<NotificationType> BannersOfStart(long inviter, long giver)
        {
            shown.Clear();
            // Disposed on return, so every call is one complete run of the game. The returned list
            // is shared and cleared by the next call, so it has to be checked before that.
            using var news = Start(preferences);
            Receive(new GetFriendsNotificationsResponse { Result = true, ReceivedInvites = [inviter], ReceivedPacks = [giver] });
            return shown;
        }
    }

    /// <summary>With 100,000 of them, the game did not respond any more.</summary>
    [Fact]
    public void Number_of_badges_is_limited()
    {
        var badges = 0;
        signalBus.Subscribe<RegisterClaimNotificationEvent<string>>(() => badges++);
        signalBus.Subscribe<RegisterUnreadNotificationEvent<string>>(() => badges++);
        using var news = Start();
        // The same players fill all three lists, and each list is limited on its own, hence the
        // factor 3 in the expected number.
        long[] players = [.. Enumerable.Range(1, 100_000)];
        var response = new GetFriendsNotificationsResponse
        {
            Result = true,
            ReceivedInvites = players,
            ReceivedPacks = players,
            SentInvitesAccepted = players,
        };

        Receive(response);
        // Nobody has requested this one.
        signalBus.Fire(new MethodMessage<GetFriendsNotificationsResponse>(lastRequest + 1, 0, response));

        Assert.Equal(3 * FriendBadges.MaxPlayers, badges);
    }

    /// <summary>
    /// Nothing is sent; the id is kept because a response is matched to its request by it.
    /// </summary>
    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true) => lastRequest = requestId;

    /// <summary>
    /// Without preferences, each start gets a fresh store and knows of no earlier announcements.
    /// </summary>
    private FriendNews Start(IPersistentDataController? preferences = null)
    {
        var news = new FriendNews(new(FriendsNotificationRequestFrequency: 0, TimeSpan.MaxValue), preferences ?? new FakeDataController(), this, time, signalBus);
        news.Start();
        return news;
    }

    private void Receive(params long[] inviters) =>
        Receive(new GetFriendsNotificationsResponse { Result = true, ReceivedInvites = inviters });

    private void Receive(GetFriendsNotificationsResponse response)
    {
        // Time moves on before the id is read, so a request sent during this step is the one that
        // gets answered.
        time.Advance(30);
        signalBus.Fire(new MethodMessage<GetFriendsNotificationsResponse>(lastRequest, 0, response));
    }
}
