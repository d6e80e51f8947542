/*
 * Console commands that change the story either by firing a signal or by writing facts to the
 * local fact database.
 */
namespace MorvaneWorld.Story;

/// <summary>Console commands that change story facts.</summary>
public sealed class StoryCommands(IFactDatabaseModule facts, IClientWorker client, SignalBus signalBus)
{
    [Command("EndPrologue", "Ends the prologue at once, also in the middle of one of its steps.")]
    public void EndPrologue() => signalBus.SafeFire(new ForceTutorialFinishedSignal());

    [Command("ToggleCurse", "Toggles curse mode.")]
    public void ToggleCurse(int isEnabled) => facts.ApplyFact(FactDatabaseKeys.IS_CURSED, isEnabled);

    [Command("SetFact", "Sets given fact to given value.")]
    public void SetFact(int factId, int factValue)
    {
        // The request carries just this one fact, and the local database is then changed without
        // waiting for an answer.
        client.Send(new SetFactsRequest(new Dictionary<int, int> { [factId] = factValue }));
        facts.ApplyFact(factId, factValue);
    }
}
