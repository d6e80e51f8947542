namespace MorvaneWorld.Platform;

public static class DeeplinkUtils
{
    /// <summary>Creates a link that invites its recipient as a friend.</summary>
    public static string CreateInviteLink(string shuffleId) => $"qvrn://l?{DeeplinkData.ShuffledFriendId}={shuffleId}";
}
