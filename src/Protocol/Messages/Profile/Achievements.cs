namespace MorvaneWorld.Protocol;

public sealed class GetAchievementsRequest() : MethodMessageRequestBase(Method.GetAchievements);

public sealed class GetAchievementsResponse() : MethodMessageResponseBase(Method.GetAchievements)
{
    public bool Success { get; set; }

    /// <summary>Time in Unix seconds at which each trophy was won, by trophy id.</summary>
    public IReadOnlyDictionary<int, int> Achievements { get; set; } = new Dictionary<int, int>();

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        Achievements = wire.IntPairs(Achievements);
    }
}

/// <summary>Notifies the client of a new trophy.</summary>
public sealed class AchievementReceivedResponse() : MethodMessageResponseBase(Method.AchievementReceived)
{
    public int Achievement { get; set; }

    public override void Describe(Wire wire) => Achievement = wire.Int(Achievement);
}
