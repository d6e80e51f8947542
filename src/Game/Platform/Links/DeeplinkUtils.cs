namespace MorvaneWorld.Platform;

public static class DeeplinkUtils
{
    /// <summary>The game's own site.</summary>
    private const string LinkHost = "morvane.example";

    /// <summary>Whoever follows it becomes a friend of this player.</summary>
    public static string CreateInviteLink(string shuffleId) => $"{LinkHost}/l?{DeeplinkData.ShuffledFriendId}={shuffleId}";
}
