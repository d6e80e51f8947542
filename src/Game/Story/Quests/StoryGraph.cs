using System.Diagnostics.CodeAnalysis;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Story;

/// <summary>The quests of the catalogue: their order, their steps, and the outputs of the steps.</summary>
public sealed class StoryGraph
{
    private readonly Dictionary<int, Quest> seasonGraphs = [];
    private readonly Dictionary<int, Quest> questMap = [];
    private readonly Dictionary<int, QuestNode> questNodeMap = [];
    private readonly Dictionary<int, QuestNodeOutput> questNodeOutputMap = [];

    public void BuildSeasonGraphs(Rows container)
    {
        foreach (var row in container.QuestNodeOutputs)
            questNodeOutputMap[row.Id] = new QuestNodeOutput(row.Id, row.QuestNodeId, row.Name, row.Endpoint > 0);
        foreach (var row in container.Quests)
            questMap[row.Id] = new Quest(row.Id, row.SeasonId, row.Name, row.ActivationCriteria, row.JournalLog);

        // The first step of a quest is the one without an incoming edge.
        var followers = container.QuestNodeEdges.Select(edge => edge.ToQuestNodeId).ToHashSet();
        var continued = container.QuestNodeEdges.Select(edge => edge.FromQuestNodeOutputId).ToHashSet();
        foreach (var row in container.QuestNodes)
        {
            if (!questMap.TryGetValue(row.QuestId, out var quest))
                continue;
            if (!followers.Contains(row.Id))
            {
                quest.RootNodeId = row.Id;
                quest.RootActivationCriteria = row.ActivationCriteria;
            }

            var outputs = questNodeOutputMap.Values.Where(output => output.QuestNodeId == row.Id).ToList();
            var isNeeded = outputs.Exists(output => output.IsEndPoint || continued.Contains(output.Id));
            questNodeMap[row.Id] = new QuestNode(row.Id, quest, outputs, isNeeded);
        }

        foreach (var edge in container.QuestEdges)
        {
            if (!questMap.TryGetValue(edge.FromQuestId, out var from) || !questMap.TryGetValue(edge.ToQuestId, out var to))
                continue;
            from.Children.Add(to);
            to.Parent = from;
        }

        foreach (var row in container.Quests)
        {
            if (!seasonGraphs.ContainsKey(row.SeasonId))
                seasonGraphs[row.SeasonId] = GetRoot(questMap[row.Id]);
        }
    }

    public bool TryGetQuest(int id, [NotNullWhen(true)] out Quest? quest) => questMap.TryGetValue(id, out quest);

    public bool TryGetQuestNode(int id, [NotNullWhen(true)] out QuestNode? questNode) => questNodeMap.TryGetValue(id, out questNode);

    public bool TryGetQuestIdByQuestNodeId(int questNodeId, out int questId)
    {
        questId = questNodeMap.GetValueOrDefault(questNodeId)?.Quest.Id ?? -1;
        return questId != -1;
    }

    /// <summary>Returns the first steps of all quests whose predecessors are finished and whose conditions are met.</summary>
    public HashSet<int> GetAvailableQuestNodeIds(int seasonId, IFactDatabaseModule factDatabase, IReadOnlySet<int> finishedQuests)
    {
        var available = new HashSet<int>();
        var visited = new HashSet<Quest>();
        if (seasonGraphs.TryGetValue(seasonId, out var root))
            Visit(root);
        return available;

        void Visit(Quest quest)
        {
            if (!visited.Add(quest))
                return;
            if (finishedQuests.Contains(quest.Id))
                quest.Children.ForEach(Visit);
            else if (IsAvailable(quest, factDatabase))
                available.Add(quest.RootNodeId);
        }
    }

    public bool HasFinishedAll(int seasonId, IReadOnlySet<int> finishedQuests) =>
        seasonGraphs.ContainsKey(seasonId)
        && questMap.Values.All(quest => quest.SeasonId != seasonId || finishedQuests.Contains(quest.Id));

    /// <summary>Returns the journal page of a quest. Only direct successors of the season's first quest have one.</summary>
    public string? GetJournalLog(int seasonId, int questId) =>
        seasonGraphs.GetValueOrDefault(seasonId)?.Children.Find(quest => quest.Id == questId)?.JournalLog;

    public static Quest GetRoot(Quest quest)
    {
        var passed = new HashSet<Quest>();
        while (quest.Parent is { } parent && passed.Add(quest))
            quest = parent;
        return quest;
    }

    public static bool IsAvailable(Quest quest, IFactDatabaseModule factDatabase)
    {
        try
        {
            return Holds(quest.ActivationCriteria) && Holds(quest.RootActivationCriteria);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Log.Error($"Quest {quest.Id} is unavailable because its activation criteria are malformed: {error.Message}");
            return false;
        }

        bool Holds(string criteria) => criteria.Length == 0 || factDatabase.EvaluateSimpleExpression(criteria);
    }

    public sealed class Quest(int id, int seasonId, string name, string activationCriteria, string journalLog)
    {
        public int Id => id;

        public int SeasonId => seasonId;

        public string Name => name;

        /// <summary>The quests that are unlocked by this one.</summary>
        public List<Quest> Children { get; } = [];

        public Quest? Parent { get; internal set; }

        /// <summary>A single comparison of a fact, or an empty string.</summary>
        public string ActivationCriteria => activationCriteria;

        /// <summary>The asset address of its journal page, or an empty string.</summary>
        public string JournalLog => journalLog;

        public int RootNodeId { get; internal set; }

        public string RootActivationCriteria { get; internal set; } = "";
    }

    /// <param name="IsNeeded">Whether the quest continues or ends after this step. The player can leave out the others.</param>
    public sealed record QuestNode(int Id, Quest Quest, IReadOnlyList<QuestNodeOutput> Outputs, bool IsNeeded);

    /// <param name="Name">The name of the exit through which the step is left.</param>
    /// <param name="IsEndPoint">Whether this exit finishes the quest.</param>
    public sealed record QuestNodeOutput(int Id, int QuestNodeId, string Name, bool IsEndPoint);
}
