/*
 * Keeps the server's friend list in memory and turns player actions into server requests. A
 * response handler patches the affected FriendProxy or asks for a new list, then raises
 * FriendUpdatedEvent or AllFriendsUpdatedEvent, from which the panels redraw. OnFriends replaces
 * the dictionary, the player's own id and the two news sets together, so they describe the same
 * response. InitializeModule has to run first, because it subscribes to the signals for game
 * start, focus and invitation links. The game start then sends a waiting referral and the first
 * list request.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;
using MorvaneWorld.Story;

namespace MorvaneWorld.Friends;

public sealed class FriendsModule(
    IClientWorker client,
    ISyncedTimeSource time,
    IPlayerInventory inventory,
    IIntStorage<Pack> packs,
    IFactDatabaseModule facts,
    FriendNews news,
    SignalBus signalBus) : IModule, IFriendsModule
{
    private readonly Dictionary<long, FriendProxy> friends = [];
    /// <summary>
    /// Stays true once the game has started. Until then a link is just kept in pendingCode.
    /// </summary>
    private bool isGameStarted;
    private bool isFocused = true;
    /// <summary>
    /// Code from an invitation link that has not been sent yet, or empty if there is none. A later
    /// link overwrites an earlier one that is still waiting.
    /// </summary>
    private string pendingCode = "";

    public event EventHandler? AllFriendsUpdatedEvent;

    public event EventHandler<FriendUpdatedEventArgs>? FriendUpdatedEvent;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.FriendsModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/FRIENDS";

    public long MyPlayerId { get; private set; }

    public string MyCode => MyPlayerId == 0 ? "" : FriendIdFormatting.GetFormattedShuffledId(MyPlayerId);

    public IReadOnlyDictionary<long, FriendProxy> FriendProxies => friends;

    public string InvitationLink => DeeplinkUtils.CreateInviteLink(FriendIdFormatting.ShuffleId(MyPlayerId));

    public void InitializeModule()
    {
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        // The link and the focus can arrive in either order, so both handlers try to follow the
        // link, and whichever completes the condition sends the request.
        signalBus.Subscribe<ApplicationFocus>(focus =>
        {
            isFocused = focus.Value;
            FollowLinkIfPlaying();
        });
        signalBus.Subscribe<DeeplinkFriendInviteSignal>(link =>
        {
            pendingCode = link.Value;
            FollowLinkIfPlaying();
        });
        // Attached before Start, so that a report raised during Start would already reach
        // RefreshList.
        news.ShownListOutdated += RefreshList;
        news.Start();
        Initialized = true;
    }

    public void UpdateFriendsData() => Send<GetFriendsResponse>(new GetFriendsRequest(), OnFriends);

    /// <summary>
    /// Calls the client directly, because blocking depends on silent here, while Send fixes it to
    /// true.
    /// </summary>
    public void AddFriend(long playerId, bool silent) =>
        client.Send<AddFriendResponse>(new AddFriendRequest(playerId), signalBus, OnInvited, blockInput: !silent);

    public void AddFriendFromShuffledId(string code, bool silent) => AddFriend(FriendIdFormatting.GetOriginalId(code), silent);

    public void AcceptFriendRequest(long playerId) =>
        Send<AcceptFriendInvitationResponse>(new AcceptFriendInvitationRequest(playerId), response =>
        {
            if (!response.Result)
                OnRefused();
            // The list may have been replaced while the request was pending. If the entry is gone
            // or no longer an open invitation, there is nothing to patch, and no event is raised.
            if (!response.Result || friends.GetValueOrDefault(playerId) is not { FriendData.Status: FriendStatus.FriendRequestReceived } friend)
                return;
            // The status has to change before the event, because FriendsPanel and the drawers
            // select their rows by it when they rebuild.
            friend.FriendData.UpdateStatus(FriendStatus.FriendRequestAccepted);
            news.Invitations.Remove(playerId);
            FriendUpdatedEvent?.Invoke(this, new(friend, AcceptedInvitation: true));
            signalBus.SafeFire(new UniversalEvent(EventNames.FriendAcceptedAddRequest));
            // A new friend may already have sent a pack. Without an update their row would offer to send one, which the server refuses.
            UpdateFriendsData();
        });

    public void RejectFriendInvitation(long playerId) => Send<RejectFriendInvitationResponse>(
        new RejectFriendInvitationRequest(playerId), response => OnRemoved(response.Result, playerId, EventNames.FriendRejectedAddRequest));

    public void DeleteFriend(long playerId) => Send<DeleteFriendResponse>(
        new DeleteFriendRequest(playerId), response => OnRemoved(response.Result, playerId, EventNames.FriendDeletedFriend));

    public void OpenGift(long playerId) => Send<OpenPackResponse>(new OpenPackRequest(playerId), OnOpened);

    public void SendGift(int packType, long playerId) => Send<SendPackResponse>(new SendPackRequest(packType, playerId), response =>
    {
        // Without an entry there is no proxy to patch, so this case takes the same path as a
        // refusal and fetches the list again.
        if (!response.Result || !friends.TryGetValue(playerId, out var friend))
        {
            OnRefused();
            return;
        }

        // The pack leaves the local inventory only after the server has accepted it, so a refused
        // gift costs nothing.
        inventory.OwnedPacks.Remove(packType, 1);
        // Both values are set before the event, because the friend's row redraws from this same
        // proxy as soon as it is raised.
        friend.FriendData.UpdateSentPackClaimStatus(false);
        friend.FriendData.UpdateSentPackDays(time.UnixDays);
        FriendUpdatedEvent?.Invoke(this, new(friend));
        signalBus.SafeFire(
            new UniversalEvent(EventNames.FriendSentPackage, LongMap: new Dictionary<string, long> { ["package_id"] = packType }));
    });

    public void TryAddFriendByReferral()
    {
        // While the tutorial is unfinished the code stays in pendingCode, and the next link or
        // return of the focus tries again.
        if (pendingCode.Length == 0 || facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 1)
            return;
        AddFriendFromShuffledId(pendingCode, silent: true);
        // Cleared without waiting for the answer. Otherwise the next focus change would send the
        // same invitation again.
        pendingCode = "";
    }

    private void Send<TResponse>(IMethodMessageRequest request, Action<TResponse> onResponse) where TResponse : IMethodMessageResponse =>
        client.Send(request, signalBus, onResponse, blockInput: true);

    /// <summary>Unlike <see cref="UpdateFriendsData"/> it does not block input.</summary>
    private void RefreshList() => client.Send<GetFriendsResponse>(new GetFriendsRequest(), signalBus, OnFriends);

    private void OnGameStarted()
    {
        isGameStarted = true;
        // A link that arrived before the start is followed here, without the focus check of
        // FollowLinkIfPlaying.
        TryAddFriendByReferral();
        UpdateFriendsData();
    }

    private void FollowLinkIfPlaying()
    {
        if (isFocused && isGameStarted)
            TryAddFriendByReferral();
    }

    /// <summary>
    /// Handles the answer to both the blocking and the quiet list request. The proxies are created
    /// anew, so one kept from before is no longer the one in the dictionary and does not receive
    /// later updates.
    /// </summary>
    private void OnFriends(GetFriendsResponse response)
    {
        friends.Clear();
        // The indexer lets the last entry win if an id occurs twice, where Add would throw.
        foreach (var data in response.Friends)
            friends[data.PlayerId] = new FriendProxy(data, time);
        // Replacing the sets also drops gifts and invitations that were dealt with elsewhere,
        // since they are missing from the new response.
        news.Gifts.Replace(response.Friends.Where(data => !data.ReceivedPackClaimed).Select(data => data.PlayerId));
        news.Invitations.Replace(
            response.Friends.Where(data => data.Status == FriendStatus.FriendRequestReceived).Select(data => data.PlayerId));
        MyPlayerId = response.CurrentPlayerId;
        // Raised last, because handlers read the new entries and also MyCode, which depends on
        // MyPlayerId.
        AllFriendsUpdatedEvent?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>
    /// A failure is reported at once. A success is reported after a second request, since the
    /// wording depends on the new list.
    /// </summary>
    private void OnInvited(AddFriendResponse response)
    {
        if (!response.Result)
        {
            ShowResult("FAIL");
            return;
        }

        signalBus.SafeFire(new UniversalEvent(EventNames.FriendSentAddRequest));
        // If the other player had already sent an invitation, this one has created the friendship. Only the list tells.
        client.Send<GetFriendsResponse>(new GetFriendsRequest(), signalBus, list =>
        {
            // Has to run before the lookup, which reads the dictionary that this call fills.
            OnFriends(list);
            // If the id is missing from the list, the status is null and compares as unequal, so
            // the popup shows the SUCCESS text.
            var isFriend = friends.GetValueOrDefault(response.First)?.FriendData.Status == FriendStatus.FriendRequestAccepted;
            ShowResult(isFriend ? "FRIENDS" : "SUCCESS");
        });
    }

    /// <summary>What the player saw was out of date, for example because they also play on another device.</summary>
    private void OnRefused()
    {
        ShowResult("FAIL");
        RefreshList();
    }

    /// <summary>
    /// Shared by rejecting an invitation and deleting a friend. Unlike OnRefused, a failure here
    /// refreshes the list without a popup.
    /// </summary>
    private void OnRemoved(bool isSuccess, long playerId, string eventName)
    {
        // The other player was first.
        if (!isSuccess)
            RefreshList();
        // Takes the proxy out before the event, so that rebuilt lists no longer contain it, but
        // keeps it for the pack check and the event arguments.
        if (!isSuccess || !friends.Remove(playerId, out var friend))
            return;
        news.Gifts.Remove(playerId);
        // The server returns a pack that the friend has not opened.
        if (!friend.FriendData.SentPackClaimed)
            inventory.RequestInventorySynchronization();
        FriendUpdatedEvent?.Invoke(this, new(friend, Deleted: true));
        signalBus.SafeFire(new UniversalEvent(eventName));
    }

    private void OnOpened(OpenPackResponse response)
    {
        if (!response.Result || !friends.TryGetValue(response.FriendId, out var friend))
        {
            OnRefused();
            return;
        }

        // Even if the player quits now, their next pack is news at the next start.
        news.Poll();
        // Stays null if the item cannot be added or the pack type is unknown. The analytics event
        // is then sent without ids.
        Dictionary<string, long>? parameters = null;
        if (inventory.TryAddItem((ItemTypeIds)response.TypeId, response.ItemId, response.Amount, out var item)
            && packs.TryGetValue(friend.FriendData.ReceivedPackType, out var pack))
        {
            signalBus.SafeFire(new ShowWindow(new ItemClaimWindowData(pack, item, response.Amount, bigOpenSfx: false), hideCurrentWindow: true));
            friend.FriendData.UpdateReceivedPackClaimStatus(true);
            // The gift leaves the news and is marked as claimed before the event, so the redrawn
            // row no longer offers to open it.
            news.Gifts.Remove(friend.PlayerId);
            FriendUpdatedEvent?.Invoke(this, new(friend));
            parameters = new() { ["item_id"] = item.Id, ["package_id"] = pack.Id };
        }

        signalBus.SafeFire(new UniversalEvent(EventNames.FriendOpenedPackage, LongMap: parameters));
    }

    /// <summary>
    /// The outcome becomes part of the text keys: FAIL leads to FAIL_TITLE and FAIL_DESCRIPTION. A
    /// new outcome therefore needs both texts.
    /// </summary>
    private void ShowResult(string outcome)
    {
        // An invitation link can be opened during a fight.
        var popup = new TitleDescriptionButtonPopupTemplateWindow.Content { ShowableDuringEnviro = false };
        // AcceptButton is added twice, first with its caption and then with its action.
        popup.Add(PopupProperty.Header, Texts.Translate($"UI/POPUP/FRIEND_INVITE/{outcome}_TITLE"))
            .Add(PopupProperty.Text01, Texts.Translate($"UI/POPUP/FRIEND_INVITE/{outcome}_DESCRIPTION"))
            .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/OK"))
            .Add(PopupProperty.AcceptButton, () => signalBus.SafeFire(new CloseWindow(popup)));
        signalBus.SafeFire(new ShowWindow(popup, hideCurrentWindow: true));
    }
}
