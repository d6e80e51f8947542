using System.Globalization;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Story;

/// <summary>Everything about facts but where they come from.</summary>
public abstract partial class FactDatabaseModule(SignalBus signalBus) : IFactDatabaseModule
{
    /// <summary>In the order in which they are looked for: those of two signs come first.</summary>
    private static readonly (string Text, Func<int, int, bool> Holds)[] Operators =
    [
        ("<=", (fact, number) => fact <= number),
        (">=", (fact, number) => fact >= number),
        ("<", (fact, number) => fact < number),
        (">", (fact, number) => fact > number),
        ("=", (fact, number) => fact == number),
    ];

    private FactDatabase factDatabase = new();

    public IFactSource FactSource => factDatabase;

    public bool IsValidFact(int fact) => fact != FactDatabaseKeys.NONE;

    public int GetFact(int fact) => IsValidFact(fact) ? factDatabase.GetFact(fact) : 0;

    public void ApplyFacts(IReadOnlyDictionary<int, int> facts)
    {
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

        return false;
    }

    /// <summary>A new snapshot takes the place of the old; stories that run keep the one they began with.</summary>
    protected void Replace(IReadOnlyDictionary<int, int> facts) => factDatabase = new FactDatabase(facts);

    private string ValueOfTag(Match tag)
    {
        if (int.TryParse(tag.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var fact))
            return GetFact(fact).ToString(CultureInfo.InvariantCulture);
        Log.Warning($"The tag {tag.Value} names no fact.");
        return tag.Value;
    }

    private static int Number(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    [GeneratedRegex("<<fact=([0-9]+)>>")]
    private static partial Regex FactTag();
}

/// <summary>Facts without a server, for scenes that stand alone.</summary>
public sealed class MockFactDatabaseModule(SignalBus signalBus) : FactDatabaseModule(signalBus);
