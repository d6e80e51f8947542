namespace MorvaneWorld.Protocol;

public sealed class GetAchievementsRequest() : MethodMessageRequestBase(Method.GetAchievements);

public sealed class GetAchievementsResponse() : MethodMessageResponseBase(Method.GetAchievements)
{
    public bool Success { get; set; }

    /// <summary>Trophy id to the Unix time in seconds at which the player obtained it.</summary>
    public IReadOnlyDictionary<int, int> Achievements { get; set; } = new Dictionary<int, int>();

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        Achievements = wire.IntPairs(Achievements);
    }
}

/// <summary>The server tells that a trophy was just obtained.</summary>
public sealed class AchievementReceivedResponse() : MethodMessageResponseBase(Method.AchievementReceived)
{
    public int Achievement { get; set; }

    public override void Describe(Wire wire) => Achievement = wire.Int(Achievement);
}
