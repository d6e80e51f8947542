using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <summary>
/// Runs a dialog graph: plays the sequence of each node, shows its messages when their phrases start, and offers its responses after the
/// last phrase. Can run any number of dialogues, with a <see cref="CleanUp"/> after each.
/// </summary>
public class DialogCore(IInputController input, IPlayerData playerData, IFactDatabaseModule factDatabase, IPhraseHandler phraseHandler)
{
    /// <summary>The main graph and the running sub-dialogues, the current one on top.</summary>
    private readonly Stack<BaseDialogGraph> graphs = [];
    private IDialogUI? subscribedUI;
    private IDialogPart? currentDialogPart;
    private IReadOnlyList<Response> activeResponses = [];
    private int nextMessageComponentIndex;
    private bool finishedTalking = true;

    public event Action? DialogEnd;

    /// <summary>Whether the current line stays visible and cannot be skipped.</summary>
    public bool IsPaused
    {
        get => phraseHandler.IsPaused;
        set => phraseHandler.IsPaused = value;
    }

    protected IDialogUI? DialogUI { get; private set; }

    /// <summary>Plays the sequences of the second character, which have no phrases. Reset by <see cref="CleanUp"/>.</summary>
    protected IPhraseHandler? SubPhraseHandler { get; set; }

    public void SetDialogUI(IDialogUI dialogUI) => DialogUI = dialogUI;

    /// <param name="dialogGraph">The graph. It must be built, and its facts must be set.</param>
    public void StartDialog(string conversationalistName, BaseDialogGraph dialogGraph)
    {
        if (DialogUI is not { } ui)
            return;
        Unsubscribe();
        (ui as IFactDatabaseDependent)?.FillDatabaseDependency(factDatabase);
        ui.Initialize();
        subscribedUI = ui;
        input.Clicked += Skip;
        ui.ContinueSelected += Skip;
        ui.ResponseSelected += ResponseSelected;
        ui.SetDialogInitialData(conversationalistName, playerData);
        phraseHandler.PhraseStart += OnPhraseStart;
        phraseHandler.PhraseEnd += OnPhraseEnd;
        Push(dialogGraph);
    }

    public void Skip()
    {
        if (IsPaused || finishedTalking || DialogUI is not { IsAnimating: false, AcceptsInput: true })
            return;
        SubPhraseHandler?.SkipPhrase();
        phraseHandler.SkipPhrase();
    }

    public void ResponseSelected(Response selectedResponse)
    {
        if (!activeResponses.Contains(selectedResponse))
            return;
        activeResponses = [];
        graphs.Peek().SelectResponse(selectedResponse);
    }

    public virtual void CleanUp()
    {
        var ui = subscribedUI;
        Unsubscribe();
        ui?.CleanUp();
        phraseHandler.CleanUp();
        SubPhraseHandler?.CleanUp();
        SubPhraseHandler = null;
    }

    protected virtual void OnDialogEnd(string exitName, IResult? result) => DialogEnd?.Invoke();

    private void Unsubscribe()
    {
        input.Clicked -= Skip;
        subscribedUI?.ContinueSelected -= Skip;
        subscribedUI?.ResponseSelected -= ResponseSelected;
        phraseHandler.PhraseStart -= OnPhraseStart;
        phraseHandler.PhraseEnd -= OnPhraseEnd;
        while (graphs.Count > 0)
            Pop();
        subscribedUI = null;
        currentDialogPart = null;
        activeResponses = [];
        finishedTalking = true;
    }

    private void Push(BaseDialogGraph graph)
    {
        graphs.Push(graph);
        graph.NodeEnter += DialogNodeUpdate;
        graph.AddOnGraphEndAction(OnGraphEnd);
        graph.StartDialog();
    }

    private void Pop()
    {
        var graph = graphs.Pop();
        graph.NodeEnter -= DialogNodeUpdate;
        graph.RemoveOnGraphEndAction(OnGraphEnd);
    }

    private void OnGraphEnd(string exitName, IResult? result)
    {
        currentDialogPart = null;
        activeResponses = [];
        finishedTalking = true;
        if (graphs.Count == 1)
        {
            OnDialogEnd(exitName, result);
            return;
        }

        Pop();
        (graphs.Peek().CurrentNode as SubDialogNode)?.SetDialogExit(exitName);
        graphs.Peek().GoToTheNextNode();
    }

    private void DialogNodeUpdate(ITraversableNode node)
    {
        if (node is SubDialogNode subDialog)
            Push(subDialog.DialogSubGraph);
        if (node is not IDialogPart part)
            return;
        currentDialogPart = part;
        nextMessageComponentIndex = 0;
        activeResponses = part.GetResponses();
        phraseHandler.UpdateDialogPart(part);
        if (node is ISubTimelineUser { SubTimelineSequencePath: { Length: > 0 } subPath })
            SubPhraseHandler?.UpdateDialogPart(subPath, part.GenderSpecificTimeline);
    }

    private void OnPhraseStart()
    {
        if (currentDialogPart is not { } part)
            return;
        var components = part.MessageComponents;
        var message = new List<StatementComponent>();
        while (nextMessageComponentIndex < components.Count && message is [] or [.., { Chained: true }])
            message.Add(components[nextMessageComponentIndex++]);
        // A node without text still has a phrase, which can be skipped.
        finishedTalking &= message.Count == 0 && components.Count > 0;
        if (message.Count > 0)
            DialogUI!.ShowMessage(message, part.UseGlobalTags, activeResponses.Count, nextMessageComponentIndex < components.Count);
    }

    private void OnPhraseEnd()
    {
        finishedTalking = true;
        if (currentDialogPart is not { } part || nextMessageComponentIndex < part.MessageComponents.Count)
            return;
        // If the sequence has more phrases than messages, the additional ones must not end the next node.
        currentDialogPart = null;
        if (activeResponses.Count == 0)
            graphs.Peek().GoToTheNextNode();
        else
            DialogUI!.ShowResponses(activeResponses, part.UseGlobalTags);
    }
}
