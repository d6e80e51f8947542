namespace MorvaneWorld.Player;

/// <summary>
/// Asks for the times of brews, effects and quest steps again when the clock has jumped, because the server has adapted them to the new time.
/// </summary>
public sealed class ClockJumpHandler
{
    public ClockJumpHandler(IClientWorker client, SignalBus signalBus) => signalBus.Subscribe<ClockJumped>(() =>
    {
        client.Send(new GetBrewersRequest());
        client.Send(new GetPlayerModifiersRequest());
        client.Send(new GetActiveQuestNodeInstancesRequest());
    });
}
