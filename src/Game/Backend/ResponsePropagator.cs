namespace MorvaneWorld.Backend;

/// <summary>Delivers responses on the main thread, each once, although the server may send them repeatedly.</summary>
/// <param name="isIgnored">Whether the response to a request is only acknowledged.</param>
public sealed class ResponsePropagator(SignalBus signalBus, Predicate<long>? isIgnored = null) : IMethodMessageReceiver
{
    /// <summary>A server repeats a response soon or never, but may send any number that nobody requested.</summary>
    public const int MaxRemembered = 100_000;

    private readonly HashSet<long> responsesHandled = [];
    private readonly Queue<long> inOrder = [];

    public bool IsRequestResolved(long id) => responsesHandled.Contains(id);

    public void Receive<T>(MethodMessage<T> message)
        where T : IMethodMessageResponse
    {
        if (!responsesHandled.Add(message.Id))
            return;
        inOrder.Enqueue(message.Id);
        if (inOrder.Count > MaxRemembered)
            responsesHandled.Remove(inOrder.Dequeue());
        MWLogger.Log(MWLoggerGroup.Netforge, $"{typeof(T).Name} {message.Id}");
        signalBus.SafeFire(new ApiResponseReceived(message.Id));
        if (isIgnored?.Invoke(message.Id) != true)
            signalBus.SafeFire(message);
    }

    public void Fire<T>(T signal) => signalBus.SafeFire(signal);
}
