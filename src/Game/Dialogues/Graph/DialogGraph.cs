using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

public interface IDialogGraph
{
    /// <summary>The argument is the index among all responses of the current node, including hidden ones.</summary>
    event Action<int>? ResponseSelected;

    void StartDialog();
}

/// <summary>A graph for a <see cref="DialogCore"/>: a dialogue or an investigation.</summary>
public abstract class BaseDialogGraph : TraversableGraph, IFactBasedGraph, IDialogGraph
{
    public event Action<int>? ResponseSelected;

    public IFactSink FactSink { get; private set; } = null!;

    public IFactSource FactSource { get; private set; } = null!;

    public void InitializeGraphData(IFactSource factSource, IFactSink factSink)
    {
        FactSource = factSource;
        FactSink = factSink;
    }

    public abstract void StartDialog();

    /// <summary>Selects a response and continues at its port. Ignores responses of other nodes.</summary>
    public virtual void SelectResponse(Response response)
    {
        if ((CurrentNode as IDialogPart)?.Responses.ToList().IndexOf(response) is not (>= 0 and var index))
            return;
        MWLogger.Log(MWLoggerGroup.Dialog, $"Response {index} at {CurrentNode}");
        Guard(() => ResponseSelected?.Invoke(index));
        GoToTheNextNode();
    }
}

/// <summary>The graph of a dialogue.</summary>
public sealed class DialogGraph : BaseDialogGraph, IInterruptableGraph
{
    /// <summary>The position of the character.</summary>
    public Vector3 StartPosition { get; set; }

    public override void StartDialog() => StartGraph();

    public void Interrupt()
    {
        InterruptNodes();
        OnGraphEnd("", new Surrender());
    }
}
