/*
 * Lets scripts write integer arithmetic and comparisons with ordinary operators. Each operator
 * only wraps its operands in a new delegate. The numbers are read when GetIntValue is called with
 * a graph, or when a GraphCondition made by Compare is checked.
 */
namespace MorvaneWorld.Graphs;

public interface IIntValueProvider
{
    int GetIntValue(TraversableGraph graph);
}

/// <summary>An integer that is evaluated when it is read. Sums and products wrap at 32 bits; dividing by 0 returns 0.</summary>
public sealed class GraphValue(Func<TraversableGraph, int> read) : IIntValueProvider
{
    /// <summary>
    /// Allows plain numbers as operands: in a comparison with 1, the 1 becomes a value that ignores
    /// the graph.
    /// </summary>
    public static implicit operator GraphValue(int value) => new(_ => value);

    public static GraphValue operator +(GraphValue a, GraphValue b) => Combine(a, b, (x, y) => x + y);

    public static GraphValue operator -(GraphValue a, GraphValue b) => Combine(a, b, (x, y) => x - y);

    public static GraphValue operator *(GraphValue a, GraphValue b) => Combine(a, b, (x, y) => x * y);

    /// <summary>
    /// Dividing int.MinValue by -1 would throw in 32 bits. In 64 bits it gives 2147483648, which
    /// the cast wraps back to int.MinValue.
    /// </summary>
    public static GraphValue operator /(GraphValue a, GraphValue b) => Combine(a, b, (x, y) => y == 0 ? 0 : (int)((long)x / y));

    public static GraphCondition operator >(GraphValue a, GraphValue b) => a.Compare(Operator.GreaterThan, b);

    public static GraphCondition operator >=(GraphValue a, GraphValue b) => a.Compare(Operator.GreaterOrEqualTo, b);

    public static GraphCondition operator <(GraphValue a, GraphValue b) => a.Compare(Operator.LowerThan, b);

    public static GraphCondition operator <=(GraphValue a, GraphValue b) => a.Compare(Operator.LowerOrEqualTo, b);

    /// <summary>
    /// A method, because == is not overloaded here and compares references.
    /// </summary>
    public GraphCondition Is(GraphValue other) => Compare(Operator.Equal, other);

    /// <summary>
    /// Both sides are read anew at each check.
    /// </summary>
    public GraphCondition Compare(Operator comparison, GraphValue other) =>
        new(graph => OperationEvaluator.IsTrue(GetIntValue(graph), other.GetIntValue(graph), comparison));

    public int GetIntValue(TraversableGraph graph) => read(graph);

    private static GraphValue Combine(GraphValue a, GraphValue b, Func<int, int, int> operation) =>
        new(graph => operation(a.GetIntValue(graph), b.GetIntValue(graph)));
}
