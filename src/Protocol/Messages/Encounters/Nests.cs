namespace MorvaneWorld.Protocol;

/// <summary>Requests the content of a nest.</summary>
public sealed class EncounterNestRequest(long nestInstanceId = 0) : LongRequest(Method.EncounterNest, nestInstanceId);

public sealed class EncounterNestResponse() : NestStateResponse(Method.EncounterNest);

/// <summary>Uses a lure to refill a cleared nest.</summary>
public sealed class UseLureRequest(long instanceId = 0, int lureId = 0) : MethodMessageRequestBase(Method.UseLure)
{
    public long InstanceId { get; private set; } = instanceId;
    public int LureId { get; private set; } = lureId;

    public override void Describe(Wire wire)
    {
        InstanceId = wire.Long(InstanceId);
        LureId = wire.Int(LureId);
    }
}

public sealed class UseLureResponse() : NestStateResponse(Method.UseLure);

/// <summary>The monsters and rewards of a nest. If it failed, only the flag is sent.</summary>
public abstract class NestStateResponse(Method method) : MethodMessageResponseBase(method)
{
    public bool Result { get; set; }
    public long NestInstanceId { get; set; }

    /// <summary>Nest fights that the player has won today.</summary>
    public int WonNestCombats { get; set; }

    public int DailyNestLimit { get; set; }

    /// <summary>Monster ids in the order of the fights.</summary>
    public IReadOnlyList<int> Monsters { get; set; } = [];

    public NestState State { get; set; }
    public int Gold { get; set; }
    public int Exp { get; set; }
    public int Iteration { get; set; }

    public override void Describe(Wire wire)
    {
        if (!(Result = wire.Bool(Result)))
            return;
        NestInstanceId = wire.Long(NestInstanceId);
        WonNestCombats = wire.Int(WonNestCombats);
        DailyNestLimit = wire.Int(DailyNestLimit);
        Monsters = wire.List(Monsters);
        State = wire.ByteEnum(State);
        Gold = wire.Int(Gold);
        Exp = wire.Int(Exp);
        Iteration = wire.Int(Iteration);
    }
}
