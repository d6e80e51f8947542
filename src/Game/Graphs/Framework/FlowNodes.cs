namespace MorvaneWorld.Graphs;

/// <summary>The graph's first node.</summary>
public sealed class StartGraphNode : StepNode, IRestartRedundantNode
{
    public override void EnterNode() => MoveOn();
}

/// <summary>Ends the graph when reached. The node's name is the exit.</summary>
public sealed class EndGraphNode(Out<IResult?>? result) : Node
{
    public IResult? Result => result?.Value;
}

/// <summary>A jump target. It does nothing and continues immediately.</summary>
public sealed class MarkNode : StepNode, IRestartRedundantNode
{
    public override void EnterNode() => MoveOn();
}

/// <summary>A node at which the graph waits, without entering it, until <c>GoToTheNextNode</c> is called.</summary>
public sealed class RevisitNodeNode : StepNode, IRestartRedundantNode
{
    public override void EnterNode() => MoveOn();
}

/// <summary>A two-way branch. The condition is evaluated when the node is passed.</summary>
public sealed class BranchingNode : TraversableNode, IRestartRedundantNode
{
    private readonly IValueChecker condition;

    public BranchingNode(IValueChecker condition)
    {
        this.condition = condition;
        WhenTrueNode = AddPort(nameof(WhenTrueNode));
        WhenFalseNode = AddPort(nameof(WhenFalseNode));
    }

    public NodePort WhenTrueNode { get; }

    public NodePort WhenFalseNode { get; }

    public override void EnterNode() => MoveOn();

    public override NodePort GetNextOutputPort() => condition.HasDesiredValue(Graph) ? WhenTrueNode : WhenFalseNode;
}

/// <summary>A short action. Its name describes what it does.</summary>
public sealed class ActionNode(Action<ActionNode> action) : Node, IActionNode
{
    public void TriggerAction() => action(this);
}
