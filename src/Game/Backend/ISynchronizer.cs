using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>Holds the answers that the server gave for the whole start-up at once.</summary>
public interface ISynchronizer
{
    /// <summary>Calls back at once with the answer to this method, or with nothing when the server sent none.</summary>
    void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse;
}
