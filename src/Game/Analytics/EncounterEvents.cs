namespace MorvaneWorld.Analytics;

public enum ChainElementProperty
{
    Unique = 0,
    Default = 1,
    EndSignal = 2,
}

/// <summary>One of several events with the id of the same encounter.</summary>
public sealed record UniversalChainedEvent(Guid Guid, ChainElementProperty ElementProperty, string Name = "") : UniversalEvent(Name);

public sealed record ExperienceEarnedAnalyticsEvent(ExperienceEarnedAnalyticsEventModel Data);

public sealed record ExperienceEarnedAnalyticsEventModel(int Amount, string EncounterGuid);

public enum ProgressionStatus
{
    Undefined = 0,
    Start = 1,
    Fail = 2,
    Complete = 3,
}

public sealed record StoryStepAnalyticsEvent(StoryStepAnalyticsEventModel Data);

public sealed record StoryStepAnalyticsEventModel(string Guid, string ExitSlug, ProgressionStatus Type);

public sealed record CombatConcludedAnalyticsEvent(CombatConcludedAnalyticsEventModel Data);

/// <param name="Difficulty">−1 in a quest.</param>
/// <param name="Type">The name of the encounter's origin.</param>
/// <param name="EnemyInstanceId">The same for all fights against one kind of monster.</param>
public sealed record CombatConcludedAnalyticsEventModel(
    string EncounterGuid, string Enemy, int Ar, int Difficulty, int Rarirty, string Type, int BombUsed, int ParryingUsed, int CryticsUsed,
    int SignUsed, long Duration, CombatConcludedAnalyticsEventModel.ResultType Result, int EnemyInstanceId)
{
    public enum ResultType
    {
        Win = 0,
        Lose = 1,
        Abort = 2,
    }
}

public sealed record CombatInfoConcludedAnalyticsEvent(CombatInfoConcludedAnalyticsEventModel Data);

public sealed record CombatInfoConcludedAnalyticsEventModel(
    string EncounterGuid, long StartHealth, long FinalHealth, long MonsterLevel, string? Bomb);
