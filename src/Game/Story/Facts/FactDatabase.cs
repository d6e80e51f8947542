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

/// <summary>What the story remembers: numbers under numbers. A fact never set is 0.</summary>
public sealed class FactDatabase(IReadOnlyDictionary<int, int>? facts = null) : IFactSource, IFactSink
{
    private readonly Dictionary<int, int> facts = facts is null ? [] : new Dictionary<int, int>(facts);

    public int GetFact(int fact) => facts.GetValueOrDefault(fact);

    public void SetFact(int fact, int value) => facts[fact] = value;
}

/// <summary>
/// The view that a running story has of the facts. It writes nothing back: what it read and wrote is collected, goes to
/// the server when the story ends, and counts once the server agrees.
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
