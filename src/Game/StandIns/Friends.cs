using MorvaneWorld.Data;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

public interface IFriendsModule
{
    /// <summary>Adds the friend whose invitation brought the player here, if there was one.</summary>
    void TryAddFriendByReferral();
}

public sealed class NoFriends : IFriendsModule
{
    public void TryAddFriendByReferral()
    {
    }
}

/// <summary>Shows what did not fit into the bag.</summary>
public sealed record OverloadedWindowData(Item Item) : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => 0;
}
