namespace MorvaneWorld.Story;

/// <summary>
/// Fired when the journal's quest lists have changed. Each maps quest ids to the asset addresses of their <see cref="QuestLog"/>.
/// </summary>
public sealed record SetQuestsLogsSignal(
    IReadOnlyDictionary<int, string> ActiveJournalLogs,
    IReadOnlyDictionary<int, string> FinishedJournalLogs,
    IReadOnlyDictionary<int, string> LockedJournalLogs,
    int TrackedQuestId);

/// <summary>Fired after every change of facts, even if the objective is the same.</summary>
/// <param name="Description">The localization term of the objective, or an empty string.</param>
/// <param name="IsRestated">Whether the objective is the last one, although its text may have changed.</param>
public sealed record UpdateQuestObjective(string Description, bool IsRestated = false);

/// <summary>Fired when the tracked quest has changed.</summary>
/// <param name="Description">The localization term of its objective, or an empty string.</param>
/// <param name="ManualToggle">Whether the player changed it, rather than a graph.</param>
public sealed record TrackingUpdate(string Description, bool ManualToggle);

/// <summary>Handled like <see cref="UpdateQuestObjective"/>.</summary>
public sealed record AddQuestObjective(string Description);

/// <summary>Marks the objective on the map as completed, and removes it.</summary>
public sealed record CompleteQuestObjective;
