namespace MorvaneWorld.Graphs;

/// <summary>Where the token starts.</summary>
public sealed class StartGraphNode : StepNode, IRestartRedundantNode
{
    public override void EnterNode() => MoveOn();
}

/// <summary>Reaching it ends the graph; its name is the exit.</summary>
public sealed class EndGraphNode(Out<IResult?>? result) : Node
{
    public IResult? Result => result?.Value;
}

/// <summary>The target of a jump. The token passes straight through.</summary>
public sealed class MarkNode : StepNode, IRestartRedundantNode
{
    public override void EnterNode() => MoveOn();
}

/// <summary>A resting point: it holds the token without being entered, until something calls <c>GoToTheNextNode</c>.</summary>
public sealed class RevisitNodeNode : StepNode, IRestartRedundantNode
{
    public override void EnterNode() => MoveOn();
}

/// <summary>A two-way branch. The condition is read at the moment the token passes.</summary>
public sealed class BranchingNode : TraversableNode, IRestartRedundantNode
{
    private readonly IValueChecker condition;

    public BranchingNode(IValueChecker condition) =>
        (this.condition, WhenTrueNode, WhenFalseNode) = (condition, AddPort(nameof(WhenTrueNode)), AddPort(nameof(WhenFalseNode)));

    public NodePort WhenTrueNode { get; }

    public NodePort WhenFalseNode { get; }

    public override void EnterNode() => MoveOn();

    public override NodePort GetNextOutputPort() => condition.HasDesiredValue(Graph) ? WhenTrueNode : WhenFalseNode;
}

/// <summary>Any action that takes a line or two; its name says which.</summary>
public sealed class ActionNode(Action<ActionNode> action) : Node, IActionNode
{
    public void TriggerAction() => action(this);
}
