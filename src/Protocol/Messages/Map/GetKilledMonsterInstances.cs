namespace MorvaneWorld.Protocol;

public sealed class GetKilledMonsterInstancesRequest() : MethodMessageRequestBase(Method.GetKilledMonsterInstances);

/// <summary>The monsters on the map that this player has killed. Has no success flag.</summary>
public sealed class GetKilledMonsterInstancesResponse() : MethodMessageResponseBase(Method.GetKilledMonsterInstances)
{
    public IReadOnlyList<long> KilledMonsterInstances { get; set; } = [];

    public override void Describe(Wire wire) => KilledMonsterInstances = wire.List(KilledMonsterInstances);
}
