/*
 * Polls the server for friend news and turns each answer into badges, banners and an event for the
 * open friend list. Start polls once and then lets the time updates trigger Poll, whose answer
 * arrives in OnNews. Badges are replaced on each successful answer, whereas banners depend on what
 * was announced before, which is kept partly in the preferences and partly in memory. Dispose ends
 * the polling by time.
 */
namespace MorvaneWorld.Friends;

/// <param name="FriendsNotificationRequestFrequency">Frames between two polls.</param>
/// <param name="MaxPollInterval">The maximum time between two polls, for low frame rates.</param>
public sealed record FriendsSettings(int FriendsNotificationRequestFrequency, TimeSpan MaxPollInterval);

/// <summary>Polls the server for invitations, packs and new friends, and shows them as badges and banners.</summary>
public sealed class FriendNews(
    FriendsSettings settings, IPersistentDataController preferences, IClientWorker client, ISyncedTimeSource time, SignalBus signalBus)
    : IDisposable
{
    /// <summary>An invitation can be withdrawn and repeated, which is no news.</summary>
    private readonly HashSet<long> announcedInviters = [];

    private GUIPanelIdentifier currentPanel;
    private int ticks;
    private DateTimeOffset polledAt;
    /// <summary>
    /// The last request sent, kept so that Poll does not queue another one while it is still
    /// waiting.
    /// </summary>
    private PendingRequest? request;

    /// <summary>Something has changed while the friend list is open.</summary>
    public event Action? ShownListOutdated;

    public FriendBadges Gifts { get; } = new(Keys.Preset.FriendNotifContainerIds, signalBus);

    public FriendBadges Invitations { get; } = new(Keys.Preset.FriendInviteNotifContainerIds, signalBus);

    public void Start()
    {
        signalBus.Subscribe<PanelOpenedSignal>(opened => currentPanel = opened.PanelIdentifier);
        time.TimeUpdatedEvent += OnTimeUpdated;
        Poll();
    }

    /// <summary>Requests the news now.</summary>
    public void Poll()
    {
        // Both limits restart even if no request is sent, so the next attempt comes after a full
        // interval.
        ticks = 0;
        polledAt = time.Now;
        // While there is no connection, one is enough.
        if (request is not { IsWaiting: true })
            request = client.Send<GetFriendsNotificationsResponse>(new GetFriendsNotificationsRequest(), signalBus, OnNews);
    }

    public void Dispose() => time.TimeUpdatedEvent -= OnTimeUpdated;

    private void OnTimeUpdated(object? sender, TimeUpdatedEventArgs now)
    {
        // Whichever limit is passed first makes a poll due. The comparison is strict: with a
        // frequency of 10, the 11th update polls. While the character panel is open the count goes
        // on, so an overdue poll follows at the first update after it has closed.
        var isDue = ++ticks > settings.FriendsNotificationRequestFrequency || now.Time - polledAt > settings.MaxPollInterval;
        if (isDue && currentPanel != GUIPanelIdentifier.Character)
            Poll();
    }

    private void OnNews(GetFriendsNotificationsResponse news)
    {
        if (!news.Result)
            return;
        // Replace runs before any banner is considered, so the badges match the answer even if
        // nothing is announced. Its result only tells whether the number has grown.
        var hasGifts = Gifts.Replace(news.ReceivedPacks);
        var hasInvitations = Invitations.Replace(news.ReceivedInvites);
        // IsNews stands first because it also saves the list, which must happen even if hasGifts
        // is false. If one of 3 packs is replaced by another player's, the number stays 3 and no
        // banner appears, but the new player is saved as known.
        if (IsNews("gifts", news.ReceivedPacks) && hasGifts)
            ShowBanner(Counted("NOTIFICATIONS/GIFTS", news.ReceivedPacks.Count), NotificationType.FriendPack);
        // Add returns true only for players not yet announced since the start. Count visits all of
        // them, whereas Any would stop at the first and leave the others unrecorded.
        if (IsNews("invitations", news.ReceivedInvites) && hasInvitations
            && news.ReceivedInvites.Take(FriendBadges.MaxPlayers).Count(announcedInviters.Add) > 0)
            ShowBanner(Counted("NOTIFICATIONS/NEW_FRIENDS", news.ReceivedInvites.Count), NotificationType.FriendInvite);
        foreach (var player in news.SentInvitesAccepted.Take(FriendBadges.MaxPlayers))
            signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>(Keys.Preset.FriendNotifContainerIds, FriendBadges.Key(player)));
        if (news.SentInvitesAccepted.Count > 0)
            ShowBanner(Texts.Translate("NOTIFICATIONS/FRIEND_ACCEPT"), NotificationType.NewFriend);
        if (currentPanel == GUIPanelIdentifier.Social && (hasGifts || hasInvitations || news.SentInvitesAccepted.Count > 0))
            ShownListOutdated?.Invoke();
    }

    /// <summary>Whether somebody is among those who wait for the first time, also since earlier starts.</summary>
    private bool IsNews(string kind, IReadOnlyList<long> players)
    {
        var key = $"announced_{kind}";
        var before = preferences.GetString(key).Split(' ');
        string[] now = [.. players.Take(FriendBadges.MaxPlayers).Select(FriendBadges.Key)];
        preferences.SaveKey(key, string.Join(' ', now));
        // With "12 15" saved and players 15 and 20 waiting, 20 remains and the result is true. The
        // saved list is replaced, not extended, so a player who leaves it and returns later counts
        // as new again.
        return now.Except(before).Any();
    }

    private static string Counted(string term, int count) =>
        LocalizationHelper.TranslateNestedTerms(LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, count), resolvePlurals: true);

    private void ShowBanner(string message, NotificationType type) => signalBus.SafeFire(new ShowNotification(new(message)
    {
        Type = type,
        Owner = GUIPanelIdentifier.Character,
        Property = NotificationProperties.Overridable | NotificationProperties.Overriding,
        ClickedAction = () =>
        {
            // The windows are closed first, so that this does not affect the panel opened next.
            signalBus.SafeFire(new CloseAllWindows());
            signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Social, new SocialPanelData()));
        },
    }));
}
