using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>Sends requests to the game server.</summary>
public interface IClientWorker
{
    /// <summary>
    /// Sends a request under an id of the caller's own. Never waits: the answer comes as a <see cref="MethodMessage{T}"/>
    /// with the same id, sooner or later, and exactly once.
    /// </summary>
    void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true);
}
