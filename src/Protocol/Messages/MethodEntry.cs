namespace MorvaneWorld.Protocol;

/// <summary>One method of the protocol: how its request and its answer are made and read.</summary>
public sealed class MethodEntry
{
    private readonly Func<MethodMessageRequestBase>? newRequest;
    private readonly Func<MethodMessageResponseBase>? newResponse;
    private Action<MethodMessageResponseBase, long, IMethodMessageReceiver>? deliver;

    private MethodEntry(Method method, Func<MethodMessageRequestBase>? newRequest, Func<MethodMessageResponseBase>? newResponse)
    {
        Method = method;
        this.newRequest = newRequest;
        this.newResponse = newResponse;
    }

    public Method Method { get; }

    /// <summary>Whether the client sends this; a few answers come of the server's own accord.</summary>
    public bool HasRequest => newRequest is not null;

    public bool HasResponse => newResponse is not null;

    public static MethodEntry Of<TRequest, TResponse>(Func<TRequest> newRequest, Func<TResponse> newResponse)
        where TRequest : MethodMessageRequestBase
        where TResponse : MethodMessageResponseBase
    {
        var (method, answered) = (newRequest().GetMethodId(), newResponse().GetMethodId());
        if (method != answered)
            throw new ArgumentException($"{typeof(TRequest).Name} asks {method}, {typeof(TResponse).Name} answers {answered}");
        return new MethodEntry(method, newRequest, newResponse) { deliver = Deliver<TResponse> };
    }

    /// <summary>A method whose answer nobody reads.</summary>
    public static MethodEntry Request<TRequest>(Func<TRequest> newRequest) where TRequest : MethodMessageRequestBase =>
        new(newRequest().GetMethodId(), newRequest, null);

    /// <summary>Something the server tells without being asked.</summary>
    public static MethodEntry Response<TResponse>(Func<TResponse> newResponse) where TResponse : MethodMessageResponseBase =>
        new(newResponse().GetMethodId(), null, newResponse) { deliver = Deliver<TResponse> };

    /// <summary>Reads the body of a request; the buffer's overflow error tells that it is not one.</summary>
    public MethodMessageRequestBase ReadRequest(ByteBuffer body) => Wire.Read(body, NewRequest());

    public MethodMessageRequestBase NewRequest() =>
        (newRequest ?? throw new InvalidOperationException($"{Method} has no request"))();

    public MethodMessageResponseBase ReadResponse(ByteBuffer body) => Wire.Read(body, NewFailure());

    /// <summary>The answer "no": every answer is one until its fields are set.</summary>
    public MethodMessageResponseBase NewFailure() =>
        (newResponse ?? throw new InvalidOperationException($"{Method} has no answer"))();

    /// <summary>Hands an answer over as the <see cref="MethodMessage{T}"/> of its own type.</summary>
    public void Deliver(MethodMessageResponseBase response, long requestId, IMethodMessageReceiver receiver) =>
        deliver!(response, requestId, receiver);

    private static void Deliver<T>(MethodMessageResponseBase response, long requestId, IMethodMessageReceiver receiver)
        where T : MethodMessageResponseBase =>
        receiver.Receive(new MethodMessage<T>(requestId, (int)response.GetMethodId(), (T)response));
}
