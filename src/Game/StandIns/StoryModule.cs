/*
 * Answers quest queries as if no quest existed: ids are -1, collections are empty, and lookups
 * return null or false. The methods that would start, finish or track a quest have empty bodies,
 * so calling them changes no later answer.
 */
using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Story;

/// <summary>No quest has begun.</summary>
public class StoryModule : IStoryModule
{
    public int TrackedQuestId => -1;

    public IReadOnlySet<int> AvailableQuestNodeIds { get; } = new HashSet<int>();

    public IReadOnlyList<int> StartedQuestIdList => [];

    public bool TryGetQuestIdByQuestNodeId(int questNodeId, out int questId)
    {
        questId = -1;
        return false;
    }

    /// <summary>
    /// NotNullWhen promises callers a quest only on true, so null is allowed here because the
    /// result is false.
    /// </summary>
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
}
