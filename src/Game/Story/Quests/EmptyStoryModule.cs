/*
 * Answers story queries from values set at construction, so code that needs an IStoryModule can
 * run without a quest graph, a server or signals. Lookups report nothing found, and methods that
 * would change progress do nothing, so the journal pages and the tracked id stay as the
 * initializer set them.
 */
using System.Collections.Frozen;
using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Story;

/// <summary>A story module without quests, for the gallery and tests. It provides a fixed list of journal pages.</summary>
public sealed class EmptyStoryModule : IStoryModule
{
    public int TrackedQuestId { get; init; } = -1;

    public IReadOnlySet<int> AvailableQuestNodeIds { get; } = new HashSet<int>();

    public IReadOnlyList<int> StartedQuestIdList => [];

    public string TrackedObjective => "";

    public IReadOnlyDictionary<int, string> ActiveJournalLogs { get; init; } = FrozenDictionary<int, string>.Empty;

    public IReadOnlyDictionary<int, string> FinishedJournalLogs { get; init; } = FrozenDictionary<int, string>.Empty;

    public IReadOnlyDictionary<int, string> LockedJournalLogs { get; init; } = FrozenDictionary<int, string>.Empty;

    public bool HasFinishedAll { get; init; }

    /// <summary>
    /// Follows the interface's rule for an unknown node, with -1 as the quest id.
    /// </summary>
    public bool TryGetQuestIdByQuestNodeId(int questNodeId, out int questId)
    {
        questId = -1;
        return false;
    }

    public bool TryGetCurrentQuest([NotNullWhen(true)] out StoryGraph.Quest? quest)
    {
        quest = null;
        return false;
    }

    public QuestNodeInstance? GetQuestNodeInstanceByQuestNodeId(int questNodeId) => null;

    public bool TryGetQuestNodeByQuestNodeId(int questNodeId, [NotNullWhen(true)] out StoryGraph.QuestNode? node)
    {
        node = null;
        return false;
    }

    /// <summary>
    /// Keeps no record, so StartedQuestIdList stays empty after the call.
    /// </summary>
    public void AddStartedQuest(int questId, long questGiverInstanceId)
    {
    }

    public void FinishQuest(int questId)
    {
    }

    public void SetTrackedQuest(int questId, bool manualToggle)
    {
    }

    public void HandleEndBehaviourGraphResponse(EndBehaviourGraphResponse response)
    {
    }

    /// <summary>
    /// Yields neither Available nor NoPoi, so a caller is not offered a move that RelocateQuest
    /// would ignore.
    /// </summary>
    public RelocationStatus CheckTrackedQuestForRelocation(int questId) =>
        questId == TrackedQuestId ? RelocationStatus.TooClose : RelocationStatus.Unavailable;

    public void RelocateQuest()
    {
    }
}
