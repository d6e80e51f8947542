namespace MorvaneWorld.Protocol;

/// <summary>Asks for a nest. Nobody answers it.</summary>
public sealed class GetNestInstanceRequest(long instanceId = 0) : LongRequest(Method.GetNestInstance, instanceId)
{
    public long InstanceId => Param;
}

/// <summary>Asks for a cleared nest to fill again.</summary>
public sealed class RespawnNestRequest(long nestInstanceId = 0) : LongRequest(Method.RespawnNest, nestInstanceId);

public sealed class RespawnNestResponse(bool result = false) : BooleanResponse(Method.RespawnNest, result);

/// <summary>One inhabitant of a nest. No message carries it: nests name their monsters by id.</summary>
/// <param name="TimeToRespawn">Seconds.</param>
public sealed record NestMonsterInstance(int Type = 0, int Level = 0, int TimeToRespawn = 300)
{
    public override string ToString() => $"NestMonsterInstance(type={Type}, level={Level})";
}
