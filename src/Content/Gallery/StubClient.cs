namespace MorvaneWorld.Content.Gallery;

/// <summary>A client that never receives an answer, for the gallery.</summary>
internal sealed class StubClient : IClientWorker, ISynchronizer
{
    /// <summary>For a page that needs a response: returns what fires it with the request's id, or null.</summary>
    public Func<IMethodMessageRequest, Action<long>?>? Answer { get; set; }

    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true) =>
        Answer?.Invoke(request)?.Invoke(requestId);

    public void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse => onResponse(null);
}
