namespace MorvaneWorld.Story;

/// <summary>The journal's lists have been rebuilt. Each maps quest ids to the addresses of their <see cref="QuestLog"/>.</summary>
public sealed record SetQuestsLogsSignal(
    IReadOnlyDictionary<int, string> ActiveJournalLogs,
    IReadOnlyDictionary<int, string> FinishedJournalLogs,
    IReadOnlyDictionary<int, string> LockedJournalLogs,
    int TrackedQuestId);

/// <summary>Fired after every change of facts, also when the objective is the same.</summary>
/// <param name="Description">A term, or empty.</param>
public sealed record UpdateQuestObjective(string Description);

/// <summary>Another quest is tracked, or none.</summary>
/// <param name="Description">The term of its objective, or empty.</param>
/// <param name="ManualToggle">False when a graph has switched it.</param>
public sealed record TrackingUpdate(string Description, bool ManualToggle);

/// <summary>Handled like <see cref="UpdateQuestObjective"/>.</summary>
public sealed record AddQuestObjective(string Description);

/// <summary>Ticks off the objective on the map, and takes it away.</summary>
public sealed record CompleteQuestObjective;
