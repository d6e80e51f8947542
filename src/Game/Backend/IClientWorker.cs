namespace MorvaneWorld.Backend;

/// <summary>Sends requests to the game server.</summary>
public interface IClientWorker
{
    /// <summary>
    /// Sends a request with the given id. Returns immediately; the response arrives exactly once as a <see cref="MethodMessage{T}"/> with
    /// the same id.
    /// </summary>
    void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true);
}
