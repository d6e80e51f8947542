namespace MorvaneWorld.Protocol;

/// <summary>Requests a nest. Has no response.</summary>
public sealed class GetNestInstanceRequest(long instanceId = 0) : LongRequest(Method.GetNestInstance, instanceId)
{
    public long InstanceId => Param;
}

/// <summary>Requests that a cleared nest be refilled.</summary>
public sealed class RespawnNestRequest(long nestInstanceId = 0) : LongRequest(Method.RespawnNest, nestInstanceId);

public sealed class RespawnNestResponse(bool result = false) : BooleanResponse(Method.RespawnNest, result);

/// <summary>A monster of a nest. Not used by any message, since nests contain only monster ids.</summary>
/// <param name="TimeToRespawn">In seconds.</param>
public sealed record NestMonsterInstance(int Type = 0, int Level = 0, int TimeToRespawn = 300)
{
    public override string ToString() => $"NestMonsterInstance(type={Type}, level={Level})";
}
