namespace MorvaneWorld.Graphs;

/// <summary>A node that can be the graph's current node.</summary>
public interface ITraversableNode
{
    /// <summary>Returns the port to follow. Called when the graph continues.</summary>
    NodePort GetNextOutputPort();

    void EnterNode();
}

/// <summary>Runs when the port that it is attached to is passed. Never becomes the current node, and never waits.</summary>
public interface IActionNode
{
    void TriggerAction();
}

/// <summary>Reacts to events of its graph. The node switcher ignores it.</summary>
public interface ITriggerNode;

/// <summary>Receives the container itself. Nodes that only need services request them in <c>Construct</c>.</summary>
public interface IInjectableNode
{
    void Build(Container container);
}

/// <summary>Initialised at each start and restart. The graph waits for assets that are requested here.</summary>
public interface IInitializableNode
{
    void Initialize();
}

public interface ICleanableNode
{
    void CleanUp();
}

public interface IInterruptableNode
{
    void Interrupt();
}

/// <summary>Skipped when a graph restarts.</summary>
public interface IRestartRedundantNode;

/// <summary>A state that <see cref="WaitUntil"/> can observe.</summary>
public interface IObservable
{
    event Action? ObservedValueChanged;

    bool ObservedValue { get; }
}

/// <summary>Can be entered through <see cref="TraversableGraph.SetCurrentNode"/>, so it needs no incoming connection.</summary>
public interface IEntryNode;

/// <summary>Marks nodes that need the server. They are skipped when scenes are tested on their own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestExclusiveAttribute : Attribute;
