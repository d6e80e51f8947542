using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>A graph that reads and writes story facts.</summary>
public interface IFactBasedGraph
{
    IFactSink FactSink { get; }

    IFactSource FactSource { get; }
}

public interface IInterruptableGraph
{
    void Interrupt();
}
