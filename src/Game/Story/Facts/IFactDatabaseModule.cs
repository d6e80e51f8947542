namespace MorvaneWorld.Story;

/// <summary>The facts of the story as the server last told them, with what was applied here since.</summary>
public interface IFactDatabaseModule
{
    IFactSource FactSource { get; }

    bool IsValidFact(int fact);

    int GetFact(int fact);

    /// <summary>Changes facts here only; who wants them kept sends them to the server too.</summary>
    void ApplyFacts(IReadOnlyDictionary<int, int> facts);

    void ApplyFact(int factId, int factValue);

    /// <summary>Puts the value of fact 12 where a text says "&lt;&lt;fact=12&gt;&gt;".</summary>
    string? ReplaceFactTag(string? source);

    /// <summary>Whether one comparison holds, such as "f12 >= 1".</summary>
    bool EvaluateSimpleExpression(string simpleExpression);
}

/// <summary>These facts have just changed.</summary>
public sealed record FactDatabaseUpdatedSignal(IReadOnlyDictionary<int, int> Facts);
