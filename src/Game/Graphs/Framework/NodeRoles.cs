namespace MorvaneWorld.Graphs;

/// <summary>Can hold the token of a graph.</summary>
public interface ITraversableNode
{
    /// <summary>The port to follow. Read at the moment the graph moves on.</summary>
    NodePort GetNextOutputPort();

    void EnterNode();
}

/// <summary>Fires when the token passes the port it hangs on. It never holds the token and never waits.</summary>
public interface IActionNode
{
    void TriggerAction();
}

/// <summary>Reacts to events of its graph by itself; the node switcher skips it.</summary>
public interface ITriggerNode;

/// <summary>Needs the container itself. Nodes that only need services ask for them in <c>Construct</c>.</summary>
public interface IInjectableNode
{
    void Build(Container container);
}

/// <summary>Prepares itself at each start and restart. The graph waits for the loads that are begun here.</summary>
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

/// <summary>Passed over when a graph restarts.</summary>
public interface IRestartRedundantNode;

/// <summary>A state that a <see cref="WaitUntil"/> can watch.</summary>
public interface IObservable
{
    event Action? ObservedValueChanged;

    bool ObservedValue { get; }
}

/// <summary>A path begins here from outside, through <see cref="TraversableGraph.SetCurrentNode"/>, so no port has to lead to it.</summary>
public interface IEntryNode;

/// <summary>The node needs the server: scenes that are tried by themselves pass over it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestExclusiveAttribute : Attribute;
