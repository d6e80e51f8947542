using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Story;

/// <summary>The player's progress through the quests.</summary>
public interface IStoryModule
{
    /// <summary>-1 when no quest is tracked.</summary>
    int TrackedQuestId { get; }

    /// <summary>The first nodes of all quests that could begin now.</summary>
    IReadOnlySet<int> AvailableQuestNodeIds { get; }

    IReadOnlyList<int> StartedQuestIdList { get; }

    /// <summary>The term of the tracked quest's objective, or empty.</summary>
    string TrackedObjective { get; }

    /// <summary>The addresses of the pages of started quests, by quest id.</summary>
    IReadOnlyDictionary<int, string> ActiveJournalLogs { get; }

    IReadOnlyDictionary<int, string> FinishedJournalLogs { get; }

    /// <summary>The same for quests that could begin now.</summary>
    IReadOnlyDictionary<int, string> LockedJournalLogs { get; }

    /// <param name="questId">-1 for an unknown node.</param>
    bool TryGetQuestIdByQuestNodeId(int questNodeId, out int questId);

    /// <summary>The tracked quest.</summary>
    bool TryGetCurrentQuest([NotNullWhen(true)] out StoryGraph.Quest? quest);

    QuestNodeInstance? GetQuestNodeInstanceByQuestNodeId(int questNodeId);

    bool TryGetQuestNodeByQuestNodeId(int questNodeId, [NotNullWhen(true)] out StoryGraph.QuestNode? node);

    /// <summary>Does nothing for a quest that has started already.</summary>
    void AddStartedQuest(int questId, long questGiverInstanceId);

    /// <summary>Moves the quest from the started to the finished ones, and stops tracking it.</summary>
    void FinishQuest(int questId);

    void SetTrackedQuest(int questId, bool manualToggle);

    /// <summary>Takes over the quest points that a successful end of a quest step names.</summary>
    void HandleEndBehaviourGraphResponse(EndBehaviourGraphResponse response);

    RelocationStatus CheckTrackedQuestForRelocation(int questId);

    /// <summary>Asks the server to move the tracked quest near the player, and blocks the input until it has answered.</summary>
    void RelocateQuest();
}
