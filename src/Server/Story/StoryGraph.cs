using System.Globalization;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Server.Story;

/// <summary>The quests, their steps, and the connections between steps.</summary>
internal sealed class StoryGraph
{
    private static readonly (string Sign, Func<int, int, bool> Holds)[] Comparisons =
    [
        ("<=", (a, b) => a <= b), (">=", (a, b) => a >= b), ("<", (a, b) => a < b), (">", (a, b) => a > b), ("=", (a, b) => a == b),
    ];

    private readonly Container data;

    public StoryGraph(Container data)
    {
        this.data = data;
        var reached = data.QuestNodeEdges.Select(edge => edge.ToQuestNodeId).ToHashSet();
        Beginnings = [.. data.QuestNodes.Where(node => !reached.Contains(node.Id) && Quest(node.QuestId) is not null)];
    }

    /// <summary>The first step of each quest, where its quest giver stands.</summary>
    public IReadOnlyList<Container.QuestNode> Beginnings { get; }

    public Container.Quest? Quest(int id) => data.Quests.Find(quest => quest.Id == id);

    public Container.QuestNode? Node(int id) => data.QuestNodes.Find(node => node.Id == id);

    public Container.QuestNodeOutput? Output(int node, string name) =>
        data.QuestNodeOutputs.Find(output => output.QuestNodeId == node && output.Name == name);

    /// <summary>The steps that follow an output.</summary>
    public IEnumerable<Container.QuestNode> After(Container.QuestNodeOutput output) =>
        data.QuestNodeEdges.Where(edge => edge.FromQuestNodeOutputId == output.Id).Select(edge => Node(edge.ToQuestNodeId))
            .OfType<Container.QuestNode>();

    /// <summary>A quest can begin when those before it are finished and the facts allow it.</summary>
    public bool CanBegin(Container.QuestNode node, Journal journal) =>
        Quest(node.QuestId) is { } quest
        && !journal.Finished.Contains(quest.Id) && !journal.Active.Contains(quest.Id)
        && data.QuestEdges.Where(edge => edge.ToQuestId == quest.Id).All(edge => journal.Finished.Contains(edge.FromQuestId))
        && Holds(quest.ActivationCriteria, journal) && Holds(node.ActivationCriteria, journal);

    /// <summary>Evaluates a comparison of a fact with a number, such as "f12 >= 1". An empty text is true.</summary>
    public static bool Holds(string criteria, Journal journal)
    {
        if (string.IsNullOrWhiteSpace(criteria))
            return true;
        var (sign, holds) = Comparisons.FirstOrDefault(comparison => criteria.Contains(comparison.Sign, StringComparison.Ordinal));
        return sign is not null && criteria.Split(sign) is [var left, var right] && left.Trim().StartsWith('f')
            && int.TryParse(left.Trim().AsSpan(1), CultureInfo.InvariantCulture, out var fact)
            && int.TryParse(right, CultureInfo.InvariantCulture, out var number)
            && holds(journal.Fact(fact), number);
    }
}
