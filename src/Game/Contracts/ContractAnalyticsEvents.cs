namespace MorvaneWorld.Contracts;

/// <summary>A daily contract was claimed.</summary>
public sealed record DailyContractDoneAnalyticsEvent(QuestProgress Contract);

public sealed record DailyContractDoneNotClaimedAnalyticsEvent(QuestProgress Contract);

/// <summary>A season task was claimed.</summary>
public sealed record SeasonContractStepAnalyticsEvent(QuestProgress Contract);

/// <param name="WeekId">The id of the event.</param>
public sealed record SeasonContractStepNotClaimedAnalyticsEvent(QuestProgress Contract, int WeekId);

/// <param name="Id">The id of the event.</param>
public sealed record SeasonContractDoneNotClaimedAnalyticsEvent(int Id);

public sealed record TimedTasksStatusAnalyticsEvent;
