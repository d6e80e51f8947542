/*
 * Connects a dialogue actor with the sequences that the base class loads. SetActorReferencesKeeper
 * has to be called before a sequence is built, because InstantiateSequence binds the actors at
 * that moment; without a keeper, nothing is bound. CleanUp drops both the keeper and the skip
 * subscription, so the keeper must be set again before further use.
 */
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Player;

namespace MorvaneWorld.Dialogues;

/// <summary>Binds a character to each sequence, and advances the character's effects when a phrase is skipped.</summary>
public sealed class SequenceWithActorPlayer(
    SignalBus signalBus, UnifiedLinkFactory links, IPlayerData playerData, Container container, SequenceUpdateMode updateMode)
    : DialogSequencePlayer(signalBus, links, playerData, container, updateMode)
{
    private readonly SignalBus signalBus = signalBus;
    private DialogActorReferencesKeeper? actorReferencesKeeper;
    private IDisposable? skips;

    public void SetActorReferencesKeeper(DialogActorReferencesKeeper? referencesKeeper)
    {
        actorReferencesKeeper = referencesKeeper;
        // Subscribes only once. The handler reads the field, so it follows a later change of
        // keeper.
        skips ??= signalBus.Subscribe<TimelineTimeSkipSignal>(skip =>
            actorReferencesKeeper?.FxControllers.ForEach(effects => effects.SkipTime(skip.TimeSkipped)));
    }

    public override void CleanUp()
    {
        skips?.Dispose();
        skips = null;
        actorReferencesKeeper = null;
        base.CleanUp();
    }

    protected override void OnSequenceStarted()
    {
        base.OnSequenceStarted();
        actorReferencesKeeper?.LookAtHub.SetLookAtSystemActive(true);
    }

    protected override Sequence InstantiateSequence(Template template)
    {
        // Runs when the new template has loaded, so the old effects continue during the load.
        actorReferencesKeeper?.FxControllers.ForEach(effects => effects.StopAllEffects());
        var sequence = base.InstantiateSequence(template);
        foreach (var (id, actor) in actorReferencesKeeper?.SequenceActorReferences ?? [])
        {
            // An id without a matching group is only logged, and the remaining actors are still
            // bound.
            if (sequence.FindActorGroup(id) is { } group)
                group.Actor = actor;
            else
                Log.Info($"Timeline {sequence.Object.Name} is missing track with a name {id}. Is that ok?");
        }

        return sequence;
    }
}
