/*
 * Defines the messages that use a senses potion and that get the sensed monsters. The request for
 * using a potion carries the list of monster ids itself, and its response only a flag; the list
 * comes back through GetSensedMonstersResponse.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Uses a potion that reveals the monsters around the player.</summary>
public sealed class UseSensesRequest(int potionId = 0, IReadOnlyList<long>? sensedMonsters = null) : MethodMessageRequestBase(Method.UseSenses)
{
    public int PotionId { get; private set; } = potionId;
    /// <summary>
    /// An omitted or null list becomes an empty one, so Describe has a list to pass on.
    /// </summary>
    public IReadOnlyList<long> SensedMonsters { get; private set; } = sensedMonsters ?? [];

    public override void Describe(Wire wire)
    {
        PotionId = wire.Int(PotionId);
        SensedMonsters = wire.List(SensedMonsters);
    }
}

public sealed class UseSensesResponse(bool success = false) : BooleanResponse(Method.UseSenses, success)
{
    public bool Success => Result;
}

public sealed class GetSensedMonstersRequest() : MethodMessageRequestBase(Method.GetSensedMonsters);

public sealed class GetSensedMonstersResponse() : MethodMessageResponseBase(Method.GetSensedMonsters)
{
    public bool Success { get; set; }
    public IReadOnlyList<long> SensedMonsters { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        SensedMonsters = wire.List(SensedMonsters);
    }
}
