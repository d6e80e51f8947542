/*
 * Reads and changes story facts: chosen ones by id, all of them, or a set of new values. The two
 * queries answer with a map of values by id, the change with just a result.
 */
namespace MorvaneWorld.Protocol;

// Facts store the state of the story as numbers by id. A fact that was never set is 0.

public sealed class GetFactsRequest(IReadOnlyList<int>? requestedFacts = null) : MethodMessageRequestBase(Method.GetFacts)
{
    /// <summary>
    /// Null becomes an empty list, so wire.List is not handed null when the request was created
    /// without arguments.
    /// </summary>
    public IReadOnlyList<int> RequestedFacts { get; private set; } = requestedFacts ?? [];

    public override void Describe(Wire wire) => RequestedFacts = wire.List(RequestedFacts);
}

/// <summary>Has no success flag.</summary>
public sealed class GetFactsResponse() : MethodMessageResponseBase(Method.GetFacts)
{
    public IReadOnlyDictionary<int, int> Facts { get; set; } = new Dictionary<int, int>();

    public override void Describe(Wire wire) => Facts = wire.Map(Facts, WireType.Int, WireType.Int);
}

public sealed class GetAllFactsRequest() : MethodMessageRequestBase(Method.GetAllFacts);

/// <summary>Has no success flag.</summary>
public sealed class GetAllFactsResponse() : MethodMessageResponseBase(Method.GetAllFacts)
{
    public IReadOnlyDictionary<int, int> Facts { get; set; } = new Dictionary<int, int>();

    public override void Describe(Wire wire) => Facts = wire.Map(Facts, WireType.Int, WireType.Int);
}

public sealed class SetFactsRequest(IReadOnlyDictionary<int, int>? facts = null) : MethodMessageRequestBase(Method.SetFacts)
{
    public IReadOnlyDictionary<int, int> Facts { get; private set; } = facts ?? new Dictionary<int, int>();

    /// <summary>
    /// Goes through IntPairs, whereas the responses above use Map with explicit types. Sender and
    /// receiver share this line, so changing the call changes the format for both.
    /// </summary>
    public override void Describe(Wire wire) => Facts = wire.IntPairs(Facts);
}

public sealed class SetFactsResponse(bool result = false) : BooleanResponse(Method.SetFacts, result);
