namespace MorvaneWorld.Story;

/// <param name="Objective">A term.</param>
public sealed record QuestObjective(int ObjectiveId, string Objective);

public sealed record QuestObjectivesList(int QuestId, IReadOnlyList<QuestObjective> ObjectivesList);

/// <summary>The texts that tell the player what to do next.</summary>
public sealed record ObjectivesStorage(IReadOnlyList<QuestObjectivesList> Objectives)
{
    /// <returns>Empty for an unknown quest or objective.</returns>
    public string GetTerm(int questId, int objectiveId) =>
        Objectives.FirstOrDefault(list => list.QuestId == questId)?.ObjectivesList
            .FirstOrDefault(objective => objective.ObjectiveId == objectiveId)?.Objective ?? "";
}

public sealed record StoryModuleSettings(ObjectivesStorage ObjectivesStorage);
