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
