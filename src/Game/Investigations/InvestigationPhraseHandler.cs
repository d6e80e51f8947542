using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Player;

namespace MorvaneWorld.Investigations;

/// <summary>
/// Plays the lines of a point's path. The sequence of a point node cannot be skipped. Without a sequence, its responses are offered
/// immediately.
/// </summary>
public sealed class InvestigationPhraseHandler(SignalBus signalBus, UnifiedLinkFactory links, IPlayerData playerData, Container container)
    : DialogSequencePlayer(signalBus, links, playerData, container, SequenceUpdateMode.Normal)
{
    private bool isAtPoint;
    private bool hasPhrases;

    public override void UpdateDialogPart(IDialogPart dialogPart)
    {
        isAtPoint = dialogPart is InvestPointNode;
        hasPhrases = false;
        base.UpdateDialogPart(dialogPart);
        // Without responses, the text must stay until a click, because it would disappear immediately.
        if (dialogPart is InvestPointNode { SequencePath: "" } point && (point.MessageComponents.Count == 0 || point.GetResponses().Count > 0))
            base.SkipPhrase();
    }

    public override void SkipPhrase()
    {
        if (!isAtPoint || !hasPhrases)
            base.SkipPhrase();
    }

    protected override Sequence InstantiateSequence(Template template)
    {
        var sequence = base.InstantiateSequence(template);
        hasPhrases = sequence.GetDirectablesOfType<PhraseEvent>().Any();
        return sequence;
    }
}
