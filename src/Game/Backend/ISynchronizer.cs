using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>Holds the responses that the server sent in one batch for the start-up.</summary>
public interface ISynchronizer
{
    /// <summary>Calls back at once with the answer to this method, or with nothing when the server sent none.</summary>
    void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse;
}
