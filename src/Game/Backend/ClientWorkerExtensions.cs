using MorvaneWorld.Core;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>The usual ways to send a request. Requests are retried until they are answered, so neither needs a timeout.</summary>
public static class ClientWorkerExtensions
{
    /// <summary>For requests whose response only changes state, which subscribes to <see cref="MethodMessage{T}"/>.</summary>
    public static void Send(this IClientWorker client, IMethodMessageRequest request) => client.SendApiRequest(RandomLong.Get(), request);

    /// <summary>Calls back once, with the response to this very request, after earlier subscribers have applied it to the state.</summary>
    /// <param name="owner">The caller's injected bus. The wait ends with the component or scope that it belongs to.</param>
    /// <param name="blockInput">Blocks input until the wait ends, however it ends.</param>
    /// <returns>Dispose it to stop waiting; the request itself is still delivered.</returns>
    public static PendingRequest Send<TResponse>(
        this IClientWorker client, IMethodMessageRequest request, SignalBus owner, Action<TResponse> onResponse, bool blockInput = false)
        where TResponse : IMethodMessageResponse
    {
        var id = RandomLong.Get();
        var pending = PendingRequest.Start(id, owner, onResponse, blockInput);
        client.SendApiRequest(id, request);
        return pending;
    }
}
