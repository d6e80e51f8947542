/*
 * Plays through the friends panel of a whole game that talks to a test server: invitations, packs,
 * removal, keyboard use and the layout in narrow and wide windows. The constructor starts the game
 * on edited content that gives the player one pack, and Dispose takes both down. The helpers at
 * the end act and then run some forty frames, so that animations are over before the next step.
 * Whatever depends on an answer from the server is awaited with Until instead. Where a second
 * player is needed, a TestClient sends that player's requests to the same server.
 */
using MorvaneWorld.Friends;
using MorvaneWorld.News;
using MorvaneWorld.Player;
using MorvaneWorld.Tests.Server;

namespace MorvaneWorld.Tests.Play.Friends;

public sealed class FriendsTests : IDisposable
{
    /// <summary>
    /// The id of the player who is added by code. It is typed and displayed in the form that
    /// FriendIdFormatting makes of it, not as this number.
    /// </summary>
    private const long OldMaud = 210_700_000_031;

    /// <summary>
    /// The single pack is what the tests send to a friend. The field is set before the constructor
    /// body runs, which needs the folder.
    /// </summary>
    private readonly EditedContent content = new EditedContent().StartWith((ItemTypeIds.Pack, TestServer.Data.Packs.Contents[0].PackId, 1));
    private readonly WholeGame game;

    public FriendsTests()
    {
        game = new WholeGame(contentFolder: content.Folder);
        game.Play();
    }

    private IFriendsModule Friends => game.Get<IFriendsModule>();

    private SocialPanel Panel => game.Host.Scenes.Find<SocialPanel>()!;

    public void Dispose()
    {
        // The game runs on the folder from content, so it has to stop first.
        game.Dispose();
        content.Dispose();
    }

    [Fact]
    public void Back_button_of_a_wide_panel_closes_the_open_drawer_and_then_the_panel()
    {
        game.Host.Screen.Resize(Screen.DefaultWidth, 2000, 3.16f);
        OpenPanel();
        Press(Panel.Friends.AddButton);
        // The same text object is checked twice: opening and closing the drawer must change its
        // text, not replace the object.
        var title = Panel.Object.Require<PanelCard>().Title;
        Assert.Equal("Add a friend", title.Text, ignoreCase: true);
        // The first press may close only the drawer; it takes the second one to close the panel.
        Press(Panel.BackButton);
        Assert.Equal((false, true), (Panel.AddFriend.IsOpen, Panel.IsVisible));
        Assert.Equal("Friends", title.Text, ignoreCase: true);
        Press(Panel.BackButton);
        game.Until(() => !Panel.IsVisible);
    }

    [Fact]
    public void Chosen_pack_can_only_be_sent_when_the_window_becomes_narrow()
    {
        game.Host.Screen.Resize(Screen.DefaultWidth, 2000, 3.16f);
        OpenPanel();
        game.AcceptFirstInvitation();
        game.OpenPackOfFirstFriend();
        // Choosing a friend opens the drawer with the packs, and the press after it chooses the
        // pack to send.
        Press(Rows<FriendGiftSlot>()[0]);
        Press(Panel.Packs.Slots[0]);
        // The panel grows, so that the button does not cover the pack.
        game.Frames(2);
        // The visible part is at least as high as the content, so no pack is cut off or needs
        // scrolling.
        Assert.True(Panel.Packs.List.Viewport.Size.Y >= Panel.Packs.List.Content!.Size.Y);
        // The list of friends is hidden behind the drawer, and above it in a narrow window.
        Assert.Equal(0, Panel.Packs.Covered!.Alpha);

        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        game.Frames(2);
        Assert.Equal(1, Panel.Packs.Covered!.Alpha);
        // The choice made in the wide window survives the resize: the button for sending is
        // offered in place of the one for closing.
        Assert.Equal((true, false), (Panel.Packs.SendButton.Object.ActiveSelf, Panel.Packs.CloseButton.Object.ActiveSelf));
    }

    [Fact]
    public void Player_accepts_an_invitation_exchanges_packs_and_adds_a_friend_by_code()
    {
        OpenPanel();
        game.AcceptFirstInvitation();
        // The Escape at the end of AcceptFirstInvitation closes the drawer but not the panel,
        // which the next step clicks in.
        Assert.False(Panel.Invites.IsOpen);
        game.OpenPackOfFirstFriend();

        var row = Rows<FriendGiftSlot>()[0];
        Press(row);
        Press(Panel.Packs.Slots[0]);
        Assert.Equal($"Send to {row.Parts.Name.Text}", Panel.Packs.SendText.Text);
        Press(Panel.Packs.SendButton);
        game.Until(() => !Panel.Packs.IsOpen);
        game.Frames(30);
        Assert.StartsWith("Sent. The next one in", row.Parts.Description.Text);
        // The starting pack was the only one left, so the inventory is now empty, and the row is
        // blocked until the next pack may be sent.
        Assert.Equal((false, 0), (row.Parts.Button.Interactable, game.Get<IPlayerInventory>().OwnedPacks.ItemsCount()));

        Press(Panel.Friends.AddButton);
        Press(Panel.AddFriend.ShareButton);
        Assert.Contains(Friends.InvitationLink, game.Host.Input.Clipboard.Text);

        // Each digit is followed by an x, which the field must drop. The button is checked before
        // each digit, so it has to stay disabled until the last one is in.
        foreach (var digit in FriendIdFormatting.ShuffleId(OldMaud))
        {
            Assert.False(Panel.AddFriend.InviteButton.Interactable);
            game.Host.Input.Type(digit + "x");
            game.Frames(1);
        }

        Assert.Equal(FriendIdFormatting.GetFormattedShuffledId(OldMaud), Panel.AddFriend.Input.Text);
        Press(Panel.AddFriend.InviteButton);
        game.Until(() => !Panel.AddFriend.IsOpen);
        // The news writes the number with non-breaking spaces, so that it stays on one line. The
        // ordinary spaces are replaced before the comparison.
        var numberInNews = FriendIdFormatting.GetFormattedShuffledId(OldMaud).Replace(' ', '\u00A0');
        Assert.Contains(game.Get<INewsProvider>().GetNewsList()!.NewsList, news => news.Content.Contains(numberInNews));

        // The open list is updated.
        game.SkipTime(TimeSpan.FromMinutes(2));
        // The friend from the invitation and the one added by code, without the panel being opened
        // again.
        game.Until(() => Panel.Friends.List.Count == 2);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Next_pack_is_announced_although_the_player_has_quit_right_after_opening_the_last_one()
    {
        var isAnnounced = false;
        // Once true it stays true, so a later message without packs does not undo it.
        game.Signals.Subscribe<MethodMessage<GetFriendsNotificationsResponse>>(news => isAnnounced |= news.Data.ReceivedPacks.Count > 0);
        OpenPanel();
        game.AcceptFirstInvitation();
        // The first pack must have been announced before it is opened, so that the banner at the
        // end has to come from the next one.
        game.Until(() => isAnnounced);
        game.OpenPackOfFirstFriend();

        // The day passes between opening the pack and the restart, with no further visit to the
        // panel.
        game.SkipTime(TimeSpan.FromDays(1));
        game.StartAgain();
        game.Play();

        game.Until(() => game.Banners.Any(banner => banner.Data.Type == NotificationType.FriendPack));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Second_press_does_not_accept_the_next_invitation_that_takes_the_place_of_the_accepted_one(bool byKey)
    {
        OpenPanel();
        Press(Panel.Friends.InvitesButton);
        Assert.Equal(2, Panel.Invites.List.Count);
        // With the keyboard, Tab moves on until the first row's button is selected. With the
        // pointer the condition is false at once and the loop is skipped.
        while (byKey && game.Host.Ui.Focus.Selected != Rows<FriendInviteSlot>()[0].Parts.Button.Object)
            game.Press(Key.Tab);
        PressAccept();
        game.Until(() => Panel.Invites.List.Count == 1);
        // The remaining invitation is now the first row, so this press lands where the accepted
        // one was. The count must still be 1 after sixty frames.
        PressAccept();
        game.Frames(60);
        Assert.Equal(1, Panel.Invites.List.Count);

        // The keyboard has to select the button again before a press counts. After that, or after
        // the pause for the pointer, the same press does accept.
        while (byKey && game.Host.Ui.Focus.Selected != Rows<FriendInviteSlot>()[0].Parts.Button.Object)
            game.Press(Key.Tab);
        PressAccept();
        game.Until(() => !Panel.Invites.IsOpen);
        game.Frames(15);
        // The drawer has just closed, and a Return that comes late must not press the button for
        // adding a friend behind it.
        game.Press(Key.Return);
        Assert.False(Panel.AddFriend.IsOpen);

        void PressAccept()
        {
            // The click goes to a place on the screen and not to a particular row, as a player's
            // second click would.
            if (byKey)
                game.Press(Key.Return);
            else
                game.ClickAt(WholeGame.MiddleOf(Rows<FriendInviteSlot>()[0].Parts.Button));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Number_of_a_new_friend_can_be_typed_without_a_click(bool opensByKey)
    {
        OpenPanel();
        // Return works without any Tab before it, so the button for adding a friend must be
        // selected as soon as the panel is open.
        if (opensByKey)
            game.Press(Key.Return);
        else
            game.Click(Panel.Friends.AddButton);
        // J is also the journal's key.
        game.Host.Input.Type("J12");
        // Type sends characters and Press sends keys. Neither the journal's key nor a Return after
        // two digits may close the drawer or take the focus from the field.
        game.Press(Key.J);
        game.Press(Key.Return);
        game.Host.Input.Type("34");
        game.Frames(40);
        // The J is dropped, and "12" and "34" join up across the key presses.
        Assert.Equal((true, "1234"), (Panel.AddFriend.IsOpen, Panel.AddFriend.Input.Text));

        PressEscape();
        Assert.Equal((false, true), (Panel.AddFriend.IsOpen, Panel.IsVisible));

        Press(Panel.Friends.AddButton);
        // Another panel takes over while the field is being edited. The field must give up the
        // focus, or later keys would still be taken as text.
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Journal));
        game.Until(() => !Panel.IsVisible);
        game.Frames(2);
        Assert.False(game.Host.Input.TextHasFocus);
    }

    [Fact]
    public void Another_number_can_be_typed_as_soon_as_the_message_about_a_wrong_one_is_closed()
    {
        OpenPanel();
        Press(Panel.Friends.AddButton);
        // Twelve digits make a complete number, so Return sends it, and the refusal comes back as
        // a popup.
        game.Host.Input.Type("123456789012");
        game.Press(Key.Return);
        game.Until(() => game.Host.Scenes.Find<TitleDescriptionButtonPopupTemplateWindow>()?.IsShown() == true);
        game.Frames(40);
        Assert.False(Panel.AddFriend.Input.IsFocused);

        // Return closes the popup. The text typed next must arrive without a click, and "98" alone
        // shows that the refused number has been cleared.
        game.Press(Key.Return);
        game.Frames(40);
        game.Host.Input.Type("98");
        game.Frames(2);
        Assert.Equal((true, "98"), (Panel.AddFriend.IsOpen, Panel.AddFriend.Input.Text));
    }

    [Fact]
    public void Referral_link_invites_a_player_who_can_accept_and_be_removed()
    {
        using var other = new TestClient(game.Server.GameEndPoint);
        other.Authenticate("another-device");
        // The second player's id is not fixed, so it is taken from the server's answer.
        var otherId = other.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId;
        var banners = new List<NotificationType>();
        game.Signals.Subscribe<ShowNotification>(banner => banners.Add(banner.Data.Type));

        // A fight would go on behind the popup.
        game.Signals.Fire(new EnviroReady());
        ReceivedLinks.Of(game.Host).Add(DeeplinkUtils.CreateInviteLink(FriendIdFormatting.ShuffleId(otherId)));
        // The invitation itself is not held back: the friend is listed while the popup still
        // waits.
        game.Until(() => Friends.FriendProxies.ContainsKey(otherId));
        game.Frames(30);
        Assert.Null(game.Host.Scenes.Find<TitleDescriptionButtonPopupTemplateWindow>());
        game.Signals.Fire(new EnviroUnloaded());
        game.Until(() => game.Host.Scenes.Find<TitleDescriptionButtonPopupTemplateWindow>()?.IsShown() == true);
        game.Frames(30);
        PressEscape();
        // The other side accepts through the server, so the player learns of it only by the
        // notification awaited below.
        Assert.True(other.Ask<AcceptFriendInvitationResponse>(new AcceptFriendInvitationRequest(Friends.MyPlayerId)).Result);
        game.Until(() => banners.Contains(NotificationType.NewFriend));

        OpenPanel();
        Assert.True(Rows<FriendGiftSlot>().Single().UnreadIcon.ActiveSelf);
        Press(Panel.Friends.ManageButton);
        // A key pressed by accident keeps the friend.
        Press(Rows<FriendManageSlot>().Single().Parts.Button);
        game.Press(Key.Return);
        game.Until(() => game.Host.Scenes.Find<SimplePopupTemplate>()?.IsShown() != true);
        // The refusal has left the row in place. The same question is asked again and this time
        // accepted with the pointer.
        Press(Rows<FriendManageSlot>().Single().Parts.Button);
        Press(game.Host.Scenes.Find<SimplePopupTemplate>()!.Core.Accept!.Button);
        game.Until(() => !Panel.Manage.IsOpen);
        Assert.Equal((true, false), (Panel.Friends.NoFriends.ActiveSelf, Panel.Friends.ManageButton.Interactable));
        // Asked from the other player's side, because the removal must end the friendship for
        // both.
        Assert.DoesNotContain(other.Ask<GetFriendsResponse>(new GetFriendsRequest()).Friends, friend => friend.PlayerId == Friends.MyPlayerId);
    }

    [Fact]
    public void Player_is_told_what_their_request_has_changed()
    {
        using var other = new TestClient(game.Server.GameEndPoint);
        other.Authenticate("another-device");
        var otherId = other.Ask<GetFriendsResponse>(new GetFriendsRequest()).CurrentPlayerId;
        // This invitation comes first, so the player's own request meets it and makes them friends
        // at once instead of leaving one pending.
        other.Ask<AddFriendResponse>(new AddFriendRequest(Friends.MyPlayerId));

        // Both have invited each other.
        Friends.AddFriend(otherId, silent: false);
        Assert.Equal("You are friends now", NextPopup());
        Assert.Equal(FriendStatus.FriendRequestAccepted, Friends.FriendProxies[otherId].FriendData.Status);

        // The other player ends the friendship, and the list does not know yet.
        other.Ask<DeleteFriendResponse>(new DeleteFriendRequest(Friends.MyPlayerId));
        // The player's list still has the friend, so the request is sent and refused by the
        // server. The refusal must also lead to the entry being removed.
        Friends.SendGift(TestServer.Data.Packs.Contents[0].PackId, otherId);
        Assert.Equal("That did not work", NextPopup());
        game.Until(() => !Friends.FriendProxies.ContainsKey(otherId));
        Friends.OpenGift(otherId);
        Assert.Equal("That did not work", NextPopup());

        other.Ask<AddFriendResponse>(new AddFriendRequest(Friends.MyPlayerId));
        Friends.AddFriend(otherId, silent: false);
        NextPopup();
        other.Ask<DeleteFriendResponse>(new DeleteFriendRequest(Friends.MyPlayerId));
        // The friendship is already over on the server, but the entry must still disappear from
        // the list.
        Friends.DeleteFriend(otherId);
        game.Until(() => !Friends.FriendProxies.ContainsKey(otherId));

        // Waits for the next popup, reads its title and closes it. It must be closed before the
        // next call, which would otherwise find the same popup again.
        string NextPopup()
        {
            TitleDescriptionButtonPopupTemplateWindow? popup = null;
            game.Until(() => (popup = game.Host.Scenes.Find<TitleDescriptionButtonPopupTemplateWindow>())?.IsShown() == true);
            var title = popup!.Core.Header!.Text;
            game.Frames(30);
            PressEscape();
            return title;
        }
    }

    [Fact]
    public void Panel_is_a_card_in_a_wide_window_and_a_click_beside_it_closes_first_the_drawer_and_then_the_panel()
    {
        OpenPanel();
        Press(Panel.Friends.InvitesButton);
        var drawer = Panel.Invites.Panel;
        // Kept for the comparison after the window has been wide and narrow again.
        var narrow = drawer.ScreenRect;
        ClickAt(new(500, narrow.Top + 100));
        Assert.True(Panel.Invites.IsOpen);

        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        game.Frames(3);
        var card = Panel.Object.Require<PanelCard>().Content.Rect.ScreenRect;
        Assert.Equal(Panel.Friends.Rect.ScreenRect.Top, drawer.ScreenRect.Top, tolerance: 1f);
        ClickAt(drawer.ScreenRect.Center);
        Assert.True(Panel.Invites.IsOpen);
        // The wide window reaches beyond the default width on both sides, so a negative X is a
        // place beside the card.
        ClickAt(new(-700, 1000));
        Assert.Equal((false, true), (Panel.Invites.IsOpen, Panel.IsVisible));

        Press(Panel.Friends.InvitesButton);
        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        game.Frames(3);
        // Exactly the first rectangle: the wide layout may leave nothing behind.
        Assert.Equal(narrow, drawer.ScreenRect);

        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        game.Frames(3);
        // The drawer is open again, so the first click closes it and the second one, also outside
        // the card, closes the panel.
        ClickAt(new(-700, 1000));
        ClickAt(new(500, 2400));
        Assert.False(Panel.IsVisible);
    }

    /// <summary>
    /// Clicks a place instead of an element, so that empty space can be clicked too. The pointer
    /// rests there before the press, and two frames pass before the release.
    /// </summary>
    private void ClickAt(Vector2 place)
    {
        game.Host.Input.MovePointer(place);
        game.Frames(20);
        game.Host.Input.PressPointer(place);
        game.Frames(2);
        game.Host.Input.ReleasePointer(place);
        game.Frames(40);
    }

    private void OpenPanel()
    {
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Social));
        // Being visible is not enough: the tests go on to use the invitations, whose button must
        // be enabled first.
        game.Until(() => Panel is { IsVisible: true, Friends.InvitesButton.Interactable: true });
        game.Frames(40);
    }

    private List<T> Rows<T>()
        where T : FriendSlot => game.FriendRows<T>();

    private void Press(Component element)
    {
        game.Click(element);
        game.Frames(40);
    }

    /// <summary>
    /// The key goes down and up without a frame in between, so the game gets the whole press at
    /// once.
    /// </summary>
    private void PressEscape()
    {
        game.Host.Input.PressKey(Key.Escape);
        game.Host.Input.ReleaseKey(Key.Escape);
        game.Frames(40);
    }
}
