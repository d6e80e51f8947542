using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Story;

/// <summary>The player's progress through the quests.</summary>
public interface IStoryModule
{
    /// <summary>-1 if no quest is tracked.</summary>
    int TrackedQuestId { get; }

    /// <summary>The first nodes of all quests that can be started now.</summary>
    IReadOnlySet<int> AvailableQuestNodeIds { get; }

    IReadOnlyList<int> StartedQuestIdList { get; }

    /// <summary>The localization term of the tracked quest's objective, or an empty string.</summary>
    string TrackedObjective { get; }

    /// <summary>The asset addresses of the journal pages of started quests, by quest id.</summary>
    IReadOnlyDictionary<int, string> ActiveJournalLogs { get; }

    IReadOnlyDictionary<int, string> FinishedJournalLogs { get; }

    /// <summary>The same for quests that can be started now.</summary>
    IReadOnlyDictionary<int, string> LockedJournalLogs { get; }

    /// <summary>Whether no quest of this season is left.</summary>
    bool HasFinishedAll { get; }

    /// <param name="questId">-1 if the node is unknown.</param>
    bool TryGetQuestIdByQuestNodeId(int questNodeId, out int questId);

    /// <summary>Returns the tracked quest.</summary>
    bool TryGetCurrentQuest([NotNullWhen(true)] out StoryGraph.Quest? quest);

    QuestNodeInstance? GetQuestNodeInstanceByQuestNodeId(int questNodeId);

    bool TryGetQuestNodeByQuestNodeId(int questNodeId, [NotNullWhen(true)] out StoryGraph.QuestNode? node);

    /// <summary>Has no effect if the quest has already been started.</summary>
    void AddStartedQuest(int questId, long questGiverInstanceId);

    /// <summary>Marks a started quest as finished, and stops tracking it.</summary>
    void FinishQuest(int questId);

    void SetTrackedQuest(int questId, bool manualToggle);

    /// <summary>Applies the quest points from the server's response to the end of a quest step. Ignores a failed response.</summary>
    void HandleEndBehaviourGraphResponse(EndBehaviourGraphResponse response);

    RelocationStatus CheckTrackedQuestForRelocation(int questId);

    /// <summary>Requests the server to move the tracked quest closer to the player. Blocks input until the response arrives.</summary>
    void RelocateQuest();
}
