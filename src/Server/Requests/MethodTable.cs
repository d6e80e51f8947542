namespace MorvaneWorld.Server.Requests;

/// <summary>Executes a request. Null refuses it and rolls back its changes.</summary>
internal delegate MethodMessageResponseBase? RequestHandler(RequestContext context, MethodMessageRequestBase request);

/// <summary>Maps each method id to its handler.</summary>
internal sealed class MethodTable
{
    private readonly Dictionary<Method, (RequestHandler Handler, Effects Effects)> handlers = [];

    /// <summary>Adds a read-only method. It is executed again when the request is repeated.</summary>
    public void Query<TRequest>(Func<RequestContext, TRequest, MethodMessageResponseBase?> handler) where TRequest : MethodMessageRequestBase =>
        Add(handler, Effects.None);

    /// <summary>Adds a method that changes players. It is executed once, and its response is stored for repeats.</summary>
    public void Command<TRequest>(Func<RequestContext, TRequest, MethodMessageResponseBase?> handler) where TRequest : MethodMessageRequestBase =>
        Add(handler, Effects.Once);

    /// <summary>
    /// Adds a method that changes players in a way that a repeat does not change again. It is executed again when the request is repeated, so
    /// that its response, which can be large, does not have to be stored.
    /// </summary>
    public void Repeatable<TRequest>(Func<RequestContext, TRequest, MethodMessageResponseBase?> handler)
        where TRequest : MethodMessageRequestBase => Add(handler, Effects.Repeatable);

    /// <summary>The handler of a method, or null if this server does not support it.</summary>
    public RequestHandler? Find(Method method, out Effects effects)
    {
        var found = handlers.GetValueOrDefault(method);
        effects = found.Effects;
        return found.Handler;
    }

    private void Add<TRequest>(Func<RequestContext, TRequest, MethodMessageResponseBase?> handler, Effects effects)
        where TRequest : MethodMessageRequestBase
    {
        var entry = MethodCatalogue.All.SingleOrDefault(entry => entry.HasRequest && entry.NewRequest() is TRequest)
            ?? throw new InvalidOperationException($"{typeof(TRequest).Name} is not listed in MethodCatalogue.");
        handlers.Add(entry.Method, ((context, request) => handler(context, (TRequest)request), effects));
    }
}

/// <summary>What a request changes.</summary>
internal enum Effects
{
    None,

    /// <summary>The same, however often it is repeated.</summary>
    Repeatable,

    /// <summary>It must be executed only once.</summary>
    Once,
}
