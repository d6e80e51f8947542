namespace MorvaneWorld.Story;

public sealed record FactValuePair(Fact Fact, string Value);

/// <summary>The value of the first entry whose condition holds, or the default.</summary>
public sealed record FactDependentValue(string DefaultValue = "")
{
    public IReadOnlyList<FactValuePair> Entries { get; init; } = [];

    public string GetValue(IFactDatabaseModule factDatabase) =>
        Entries.FirstOrDefault(entry => entry.Fact.IsTrue(factDatabase))?.Value ?? DefaultValue;
}
