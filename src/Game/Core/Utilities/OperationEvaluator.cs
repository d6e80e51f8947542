/*
 * Turns an operator value into a comparison by calling CompareTo once and testing the sign of its
 * result.
 */
namespace MorvaneWorld.Core;

public enum Operator
{
    Equal = 0,
    NotEqual = 1,
    GreaterThan = 2,
    GreaterOrEqualTo = 3,
    LowerThan = 4,
    LowerOrEqualTo = 5,
}

/// <summary>Evaluates comparisons whose operator is data, as in story conditions.</summary>
public static class OperationEvaluator
{
    public static bool IsTrue<T>(T value1, T value2, Operator operatorType)
        where T : IComparable<T>
    {
        // Only the sign counts: 3 against 5 gives a negative order, so NotEqual, LowerThan and
        // LowerOrEqualTo are true. Undefined operator values throw.
        var order = value1.CompareTo(value2);
        return operatorType switch
        {
            Operator.Equal => order == 0,
            Operator.NotEqual => order != 0,
            Operator.GreaterThan => order > 0,
            Operator.GreaterOrEqualTo => order >= 0,
            Operator.LowerThan => order < 0,
            Operator.LowerOrEqualTo => order <= 0,
            _ => throw new NotImplementedException($"Operator {operatorType} is not implemented."),
        };
    }
}
