/*
 * Fetches monsters for several places at once and reports the outcome as an error code, from which
 * Success is derived.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Requests new monsters for places whose monsters have expired.</summary>
public sealed class GetMonsterInstancesRequest(IReadOnlyList<string>? placeIdList = null) : MethodMessageRequestBase(Method.GetMonsterInstances)
{
    public IReadOnlyList<string> PlaceIdList { get; private set; } = placeIdList ?? [];

    public override void Describe(Wire wire) => PlaceIdList = wire.List(PlaceIdList, WireType.Ascii);
}

public sealed class GetMonsterInstancesResponse() : MethodMessageResponseBase(Method.GetMonsterInstances)
{
    /// <summary>
    /// Starts as an error so that a new response counts as failed until a code is read or set.
    /// </summary>
    public ErrorCode ErrorCode { get; set; } = ErrorCode.RESOURCE_NOT_FOUND;
    public IReadOnlyList<Placement<MapMonster>> MonsterInstanceList { get; set; } = [];

    public bool Success => ErrorCode == ErrorCode.NO_ERROR;

    public override void Describe(Wire wire)
    {
        ErrorCode = wire.ByteEnum(ErrorCode);
        // Transferred whatever the code is, so a failed response still needs a list, which may be
        // empty.
        MonsterInstanceList = wire.List(MonsterInstanceList);
    }
}
