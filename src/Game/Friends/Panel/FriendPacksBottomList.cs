/*
 * Lets the player choose one of their packs and send it to a friend. TogglePackagesListSignal
 * names the friend and opens the drawer, which builds its slots from the inventory. A click on a
 * slot changes the selection, and Send passes the pack and the friend to IFriendsModule. The
 * server's answer dismisses the drawer whatever its result, since FriendsModule reports a refusal
 * itself.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Friends;

/// <summary>An owned pack in the <see cref="FriendPacksBottomList"/>.</summary>
public sealed class FriendPackSlot : SelectableSlot
{
    public required Label Description { get; init; }
}

/// <summary>Selects one of the player's packs to send to a friend.</summary>
public sealed class FriendPacksBottomList : FriendsDrawer
{
    private readonly List<FriendPackSlot> slots = [];
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private Container container = null!;
    private FriendProxy? friend;
    /// <summary>
    /// Null while nothing is selected, which hides the send button and makes Send do nothing.
    /// </summary>
    private Pack? selected;

    public required ScrollView List { get; init; }

    public required Template SlotTemplate { get; init; }

    public required SceneObject NoPacks { get; init; }

    public required Button SendButton { get; init; }

    /// <summary>Names the friend.</summary>
    public required Label SendText { get; init; }

    public IReadOnlyList<FriendPackSlot> Slots => slots;

    public override void OnInitialize()
    {
        base.OnInitialize();
        SendButton.OnClick(Send);
        SignalBus.Subscribe<TogglePackagesListSignal>(OnToggle);
        SignalBus.Subscribe<MethodMessage<SendPackResponse>>(Dismiss);
        inventory.OwnedPacks.Updated += OnPacksChanged;
    }

    public override void Dismiss() => SignalBus.Fire(new TogglePackagesListSignal(null, false));

    protected override void OnDestroyed() => inventory.OwnedPacks.Updated -= OnPacksChanged;

    private void OnToggle(TogglePackagesListSignal toggle)
    {
        // The closing signal carries null, so Send has no recipient afterwards. The button keeps
        // its old text while the drawer closes.
        friend = toggle.Friend;
        if (friend is not null)
            SendText.Text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/FRIENDS/SEND_TO"), 0, friend.Name);
        // The slots are built before the drawer opens. Select leaves out FitPanel while it is
        // closed, and SetOpen then calls it with the list complete.
        if (toggle.IsVisible)
            Rebuild();
        SetOpen(toggle.IsVisible);
    }

    private void OnPacksChanged()
    {
        // A closed drawer can ignore the change, because it is rebuilt when it opens.
        if (IsOpen)
            Rebuild();
    }

    private void Rebuild()
    {
        slots.ForEach(slot => slot.Object.Destroy());
        slots.Clear();
        // Used-up stacks are left out. Lower priorities come first, and equal ones are ordered by
        // name.
        foreach (var stack in inventory.OwnedPacks.GetAll().Where(stack => stack.Countable.Quantity > 0)
                     .OrderBy(stack => stack.Item.Priority).ThenBy(stack => stack.Item.Name, StringComparer.Ordinal))
        {
            var slot = SlotTemplate.Copy(List.Content, container).Require<FriendPackSlot>();
            slot.AssignItem(stack.Item);
            slot.Assign(stack.Countable, onRemoved: null, onUpdated: null);
            slot.Description.Text = stack.Item.Description;
            slot.SlotButton!.OnClick(() => OnClicked(stack.Item));
            slots.Add(slot);
        }

        NoPacks.ActiveSelf = slots.Count == 0;
        List.ResetToTop();
        // Drops the selection, whose pack may be used up, and resets the buttons to match.
        Select(null);
    }

    private void OnClicked(Pack pack)
    {
        SignalBus.SafeFire(new ItemUsedAnalyticsEvent(new(pack.Slug, ItemTypeIds.Pack, ItemUsedAnalyticsEventModel.SourceType.FriendsList)));
        // A second click clears the selection: with pack A selected, clicking A selects nothing
        // and clicking B selects B.
        Select(pack == selected ? null : pack);
    }

    private void Select(Pack? pack)
    {
        selected = pack;
        SendButton.Object.ActiveSelf = pack is not null;
        // The close button gives way to the send button. In a wide window it stays hidden, because
        // the panel's back button closes the drawer there.
        CloseButton.Object.ActiveSelf = pack is null && !ScreenMetrics.IsWide;
        foreach (var slot in slots)
            slot.ToggleSelection(slot.HeldItem == pack);
        // The buttons around the list have changed, so the panel has to be fitted again.
        if (IsOpen)
            FitPanel();
    }

    private void Send()
    {
        if (friend is not null && selected is not null)
            Friends.SendGift(selected.Id, friend.PlayerId);
    }
}
