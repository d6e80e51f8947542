namespace MorvaneWorld.Backend;

/// <summary>Common ways to send a request. Requests are retried until they are answered, so no timeout is needed.</summary>
public static class ClientWorkerExtensions
{
    /// <summary>For requests whose response is handled by subscribers to <see cref="MethodMessage{T}"/>.</summary>
    public static void Send(this IClientWorker client, IMethodMessageRequest request) => client.SendApiRequest(RandomLong.Get(), request);

    /// <summary>Calls back once with the response to this request, after earlier subscribers have handled it.</summary>
    /// <param name="signalBus">The caller's injected bus. The callback is cancelled when the component or scope that owns the bus ends.</param>
    /// <param name="blockInput">Blocks input until the response arrives or the callback is cancelled.</param>
    /// <returns>Dispose it to cancel the callback. The request itself is still sent.</returns>
    public static PendingRequest Send<TResponse>(
        this IClientWorker client, IMethodMessageRequest request, SignalBus signalBus, Action<TResponse> onResponse, bool blockInput = false)
        where TResponse : IMethodMessageResponse
    {
        var id = RandomLong.Get();
        var pending = PendingRequest.Start(id, signalBus, onResponse, blockInput);
        client.SendApiRequest(id, request);
        return pending;
    }
}
