namespace MorvaneWorld.Story;

/// <summary>A condition on the value of one fact. False if the fact id is invalid.</summary>
public sealed record Fact(int FactID = FactDatabaseKeys.NONE, Operator FactOperator = Operator.Equal, int FactValue = 0)
{
    public bool IsTrue(IFactDatabaseModule factDatabase) =>
        factDatabase.IsValidFact(FactID) && OperationEvaluator.IsTrue(factDatabase.GetFact(FactID), FactValue, FactOperator);
}
