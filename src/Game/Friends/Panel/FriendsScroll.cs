namespace MorvaneWorld.Friends;

/// <summary>A virtualised list of friends.</summary>
public sealed class FriendsScroll : ExtendedScrollRect<FriendProxy>
{
    [Inject] private Container container = null!;

    public Template? RowTemplate { get; set; }

    /// <summary>Shows the entries of one status, by group and then by name. Keeps the scroll position.</summary>
    public void Show(IFriendsModule friends, FriendStatus status, Func<FriendProxy, int>? group = null)
    {
        var entries = friends.FriendProxies.Values.Where(friend => friend.FriendData.Status == status)
            .OrderBy(group ?? (_ => 0)).ThenBy(friend => friend.Name, StringComparer.CurrentCulture);
        var firstVisible = (int)(Content!.AnchoredPosition.Y / (ItemSize.Y + Spacing.Y) + 0.5f);
        Initialize(entries, _ => RowTemplate!.Copy(Content, container).Require<FriendSlot>());
        GoToPositionOf(firstVisible);
    }
}
