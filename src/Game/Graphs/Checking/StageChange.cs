namespace MorvaneWorld.Graphs;

/// <summary>What a graph has done to the screen so far. A graph must end with none of these.</summary>
[Flags]
public enum StageState
{
    None = 0,
    InEnviro = 1,
    OnBlack = 2,
    SlotTaken = 4,
}

/// <summary>What a node needs of the <see cref="StageState"/> and how it changes it.</summary>
public readonly record struct StageChange(
    StageState Sets = default, StageState Clears = default, StageState Needs = default, StageState Forbids = default)
{
    public StageState Apply(StageState before) => before & ~Clears | Sets;

    /// <summary>This change followed by another; only what they set and clear is combined.</summary>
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
