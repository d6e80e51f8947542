/*
 * Fetches the monster at one place, identified by its PlaceId.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetMonsterInstanceRequest(string placeId = "") : MethodMessageRequestBase(Method.GetMonsterInstance)
{
    public string PlaceId { get; private set; } = placeId;

    public override void Describe(Wire wire) => PlaceId = wire.Ascii(PlaceId);
}

/// <summary>If it failed, only the flag is sent.</summary>
public sealed class GetMonsterInstanceResponse() : MethodMessageResponseBase(Method.GetMonsterInstance)
{
    public bool Success { get; set; }
    public Placement<MapMonster>? MonsterPlacement { get; set; }

    public override void Describe(Wire wire)
    {
        // The assignment inside the condition is intended: it transfers the flag and tests it. On
        // false nothing more is transferred, and MonsterPlacement keeps its value, null in a new
        // response.
        if (Success = wire.Bool(Success))
            MonsterPlacement = wire.Record(MonsterPlacement);
    }
}
