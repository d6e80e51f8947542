namespace MorvaneWorld.Protocol;

/// <summary>Describes a method: how to create and read its request and response.</summary>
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

    /// <summary>Whether the client sends this method. Notifications have only a response.</summary>
    public bool HasRequest => newRequest is not null;

    public bool HasResponse => newResponse is not null;

    /// <summary>
    /// Whether the game only wants the response, so that the request is pointless once nobody waits for it. All others do something for the
    /// player, and are sent until the server has responded, also by the next start.
    /// </summary>
    public bool IsFetch { get; private init; }

    public static MethodEntry Of<TRequest, TResponse>(Func<TRequest> newRequest, Func<TResponse> newResponse)
        where TRequest : MethodMessageRequestBase
        where TResponse : MethodMessageResponseBase =>
        Create(newRequest, newResponse, isFetch: false);

    /// <summary>A method that fetches data. See <see cref="IsFetch"/>.</summary>
    public static MethodEntry Fetch<TRequest, TResponse>(Func<TRequest> newRequest, Func<TResponse> newResponse)
        where TRequest : MethodMessageRequestBase
        where TResponse : MethodMessageResponseBase =>
        Create(newRequest, newResponse, isFetch: true);

    /// <summary>A method whose response is ignored.</summary>
    public static MethodEntry Request<TRequest>(Func<TRequest> newRequest) where TRequest : MethodMessageRequestBase =>
        new(newRequest().GetMethodId(), newRequest, null) { IsFetch = true };

    /// <summary>A notification, sent by the server without a request.</summary>
    public static MethodEntry Response<TResponse>(Func<TResponse> newResponse) where TResponse : MethodMessageResponseBase =>
        new(newResponse().GetMethodId(), null, newResponse) { deliver = Deliver<TResponse> };

    /// <summary>Reads the body of a request. Throws if the body is too short.</summary>
    public MethodMessageRequestBase ReadRequest(ByteBuffer body) => Wire.Read(body, NewRequest());

    public MethodMessageRequestBase NewRequest() =>
        (newRequest ?? throw new InvalidOperationException($"{Method} has no request"))();

    public MethodMessageResponseBase ReadResponse(ByteBuffer body) => Wire.Read(body, NewFailure());

    /// <summary>The failed response. Each response is a failed one until its fields are set.</summary>
    public MethodMessageResponseBase NewFailure() =>
        (newResponse ?? throw new InvalidOperationException($"{Method} has no answer"))();

    /// <summary>Delivers a response as the <see cref="MethodMessage{T}"/> of its own type.</summary>
    public void Deliver(MethodMessageResponseBase response, long requestId, IMethodMessageReceiver receiver) =>
        deliver!(response, requestId, receiver);

    private static MethodEntry Create<TRequest, TResponse>(Func<TRequest> newRequest, Func<TResponse> newResponse, bool isFetch)
        where TRequest : MethodMessageRequestBase
        where TResponse : MethodMessageResponseBase
    {
        var method = newRequest().GetMethodId();
        var answered = newResponse().GetMethodId();
        if (method != answered)
            throw new ArgumentException($"{typeof(TRequest).Name} belongs to {method}, but {typeof(TResponse).Name} to {answered}");
        return new MethodEntry(method, newRequest, newResponse) { IsFetch = isFetch, deliver = Deliver<TResponse> };
    }

    private static void Deliver<T>(MethodMessageResponseBase response, long requestId, IMethodMessageReceiver receiver)
        where T : MethodMessageResponseBase =>
        receiver.Receive(new MethodMessage<T>(requestId, (int)response.GetMethodId(), (T)response));
}
