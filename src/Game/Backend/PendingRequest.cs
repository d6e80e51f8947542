using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>The wait for one response, with its input block.</summary>
public sealed class PendingRequest : IDisposable
{
    private readonly SignalBus owner;
    private readonly bool blocksInput;
    private IDisposable? subscription;

    private PendingRequest(SignalBus owner, bool blocksInput)
    {
        this.owner = owner;
        this.blocksInput = blocksInput;
    }

    public bool IsWaiting => subscription is not null;

    public void Dispose()
    {
        if (subscription is null)
            return;
        subscription.Dispose();
        subscription = null;
        owner.RemoveOwned(this);
        if (blocksInput)
            owner.SafeFire(new UnblockInput(this));
    }

    internal static PendingRequest Start<TResponse>(long id, SignalBus owner, Action<TResponse> onResponse, bool blockInput)
        where TResponse : IMethodMessageResponse
    {
        var pending = new PendingRequest(owner, blockInput);
        pending.subscription = owner.Subscribe<MethodMessage<TResponse>>(message =>
        {
            if (message.Id != id)
                return;
            pending.Dispose();
            onResponse(message.Data);
        });
        if (blockInput)
            owner.SafeFire(new BlockInput(pending));
        owner.Own(pending);
        return pending;
    }
}
