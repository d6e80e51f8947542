using MorvaneWorld.Core;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

public interface IDialogGraph
{
    /// <summary>Carries the index among all responses of the current node, hidden ones included.</summary>
    event Action<int>? ResponseSelected;

    void StartDialog();
}

/// <summary>A graph that a <see cref="DialogCore"/> can walk: a conversation or an investigation.</summary>
public abstract class BaseDialogGraph : TraversableGraph, IFactBasedGraph, IDialogGraph
{
    public event Action<int>? ResponseSelected;

    public IFactSink FactSink { get; private set; } = null!;

    public IFactSource FactSource { get; private set; } = null!;

    public void InitializeGraphData(IFactSource factSource, IFactSink factSink) => (FactSource, FactSink) = (factSource, factSink);

    public abstract void StartDialog();

    /// <summary>Leaves the current node by this response. One that the node does not have is ignored.</summary>
    public virtual void SelectResponse(Response response)
    {
        if ((CurrentNode as IDialogPart)?.Responses.ToList().IndexOf(response) is not (>= 0 and var index))
            return;
        MWLogger.Log(MWLoggerGroup.Dialog, $"Response {index} at {CurrentNode}");
        Guard(() => ResponseSelected?.Invoke(index));
        GoToTheNextNode();
    }
}

/// <summary>One conversation.</summary>
public sealed class DialogGraph : BaseDialogGraph, IInterruptableGraph
{
    /// <summary>Where the character stands.</summary>
    public Vector3 StartPosition { get; set; }

    public override void StartDialog() => StartGraph();

    public void Interrupt()
    {
        InterruptNodes();
        OnGraphEnd("", new Surrender());
    }
}
