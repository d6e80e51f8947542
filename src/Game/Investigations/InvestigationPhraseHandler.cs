using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;

namespace MorvaneWorld.Investigations;

/// <summary>Plays the lines of a path. A point's own sequence cannot be skipped; without one, its responses come at once.</summary>
public sealed class InvestigationPhraseHandler(SignalBus signalBus, UnifiedLinkFactory links, IPlayerData playerData, Container container)
    : DialogSequencePlayer(signalBus, links, playerData, container, SequenceUpdateMode.Normal)
{
    private bool isAtPoint;
    private bool hasPhrases;

    public override void UpdateDialogPart(IDialogPart dialogPart)
    {
        (isAtPoint, hasPhrases) = (dialogPart is InvestPointNode, false);
        base.UpdateDialogPart(dialogPart);
        // A text that no response keeps on the screen waits for a click, or nobody could read it.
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
