using MorvaneWorld.Protocol;

namespace MorvaneWorld.Story;

/// <summary>No quest has begun.</summary>
public class StoryModule
{
    public int TrackedQuestId => -1;

    public QuestNodeInstance? GetQuestNodeInstanceByQuestNodeId(int questNodeId) => null;
}
