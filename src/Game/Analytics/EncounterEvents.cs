namespace MorvaneWorld.Analytics;

public enum ChainElementProperty
{
    Unique = 0,
    Default = 1,
    EndSignal = 2,
}

/// <summary>One of the events that share the id of an encounter.</summary>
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
