namespace MorvaneWorld.Protocol;

/// <summary>Asks for a nest. Nobody answers it.</summary>
public sealed class GetNestInstanceRequest(long instanceId = 0) : LongRequest(Method.GetNestInstance, instanceId)
{
    public long InstanceId => Param;
}

/// <summary>Asks for a cleared nest to fill again.</summary>
public sealed class RespawnNestRequest(long nestInstanceId = 0) : LongRequest(Method.RespawnNest, nestInstanceId);

public sealed class RespawnNestResponse(bool result = false) : BooleanResponse(Method.RespawnNest, result);
