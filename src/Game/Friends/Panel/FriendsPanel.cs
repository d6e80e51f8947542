/*
 * Shows the accepted friends, those with something to do first, and opens three of the drawers by
 * signals. OnShow subscribes to the friend and inventory events and requests the list, whose
 * arrival leads to Rebuild. Later changes to one friend either rebuild the list or redraw that
 * friend's row. OnHide ends the subscriptions and clears the marks of new friends, and isShown
 * keeps showing and hiding paired.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Friends;

/// <summary>The friend list with its three buttons. Requests the list from the server whenever it is shown.</summary>
public sealed class FriendsPanel : SubPanel, IContainer<UnreadNotification>
{
    [Inject] private IFriendsModule friends = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private SignalBus signalBus = null!;
    /// <summary>
    /// Marks of new friends, delivered through OnUpdate. Null before that and again after OnHide,
    /// and IsNew then returns false.
    /// </summary>
    private Branch<UnreadNotification>? newFriends;
    private bool isShown;

    public required Button AddButton { get; init; }

    public required Button ManageButton { get; init; }

    public required Button InvitesButton { get; init; }

    public required FriendsScroll List { get; init; }

    public required Label PackCount { get; init; }

    public required SceneObject NoFriends { get; init; }

    /// <summary>The explanation in <see cref="NoFriends"/>.</summary>
    public required Label NoFriendsNote { get; init; }

    public IReadOnlyList<string> IDs => Keys.Preset.FriendNotifContainerIds;

    public override void OnInitialize()
    {
        AddButton.OnClick(() => signalBus.Fire(new ToggleAddFriendPanelSignal(true)));
        ManageButton.OnClick(() => signalBus.Fire(new ToggleManageFriendsPanelSignal(true)));
        InvitesButton.OnClick(() => signalBus.Fire(new ToggleFriendInvitesPanelSignal(true)));
        // A new day can allow another pack to be sent, which changes the groups. This subscription
        // also lasts while the panel is hidden, so Rebuild checks isShown.
        signalBus.Subscribe<NewDaySignal>(Rebuild);
    }

    public override void OnShow(object? data)
    {
        // Showing the panel twice in a row would otherwise attach the handlers twice and run them
        // twice per event.
        if (isShown)
            return;
        isShown = true;
        NoFriends.ActiveSelf = false;
        // Disabled until the requested list shows whether there is anything to manage or answer.
        ManageButton.Interactable = InvitesButton.Interactable = false;
        friends.AllFriendsUpdatedEvent += OnAllUpdated;
        friends.FriendUpdatedEvent += OnFriendUpdated;
        inventory.OwnedPacks.Updated += ShowPackCount;
        ShowPackCount();
        signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
        // Requested last, when the handlers that show the answer are attached.
        friends.UpdateFriendsData();
    }

    public override void OnHide()
    {
        if (!isShown)
            return;
        StopListening();
        List.ClearData();
        signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
        // Closing the list counts as having seen the new friends, so their visible marks are
        // removed. ToList copies them first, because removing marks may change the branch during
        // the loop.
        foreach (var mark in newFriends?.GetAllChildren().Where(mark => mark.IsVisible).ToList() ?? [])
            signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(IDs, mark.Value));
        newFriends = null;
    }

    public override void OnClose() => OnHide();

    public void OnUpdate(Branch<UnreadNotification> branch) => newFriends = branch;

    /// <summary>Whether this friend has accepted the player's invitation since the list was last opened.</summary>
    public bool IsNew(FriendProxy friend) => newFriends?.Get(friend.ID)?.IsVisible ?? false;

    protected override void OnDestroyed() => StopListening();

    /// <summary>
    /// May run on hiding and again on destruction, since removing a handler that is not attached
    /// has no effect.
    /// </summary>
    private void StopListening()
    {
        isShown = false;
        friends.AllFriendsUpdatedEvent -= OnAllUpdated;
        friends.FriendUpdatedEvent -= OnFriendUpdated;
        inventory.OwnedPacks.Updated -= ShowPackCount;
    }

    private void OnAllUpdated(object? sender, EventArgs none) => Rebuild();

    private void OnFriendUpdated(object? sender, FriendUpdatedEventArgs update)
    {
        // These changes add or remove a row, so redrawing one is not enough.
        if (update.Deleted || update.AcceptedInvitation)
        {
            Rebuild();
            return;
        }

        // The list is not sorted again, because the player has just pressed this row.
        List.ForEachSlot<FriendSlot>((slot, friend) =>
        {
            if (friend == update.FriendProxy)
                slot.SetData(update.FriendProxy, slot.DataIndex);
            return true;
        });
    }

    private void Rebuild()
    {
        if (!isShown)
            return;
        // Lower groups come first: 0 has a pack to open, 1 can be sent a pack, and 2 has to wait.
        // The first match decides.
        List.Show(friends, FriendStatus.FriendRequestAccepted, friend => friend.GiftReceived ? 0 : friend.CanSendGift ? 1 : 2);
        NoFriends.ActiveSelf = List.Count == 0;
        // With no friends but an open invitation, the note points to the invitations instead of
        // saying that there are no friends.
        var isInvited = friends.FriendProxies.Values.Any(friend => friend.FriendData.Status == FriendStatus.FriendRequestReceived);
        NoFriendsNote.Text = Texts.Translate("UI/PANELS/FRIENDS/" + (isInvited ? "ONLY_INVITATIONS" : "NO_FRIENDS"));
    }

    private void ShowPackCount() => PackCount.Text =
        $"{Texts.Translate("UI/PANELS/FRIENDS/PACKAGES_IN_INVENTORY")} {inventory.OwnedPacks.ItemsCount()} {InlineIconTags.PACK_ICON}";
}
