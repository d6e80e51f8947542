using MorvaneWorld.Core;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>Hands answers to the game, on the main thread, each once: the server repeats those that it is unsure about.</summary>
public sealed class ResponsePropagator(SignalBus signalBus) : IMethodMessageReceiver
{
    private readonly HashSet<long> responsesHandled = [];

    public bool IsRequestResolved(long id) => responsesHandled.Contains(id);

    public void Receive<T>(MethodMessage<T> message)
        where T : IMethodMessageResponse
    {
        if (!responsesHandled.Add(message.Id))
            return;
        MWLogger.Log(MWLoggerGroup.Netforge, $"{typeof(T).Name} {message.Id}");
        signalBus.SafeFire(new ApiResponseReceived(message.Id));
        signalBus.SafeFire(message);
    }

    public void Fire<T>(T signal) => signalBus.SafeFire(signal);
}
