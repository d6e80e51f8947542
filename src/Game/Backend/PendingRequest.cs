/*
 * Subscribes to the responses of one type and lets through only the one with the awaited id. Its
 * arrival and an early Dispose by the caller end the wait in the same way, which also lifts the
 * input block.
 */
namespace MorvaneWorld.Backend;

/// <summary>The wait for one response, with its input block.</summary>
public sealed class PendingRequest : IDisposable
{
    private readonly SignalBus signalBus;
    private readonly bool blocksInput;
    private IDisposable? subscription;

    private PendingRequest(SignalBus signalBus, bool blocksInput)
    {
        this.signalBus = signalBus;
        this.blocksInput = blocksInput;
    }

    public bool IsWaiting => subscription is not null;

    public void Dispose()
    {
        // The null subscription marks the wait as over, so a second call does not fire
        // UnblockInput again.
        if (subscription is null)
            return;
        subscription.Dispose();
        subscription = null;
        signalBus.RemoveOwned(this);
        if (blocksInput)
            signalBus.SafeFire(new UnblockInput(this));
    }

    internal static PendingRequest Start<TResponse>(long id, SignalBus signalBus, Action<TResponse> onResponse, bool blockInput)
        where TResponse : IMethodMessageResponse
    {
        var pending = new PendingRequest(signalBus, blockInput);
        pending.subscription = signalBus.Subscribe<MethodMessage<TResponse>>(message =>
        {
            if (message.Id != id)
                return;
            // Comes first, so that the callback already finds IsWaiting false.
            pending.Dispose();
            onResponse(message.Data);
        });
        if (blockInput)
            signalBus.SafeFire(new BlockInput(pending));
        signalBus.Own(pending);
        return pending;
    }
}
