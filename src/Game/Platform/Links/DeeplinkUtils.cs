namespace MorvaneWorld.Platform;

public static class DeeplinkUtils
{
    /// <summary>Whoever follows it becomes a friend of this player.</summary>
    public static string CreateInviteLink(string shuffleId) => $"qvrn://l?{DeeplinkData.ShuffledFriendId}={shuffleId}";
}
