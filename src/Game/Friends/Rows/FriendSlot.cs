/*
 * Writes a friend into a row and leaves what differs between lists to subclasses. Write fills the
 * shared parts and calls UpdateVisuals last; a press of the button goes to OnDefaultPress. A row
 * can be written repeatedly, so loadedHead keeps the head whose sprite must be released before the
 * next one or on destruction.
 */
namespace MorvaneWorld.Friends;

public sealed record FriendSlotParts(Button Button, Label Name, Label Level, Label Description, Image Head, Sprite DefaultHead);

/// <summary>One row of a friend list: head, name, level and a line of text.</summary>
public abstract class FriendSlot : DefaultExtendedScrollRectElement<FriendProxy>
{
    [Inject] private IIntStorage<Head> heads = null!;
    private Head? loadedHead;

    public required FriendSlotParts Parts { get; init; }

    [field: Inject] protected IFriendsModule Friends { get; private set; } = null!;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    protected sealed override void Write(FriendProxy friend)
    {
        Parts.Name.Text = friend.Name;
        Parts.Level.Text = LocalizationHelper.FirstLetterToUpper($"{Texts.Translate("COMMON/LEVEL")} {friend.FriendData.PlayerLvl}")!;
        // The default head replaces the released sprite until the callback brings the new one, and
        // stays if the id is unknown.
        loadedHead?.UnloadSprite(this);
        Parts.Head.Sprite = Parts.DefaultHead;
        if (heads.TryGetValue(friend.FriendData.HeadId, out var head))
            head.LoadSprite(this, friend.FriendData.Gender, () => Parts.Head.Sprite = head.Image ?? Parts.DefaultHead);
        loadedHead = head;
        UpdateVisuals(friend);
    }

    protected abstract void UpdateVisuals(FriendProxy friend);

    protected abstract void OnDefaultPress(FriendProxy friend);

    protected override void OnDestroyed() => loadedHead?.UnloadSprite(this);

    /// <summary>
    /// Data is read at the press, so one handler serves each friend the row shows in turn.
    /// </summary>
    private void Construct() => Parts.Button.OnClick(() => OnDefaultPress(Data!));
}
