namespace MorvaneWorld.Story;

/// <param name="Objective">The localization term of the objective.</param>
public sealed record QuestObjective(int ObjectiveId, FactDependentValue Objective);

public sealed record QuestObjectivesList(int QuestId, IReadOnlyList<QuestObjective> ObjectivesList);

/// <summary>The objectives of all quests.</summary>
public sealed record ObjectivesStorage(IReadOnlyList<QuestObjectivesList> Objectives)
{
    /// <returns>An empty string for an unknown quest or objective.</returns>
    public string GetTerm(int questId, int objectiveId, IFactDatabaseModule facts) =>
        Objectives.FirstOrDefault(list => list.QuestId == questId)?.ObjectivesList
            .FirstOrDefault(objective => objective.ObjectiveId == objectiveId)?.Objective.GetValue(facts) ?? "";
}

public sealed record StoryModuleSettings(ObjectivesStorage ObjectivesStorage);
