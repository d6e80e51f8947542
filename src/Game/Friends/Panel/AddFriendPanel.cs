/*
 * Lets the player pass on their own friend code and invite someone by typing theirs.
 * ToggleAddFriendPanelSignal opens and closes the drawer, which also clears and focuses the field
 * or gives up its focus. OnTyped regroups the digits after a change and enables the invite button
 * when the code is valid. Invite passes the code to IFriendsModule, and the server's answer comes
 * back over the signal bus to OnInvited, which closes the drawer on success.
 */
namespace MorvaneWorld.Friends;

/// <summary>Shows the player's own code to copy or share, and sends an invitation to a typed one.</summary>
public sealed class AddFriendPanel : FriendsDrawer
{
    [Inject] private ISystemBridge system = null!;

    public required Label OwnCode { get; init; }

    public required TextField Input { get; init; }

    public required Button InviteButton { get; init; }

    public required Button ShareButton { get; init; }

    public required Button CopyButton { get; init; }

    /// <summary>
    /// The field shows the digits in groups, but checking and sending need them without spaces: "12
    /// 34" becomes "1234".
    /// </summary>
    private string TypedCode => Input.Text.Replace(" ", "");

    public override void OnInitialize()
    {
        base.OnInitialize();
        InviteButton.OnClick(Invite);
        ShareButton.OnClick(Share);
        // Without a share sheet the invitation is copied instead, so the button is renamed, and
        // Share confirms the copy with a notice.
        if (!system.HasShareSheet)
            ShareButton.Object.GetComponentInChildren<Label>()!.Text = Texts.Translate("UI/PANELS/FRIENDS/COPY_INVITATION");
        CopyButton.OnClick(Copy);
        // The next thing to type is still a friend's code.
        ShareButton.OnClick(Input.Activate);
        CopyButton.OnClick(Input.Activate);
        Input.Filter = typed => char.IsDigit(typed) ? typed : '\0';
        Input.Changed += OnTyped;
        Input.Submitted += _ => Invite();
        SignalBus.Subscribe<ToggleAddFriendPanelSignal>(toggle => OnToggle(toggle.IsVisible));
        SignalBus.Subscribe<MethodMessage<AddFriendResponse>>(response => OnInvited(response.Data.Result));
        SignalBus.Subscribe<AllWindowsClosedSignal>(OnMessageClosed);
        Friends.AllFriendsUpdatedEvent += ShowOwnCode;
        // Called once directly, because the list may have arrived before this panel subscribed,
        // and then no event would fill in the code.
        ShowOwnCode(this, EventArgs.Empty);
    }

    public override void Dismiss() => SignalBus.Fire(new ToggleAddFriendPanelSignal(false));

    public override void OnHide()
    {
        base.OnHide();
        LeaveInput();
    }

    protected override void OnDestroyed() => Friends.AllFriendsUpdatedEvent -= ShowOwnCode;

    private void OnToggle(bool isVisible)
    {
        if (isVisible)
            ClearInput();
        SetOpen(isVisible);
        if (isVisible)
            Input.Activate();
        else
            LeaveInput();
    }

    /// <summary>The closed drawer is only transparent, so its field would keep the keyboard.</summary>
    private void LeaveInput()
    {
        if (Input.IsFocused)
            Host.Current.Ui.Focus.Select(null);
    }

    private void ShowOwnCode(object? sender, EventArgs none)
    {
        OwnCode.Text = Friends.MyCode;
        // The code is empty until the first list has arrived. Until then there is nothing to copy,
        // and no player id to build an invitation link from.
        ShareButton.Interactable = CopyButton.Interactable = OwnCode.Text.Length > 0;
    }

    private void OnTyped(string typed)
    {
        // Keeps the caret after the same digit when spaces are inserted or removed.
        var caret = FriendIdFormatting.GetSegmentedId(typed[..Input.Caret]).Length;
        Input.SetQuietly(FriendIdFormatting.GetSegmentedId(typed));
        // Set after the text, because the position counts characters of the regrouped text,
        // including its spaces.
        Input.Caret = caret;
        InviteButton.Interactable = FriendIdFormatting.IsValidId(TypedCode);
    }

    /// <summary>
    /// Submitting from the field gets here without the button, so the button's disabled state does
    /// not protect this path and the code is checked again.
    /// </summary>
    private void Invite()
    {
        if (FriendIdFormatting.IsValidId(TypedCode))
            Friends.AddFriendFromShuffledId(TypedCode, silent: false);
        else
            Input.Activate();
    }

    private void OnInvited(bool isSuccess)
    {
        // The answer to a referral invitation arrives here too, although this drawer did not send
        // it. A closed drawer ignores it.
        if (!IsOpen)
            return;
        // After a failure the drawer stays open with an empty field, ready for another code.
        ClearInput();
        if (isSuccess)
            Dismiss();
    }

    /// <summary>The message after an unsuccessful invitation has taken the focus.</summary>
    private void OnMessageClosed()
    {
        if (IsOpen)
            Input.Activate();
    }

    private void ClearInput()
    {
        Input.Text = "";
        InviteButton.Interactable = false;
    }

    private void Share()
    {
        var subject = Texts.Translate("UI/PANELS/FRIENDS/SHARE_SUBJECT");
        // Tag 0 of the message takes the link, and tag 1, replaced below, takes the code.
        var message = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/FRIENDS/SHARE_MESSAGE"), 0, Friends.InvitationLink);
        system.ShowChooser($"{subject}\n{LocalizationHelper.ReplaceTag(message, 1, Friends.MyCode)}", subject);
        if (!system.HasShareSheet)
            SignalBus.ShowAnswer("NOTIFICATIONS/INVITATION_COPIED");
    }

    private void Copy()
    {
        Host.Current.Input.Clipboard.Text = OwnCode.Text;
        SignalBus.ShowAnswer("NOTIFICATIONS/MORVANE_ID_COPIED");
    }
}
