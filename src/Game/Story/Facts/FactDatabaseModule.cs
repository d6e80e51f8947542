/*
 * Keeps the current facts in memory and answers questions about them by id, as tags inside texts
 * and as simple comparisons. Tags and comparisons both read through GetFact, which turns NONE into
 * 0. ApplyFacts changes the current database in place and then announces it, while Replace swaps
 * in a new database without a signal.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Story;

/// <summary>The common implementation for facts from any source.</summary>
public abstract partial class FactDatabaseModule(SignalBus signalBus) : IFactDatabaseModule
{
    /// <summary>In parsing order: operators with two characters must precede those with one.</summary>
    private static readonly (string Text, Func<int, int, bool> Holds)[] Operators =
    [
        ("<=", (fact, number) => fact <= number),
        (">=", (fact, number) => fact >= number),
        ("<", (fact, number) => fact < number),
        (">", (fact, number) => fact > number),
        ("=", (fact, number) => fact == number),
    ];

    private FactDatabase factDatabase = new();

    /// <summary>
    /// Returns the current object, not a copy. Whoever keeps it sees later changes by ApplyFacts,
    /// but none made after a Replace.
    /// </summary>
    public IFactSource FactSource => factDatabase;

    public bool IsValidFact(int fact) => fact != FactDatabaseKeys.NONE;

    public int GetFact(int fact) => IsValidFact(fact) ? factDatabase.GetFact(fact) : 0;

    public void ApplyFacts(IReadOnlyDictionary<int, int> facts)
    {
        // Everything is written before the signal fires, so a listener that calls GetFact sees the
        // complete set. Facts missing from the dictionary keep their values.
        foreach (var (fact, value) in facts)
            factDatabase.SetFact(fact, value);
        signalBus.SafeFire(new FactDatabaseUpdatedSignal(facts));
    }

    public void ApplyFact(int factId, int factValue) => ApplyFacts(new Dictionary<int, int> { [factId] = factValue });

    public string? ReplaceFactTag(string? source) =>
        string.IsNullOrEmpty(source)
            ? source
            : FactTag().Replace(source, ValueOfTag);

    public bool EvaluateSimpleExpression(string simpleExpression)
    {
        // The first operator found decides. If = came first, f5<=3 would split into "f5<" and "3",
        // and parsing "5<" would throw.
        foreach (var (text, holds) in Operators)
        {
            if (!simpleExpression.Contains(text, StringComparison.Ordinal))
                continue;
            var sides = simpleExpression.Split(text, StringSplitOptions.RemoveEmptyEntries);
            if (sides.Length != 2)
                throw new FormatException("Invalid simple expression: " + simpleExpression);
            var fact = sides[0].Trim();
            if (!fact.StartsWith('f'))
                throw new FormatException("Invalid left hand value of simple expression: " + simpleExpression);
            return holds(GetFact(Number(fact.Replace("f", ""))), Number(sides[1]));
        }

        // Reached only without a known operator, as in "f5". A malformed comparison throws
        // instead.
        return false;
    }

    /// <summary>Replaces all facts. Running graphs keep the snapshot that they started with.</summary>
    protected void Replace(IReadOnlyDictionary<int, int> facts) => factDatabase = new FactDatabase(facts);

    private string ValueOfTag(Match tag)
    {
        // Eleven nines match the pattern but exceed an int, so such a tag stays in the text as
        // written.
        if (int.TryParse(tag.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var fact))
            return GetFact(fact).ToString(CultureInfo.InvariantCulture);
        Log.Warning($"The tag {tag.Value} names no fact.");
        return tag.Value;
    }

    private static int Number(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    [GeneratedRegex("<<fact=([0-9]+)>>")]
    private static partial Regex FactTag();
}

/// <summary>Facts without a server, for tests and the gallery.</summary>
public sealed class MockFactDatabaseModule(SignalBus signalBus) : FactDatabaseModule(signalBus);
