using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>Story facts are read and written through the graph.</summary>
public interface IFactBasedGraph
{
    IFactSink FactSink { get; }

    IFactSource FactSource { get; }
}

public interface IInterruptableGraph
{
    void Interrupt();
}
