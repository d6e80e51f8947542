using System.Runtime.InteropServices;

namespace MorvaneWorld.Story;

public interface IFactSource
{
    int GetFact(int fact);
}

public interface IFactSink
{
    void SetFact(int fact, int value);
}

/// <summary>The story's variables: integer values by fact id. The default value is 0.</summary>
public sealed class FactDatabase(IReadOnlyDictionary<int, int>? facts = null) : IFactSource, IFactSink
{
    private readonly Dictionary<int, int> facts = facts is null ? [] : new Dictionary<int, int>(facts);

    public int GetFact(int fact) => facts.GetValueOrDefault(fact);

    public void SetFact(int fact, int value) => facts[fact] = value;
}

/// <summary>
/// The facts as seen by a running graph. Changes are not written to the source: the values that were read or written are collected, sent to
/// the server when the graph ends, and applied after the server has accepted them.
/// </summary>
public sealed class ChangesTrackingFactDatabase(IFactSource validatedFactSource) : IFactSource, IFactSink
{
    public Dictionary<int, int> FactsToUpdate { get; } = [];

    public int GetFact(int fact)
    {
        ref var value = ref CollectionsMarshal.GetValueRefOrAddDefault(FactsToUpdate, fact, out var isKnown);
        if (!isKnown)
            value = validatedFactSource.GetFact(fact);
        return value;
    }

    public void SetFact(int fact, int value) => FactsToUpdate[fact] = value;
}
