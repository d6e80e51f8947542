namespace MorvaneWorld.Story;

/// <summary>The facts received from the server, including changes applied locally since then.</summary>
public interface IFactDatabaseModule
{
    IFactSource FactSource { get; }

    bool IsValidFact(int fact);

    int GetFact(int fact);

    /// <summary>Changes facts locally. To store them, the caller must also send them to the server.</summary>
    void ApplyFacts(IReadOnlyDictionary<int, int> facts);

    void ApplyFact(int factId, int factValue);

    /// <summary>Replaces tags such as "&lt;&lt;fact=12&gt;&gt;" by the value of the fact.</summary>
    string? ReplaceFactTag(string? source);

    /// <summary>Evaluates a single comparison such as "f12 >= 1".</summary>
    bool EvaluateSimpleExpression(string simpleExpression);
}

/// <summary>Fired after facts have changed.</summary>
public sealed record FactDatabaseUpdatedSignal(IReadOnlyDictionary<int, int> Facts);
