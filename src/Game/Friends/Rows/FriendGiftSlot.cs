/*
 * Draws a friend's row from the gift state of its proxy and handles presses on it. UpdateVisuals
 * sets icons, colours and either a fixed description or the countdown to the next day, which
 * OnUpdate keeps current. A press opens the list of packs, asks IFriendsModule to open the
 * received one, or warns about a full inventory. The row keeps the received pack, because its
 * sprite has to be unloaded when the row changes or is destroyed.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Friends;

/// <summary>A friend in the main list. A click opens a received pack, or the list of packs to send.</summary>
public sealed class FriendGiftSlot : FriendSlot
{
    [Inject] private IIntStorage<Pack> packs = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private ISyncedTimeSource time = null!;
    /// <summary>
    /// The pack whose sprite this row has requested, or null. OnDefaultPress also names it in the
    /// warning about a full inventory.
    /// </summary>
    private Pack? receivedPack;
    private bool isTimerRunning;
    /// <summary>
    /// Whole minutes in the current countdown text, or -1 if it still has to be written.
    /// </summary>
    private int shownMinutes;

    public required SceneObject SendIcon { get; init; }

    public required SceneObject LockedIcon { get; init; }

    /// <summary>Highlight and picture of a received pack.</summary>
    public required IReadOnlyList<SceneObject> ClaimOverlay { get; init; }

    public required Image PackIcon { get; init; }

    public required SceneObject SentMarker { get; init; }

    public required SceneObject UnreadIcon { get; init; }

    public required TextColors DefaultColors { get; init; }

    public required TextColors ClaimColors { get; init; }

    protected override void UpdateVisuals(FriendProxy friend)
    {
        var waits = friend.GiftReceived;
        Parts.Button.Interactable = waits || friend.CanSendGift;
        SendIcon.ActiveSelf = friend.CanSendGift;
        LockedIcon.ActiveSelf = SentMarker.ActiveSelf = !waits && !friend.CanSendGift;
        UnreadIcon.ActiveSelf = !waits && Object.GetComponentInParents<FriendsPanel>()?.IsNew(friend) == true;
        foreach (var part in ClaimOverlay)
            part.ActiveSelf = waits;
        var colors = waits ? ClaimColors : DefaultColors;
        Parts.Name.Color = colors.Title;
        Parts.Description.Color = colors.Description;

        // A row can be given another friend, so the previous sprite is released first, and the
        // icon stays hidden until the new picture has loaded.
        receivedPack?.UnloadSprite(this);
        receivedPack = null;
        PackIcon.Enabled = false;
        if (waits && packs.TryGetValue(friend.FriendData.ReceivedPackType, out var pack))
            (receivedPack = pack).LoadSprite(this, () =>
            {
                PackIcon.Sprite = pack.Image;
                PackIcon.Enabled = pack.Image is not null;
            });

        // The first match decides: a pack to open, then a sent pack that is still unopened, then a
        // free chance to send. Null means that the player has to wait for the next day.
        var term =
            waits ? "PACKAGE_RECIEVED_MESSAGE" : friend.GiftUnopened ? "PACKAGE_SENT_NOT_OPENED" : friend.CanSendGift ? "SEND_PACKAGE" : null;
        isTimerRunning = term is null;
        // No remaining time gives -1 minutes, so the next OnUpdate writes the countdown at once.
        shownMinutes = -1;
        Parts.Description.Text = term is null ? "" : Texts.Translate("UI/PANELS/FRIENDS/" + term);
    }

    protected override void OnDefaultPress(FriendProxy friend)
    {
        // Hides the mark on this row. The mark itself is removed when FriendsPanel is hidden.
        UnreadIcon.ActiveSelf = false;
        if (friend.CanSendGift)
            SignalBus.Fire(new TogglePackagesListSignal(friend, true));
        else if (friend.GiftReceived && inventory.HasInventorySpace())
            Friends.OpenGift(friend.PlayerId);
        else if (receivedPack is not null)
            SignalBus.SafeFire(new ShowWindow(new OverloadedWindowData(receivedPack)));
    }

    protected override void OnUpdate()
    {
        // Rewrites the text when the whole minutes change, not in every frame. With 5:30:59 and
        // 5:30:01 left the value is 330, and with 5:29:59 it is 329, shown as 5 hours and 29
        // minutes.
        if (!isTimerRunning || time.TimeToNewDay is var left && (int)left.TotalMinutes == shownMinutes)
            return;
        shownMinutes = (int)left.TotalMinutes;
        var text = Texts.Translate("UI/PANELS/FRIENDS/PACKAGE_SENT");
        text = LocalizationHelper.ReplaceTag(text, 0, left.Hours);
        text = LocalizationHelper.ReplaceTag(text, 1, Texts.Translate("COMMON/HOURS_ABBREVATION"));
        text = LocalizationHelper.ReplaceTag(text, 2, left.Minutes);
        Parts.Description.Text = LocalizationHelper.ReplaceTag(text, 3, Texts.Translate("COMMON/MINUTES_ABBREVATION"));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        receivedPack?.UnloadSprite(this);
    }

    public readonly record struct TextColors(Color Title, Color Description);
}
