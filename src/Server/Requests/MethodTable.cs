using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Requests;

/// <summary>Does a request. Answering nothing means no, and that nothing has changed.</summary>
internal delegate MethodMessageResponseBase? Rule(Turn turn, MethodMessageRequestBase request);

/// <summary>Maps each method id to its handler.</summary>
internal sealed class MethodTable
{
    private readonly Dictionary<Method, (Rule Rule, bool Changes)> rules = [];

    /// <summary>A method that only looks: it may be done again when the answer was lost.</summary>
    public void Tell<TRequest>(Func<Turn, TRequest, MethodMessageResponseBase?> rule) where TRequest : MethodMessageRequestBase =>
        Add(rule, changes: false);

    /// <summary>A method that changes players: it is done once, and its answer is kept.</summary>
    public void Do<TRequest>(Func<Turn, TRequest, MethodMessageResponseBase?> rule) where TRequest : MethodMessageRequestBase =>
        Add(rule, changes: true);

    /// <summary>Nothing for a method that this server does not do.</summary>
    public Rule? Find(Method method, out bool changes)
    {
        var found = rules.GetValueOrDefault(method);
        changes = found.Changes;
        return found.Rule;
    }

    private void Add<TRequest>(Func<Turn, TRequest, MethodMessageResponseBase?> rule, bool changes) where TRequest : MethodMessageRequestBase
    {
        var method = MethodCatalogue.All.Single(entry => entry.HasRequest && entry.NewRequest() is TRequest).Method;
        rules.Add(method, ((turn, request) => rule(turn, (TRequest)request), changes));
    }
}
