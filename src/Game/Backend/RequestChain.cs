/*
 * Both chains watch ApiResponseReceived, which carries only an id, so their callback learns that
 * the answers came but not what they say. One chain sends everything in a loop and strikes ids off
 * a set; the other keeps a single id in flight and sends the next request from its response
 * handler. Requests and callback must be set before Send.
 */
namespace MorvaneWorld.Backend;

/// <summary>Sends several requests at once and calls back when all of them have been answered.</summary>
public sealed class RequestChain(IClientWorker worker, SignalBus signalBus)
{
    private readonly List<IMethodMessageRequest> requests = [];
    private readonly HashSet<long> unanswered = [];
    private Action? callback;

    public RequestChain AddRequest(IMethodMessageRequest request)
    {
        requests.Add(request);
        return this;
    }

    public RequestChain OnResponsesReceived(Action action)
    {
        callback = action;
        return this;
    }

    public void Send()
    {
        // Without requests no response would ever trigger the callback, so it runs at once.
        if (requests.Count == 0)
        {
            callback?.Invoke();
            return;
        }

        signalBus.Subscribe<ApiResponseReceived>(OnResponse);
        foreach (var request in requests)
        {
            var id = RandomLong.Get();
            // Recorded before sending, because OnResponse ignores ids that are not in the set.
            unanswered.Add(id);
            worker.SendApiRequest(id, request);
        }
    }

    private void OnResponse(ApiResponseReceived response)
    {
        // Remove is false for ids of other senders. With two requests, the first answer leaves one
        // id and returns here; the second leaves none and goes on.
        if (!unanswered.Remove(response.MessageId) || unanswered.Count > 0)
            return;
        signalBus.Unsubscribe<ApiResponseReceived>(OnResponse);
        callback?.Invoke();
    }
}

/// <summary>Sends requests one after the other, each when the previous one has been answered, and calls back at the end.</summary>
public sealed class OrderedRequestChain(IClientWorker worker, SignalBus signalBus)
{
    private readonly Queue<IMethodMessageRequest> requests = new();
    private long inFlight;
    private Action? callback;

    public OrderedRequestChain AddRequest(IMethodMessageRequest request)
    {
        requests.Enqueue(request);
        return this;
    }

    public OrderedRequestChain OnResponsesReceived(Action action)
    {
        callback = action;
        return this;
    }

    public void Send()
    {
        signalBus.Subscribe<ApiResponseReceived>(OnResponse);
        SendNext();
    }

    private void SendNext()
    {
        // An empty queue means that the last answer has arrived, or that nothing was added.
        if (!requests.TryDequeue(out var request))
        {
            signalBus.Unsubscribe<ApiResponseReceived>(OnResponse);
            callback?.Invoke();
            return;
        }

        inFlight = RandomLong.Get();
        worker.SendApiRequest(inFlight, request);
    }

    private void OnResponse(ApiResponseReceived response)
    {
        if (response.MessageId == inFlight)
            SendNext();
    }
}
