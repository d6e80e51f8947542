using MorvaneWorld.Content.Comics;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>
/// The objectives and the journal page of a quest. Entries without a condition are visible from the preceding objective on.
/// </summary>
/// <param name="slug">The file name of the quest's "journal_log" in the catalogue.</param>
public sealed class QuestPage(int questId, string slug, Wording title, Sprite icon) : JournalPage<QuestPage>(slug, title, icon)
{
    private readonly List<QuestObjective> objectives = [];
    private readonly List<QuestItem> items = [];
    private readonly List<int> stages = [0];

    public int QuestId => questId;

    /// <summary>The values of <see cref="ObjectiveFact"/> in playing order. They must rise, or later entries appear too early.</summary>
    public IReadOnlyList<int> Stages => stages;

    public string? CompletedTerm { get; init; }

    /// <summary>The id of the fact that contains the current objective.</summary>
    public int ObjectiveFact => StoryModule.OBJECTIVE_FACT_PREFIX + questId;

    public QuestObjectivesList Objectives => new(questId, objectives);

    /// <summary>Quests are listed by ascending id.</summary>
    public QuestLog Log
    {
        get
        {
            var log = Fill(new QuestLog { QuestItems = items, OrderNumber = -questId });
            return CompletedTerm is null ? log : log with { CompletedTerm = CompletedTerm };
        }
    }

    protected override Fact DefaultCondition => When.AtLeast(ObjectiveFact, stages[^1]);

    public string TermOf(int objective) => objectives.First(known => known.ObjectiveId == objective).Objective.DefaultValue;

    public QuestPage Objective(int number, string english, string german)
    {
        objectives.Add(new(number, new(Term($"OBJECTIVE_{number}", new(english, german)))));
        return From(number);
    }

    /// <summary>Changes the text of the last objective while the condition is met.</summary>
    public QuestPage Restated(Fact when, string english, string german)
    {
        var (number, text) = objectives[^1];
        var later = new FactValuePair(when, Term($"OBJECTIVE_{number}_{text.Entries.Count + 1}", new(english, german)));
        objectives[^1] = new(number, text with { Entries = [.. text.Entries, later] });
        return this;
    }

    /// <summary>Starts a stage without an objective, such as the end.</summary>
    public QuestPage From(int number)
    {
        stages.Add(number);
        return this;
    }

    /// <summary>Adds a comic that the player can watch again.</summary>
    public QuestPage Comic(StripScript strip) => Add(new(QuestLogEntryType.Cutscene, DefaultCondition)
    {
        CutsceneToPlay = strip.Address,
        CutsceneImagePath = strip.PictureAddress,
    });

    /// <param name="graph">The name of the graph that is started when the item is clicked.</param>
    public QuestPage Item(int id, Fact when, string english, string german, Sprite picture, string graph, int questNodeId = -1)
    {
        items.Add(new QuestItem
        {
            Id = id,
            Slug = graph,
            Name = Term($"ITEM_{id}", new(english, german)),
            Fact = when,
            ImagePath = Picture($"item_{id}", picture),
            InteractionGraph = AssetsPaths.GetBehaviourGraphPath(graph),
            QuestNodeId = questNodeId,
        });
        return this;
    }

    public override void AddTo(AssetTable table)
    {
        base.AddTo(table);
        table.Add(Address, Log);
    }
}
