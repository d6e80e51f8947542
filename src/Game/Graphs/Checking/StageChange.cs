namespace MorvaneWorld.Graphs;

/// <summary>Changes to the screen that a graph must undo before it ends.</summary>
[Flags]
public enum StageState
{
    None = 0,
    InEnviro = 1,
    OnBlack = 2,
    SlotTaken = 4,
}

/// <summary>The <see cref="StageState"/> that a node requires, and how the node changes it.</summary>
public readonly record struct StageChange(
    StageState Sets = default, StageState Clears = default, StageState Needs = default, StageState Forbids = default)
{
    public StageState Apply(StageState before) => before & ~Clears | Sets;

    /// <summary>Combines the states that this change and the next set and clear.</summary>
    public StageChange Then(StageChange next) => new(next.Apply(Sets), Clears | next.Clears);
}

public enum ReferenceKind
{
    Address,
    Term,
    Monster,
    QuestExit,
}

/// <param name="Source">File and line of the script.</param>
public sealed record GraphReference(ReferenceKind Kind, string Value, string Source);
