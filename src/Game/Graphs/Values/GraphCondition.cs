namespace MorvaneWorld.Graphs;

public interface IValueChecker
{
    bool HasDesiredValue(TraversableGraph graph);
}

/// <summary>
/// A question that a branch asks. It holds no state, so a quest may keep its conditions in static fields. <c>&amp;</c> and
/// <c>|</c> stop at the first operand that decides.
/// </summary>
public sealed class GraphCondition(Func<TraversableGraph, bool> holds) : IValueChecker
{
    public static GraphCondition operator &(GraphCondition a, GraphCondition b) =>
        new(graph => a.HasDesiredValue(graph) && b.HasDesiredValue(graph));

    public static GraphCondition operator |(GraphCondition a, GraphCondition b) =>
        new(graph => a.HasDesiredValue(graph) || b.HasDesiredValue(graph));

    public static GraphCondition operator !(GraphCondition a) => new(graph => !a.HasDesiredValue(graph));

    public bool HasDesiredValue(TraversableGraph graph) => holds(graph);
}
