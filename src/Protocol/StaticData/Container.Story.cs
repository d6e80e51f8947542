namespace MorvaneWorld.Protocol.StaticData;

// Quests, their steps and connections.
public sealed partial class Container
{
    public sealed class Season
    {
        public int Id;
        public string Name = "";
    }

    public sealed class Quest
    {
        public int Id;
        public int SeasonId;
        public string Name = "";
        public string JournalLog = "";
        public string ActivationCriteria = "";
    }

    /// <summary>A quest that follows another.</summary>
    public sealed class QuestEdge
    {
        public int FromQuestId;
        public int ToQuestId;
    }

    /// <summary>A step of a quest.</summary>
    public sealed class QuestNode
    {
        public int Id;
        public int QuestId;
        public string Name = "";
        public string ActivationCriteria = "";
    }

    /// <summary>An output of a step. An endpoint completes the quest.</summary>
    public sealed class QuestNodeOutput
    {
        public int Id;
        public int QuestNodeId;
        public string Name = "";
        public int Endpoint;
    }

    /// <summary>The step that an output leads to.</summary>
    public sealed class QuestNodeEdge
    {
        public int FromQuestNodeOutputId;
        public int ToQuestNodeId;
    }
}
