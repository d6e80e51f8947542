namespace MorvaneWorld.Graphs;

public interface IValueChecker
{
    bool HasDesiredValue(TraversableGraph graph);
}

/// <summary>
/// A condition of a branch. It is stateless, so it can be stored in static fields. <c>&amp;</c> and <c>|</c> use short-circuit evaluation.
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
