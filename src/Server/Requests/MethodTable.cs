using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Requests;

/// <summary>Executes a request. Null refuses it and rolls back its changes.</summary>
internal delegate MethodMessageResponseBase? RequestHandler(RequestContext context, MethodMessageRequestBase request);

/// <summary>Maps each method id to its handler.</summary>
internal sealed class MethodTable
{
    private readonly Dictionary<Method, (RequestHandler Handler, bool Changes)> handlers = [];

    /// <summary>Adds a read-only method. It is executed again when the request is repeated.</summary>
    public void Query<TRequest>(Func<RequestContext, TRequest, MethodMessageResponseBase?> handler) where TRequest : MethodMessageRequestBase =>
        Add(handler, changes: false);

    /// <summary>Adds a method that changes players. It is executed once, and its response is stored for repeats.</summary>
    public void Command<TRequest>(Func<RequestContext, TRequest, MethodMessageResponseBase?> handler) where TRequest : MethodMessageRequestBase =>
        Add(handler, changes: true);

    /// <summary>The handler of a method, or null if this server does not support it.</summary>
    public RequestHandler? Find(Method method, out bool changes)
    {
        var found = handlers.GetValueOrDefault(method);
        changes = found.Changes;
        return found.Handler;
    }

    private void Add<TRequest>(Func<RequestContext, TRequest, MethodMessageResponseBase?> handler, bool changes)
        where TRequest : MethodMessageRequestBase
    {
        var method = MethodCatalogue.All.Single(entry => entry.HasRequest && entry.NewRequest() is TRequest).Method;
        handlers.Add(method, ((context, request) => handler(context, (TRequest)request), changes));
    }
}
