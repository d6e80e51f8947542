using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>The graphs of regular encounters.</summary>
public sealed record BehaviurGraphSettings
{
    public required Script<FightInputs> StandardFightGraph { get; init; }

    public required Script<FightInputs> StandardSummonedFightGraph { get; init; }

    public required Script<NestInputs> StandardNestGraph { get; init; }

    public required Script<PresentationInputs> StandardPresentationGraph { get; init; }

    public required InjectGraphsStorage PreFightGraphs { get; init; }

    public required InjectGraphsStorage PostFightGraphs { get; init; }

    public required InjectGraphsStorage PreNestGraphs { get; init; }

    public required InjectGraphsStorage PostNestGraphs { get; init; }

    public required InjectGraphsStorage PreHerbGraphs { get; init; }

    public required InjectGraphsStorage PreFalconGraphs { get; init; }

    public IEnumerable<ICheckedGraph> All =>
    [
        StandardFightGraph, StandardSummonedFightGraph, StandardNestGraph, StandardPresentationGraph,
        .. new[] { PreFightGraphs, PostFightGraphs, PreNestGraphs, PostNestGraphs, PreHerbGraphs, PreFalconGraphs }
            .SelectMany(storage => storage.Graphs),
    ];
}

/// <summary>A list of graphs from which a story fact selects one. Allows the story to add scenes to regular encounters.</summary>
public sealed record InjectGraphsStorage(int FactKey, params IReadOnlyList<Script<NoInputs>> Graphs)
{
    private static readonly Script<NoInputs> Empty = new("empty", (g, _) => g.End(""));

    /// <summary>Selects the first graph when the value is not a valid index.</summary>
    public Script<NoInputs> GetGraph(IFactSource facts) =>
        Graphs.ElementAtOrDefault(facts.GetFact(FactKey)) ?? Graphs.ElementAtOrDefault(0) ?? Empty;
}
