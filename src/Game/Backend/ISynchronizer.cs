namespace MorvaneWorld.Backend;

/// <summary>Holds the responses that the server sent in one batch at the start.</summary>
public interface ISynchronizer
{
    /// <summary>Calls back immediately with the response of this method, or null if there was none.</summary>
    void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse;
}
