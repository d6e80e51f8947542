/*
 * Carries the calls that list the stations, speed up a brew, and unlock, repair or wear down a
 * station. Most of them only name a slot, so they pass it to a shared integer message and expose
 * it again as SlotId. The station list has its own layout in Describe, where each station writes
 * or reads itself as a nested record.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetBrewersRequest() : MethodMessageRequestBase(Method.GetBrewers);

public sealed class GetBrewersResponse() : MethodMessageResponseBase(Method.GetBrewers)
{
    public bool Success { get; set; }

    /// <summary>The stations by slot.</summary>
    public IReadOnlyDictionary<int, AlchemyBrewer> Brewers { get; set; } = new Dictionary<int, AlchemyBrewer>();

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        // The key is taken from the station's own SlotId, so a station must be stored under that
        // number: the one for slot 3 belongs under key 3.
        Brewers = wire.Keyed(Brewers, static brewer => brewer.SlotId);
    }
}

/// <summary>Base of paid actions on one station.</summary>
public abstract class BrewerRequestBaseModel(Method method, int slotId) : IntRequest(method, slotId)
{
    public int SlotId => Param;
}

/// <summary>
/// Answers repeat the slot beside the result, so a reader can tell which station is meant without
/// the request.
/// </summary>
public abstract class BrewerResponseBaseModel(Method method, bool success, int slotId) : IntResponse(method, success, slotId)
{
    public bool Success => Result;
    public int SlotId => Param;
}

/// <summary>Finishes a brew immediately.</summary>
public sealed class DecreaseCraftingTimeRequest(int slotId = 0) : BrewerRequestBaseModel(Method.DecreaseCraftingTime, slotId);

public sealed class DecreaseCraftingTimeResponse(bool success = false, int slotId = 0)
    : BrewerResponseBaseModel(Method.DecreaseCraftingTime, success, slotId);

public sealed class RepairBrewerRequest(int slotId = 0) : BrewerRequestBaseModel(Method.RepairBrewer, slotId);

public sealed class RepairBrewerResponse(bool success = false, int slotId = 0)
    : BrewerResponseBaseModel(Method.RepairBrewer, success, slotId);

public sealed class UnlockBrewerRequest(int slotId = 0) : BrewerRequestBaseModel(Method.UnlockBrewer, slotId);

public sealed class UnlockBrewerResponse(bool success = false, int slotId = 0)
    : BrewerResponseBaseModel(Method.UnlockBrewer, success, slotId);

public sealed class ReduceBrewerDurabilityRequest(int slotId = 0, int durabilityToReduce = 0)
    : IntIntRequest(Method.ReduceBrewerDurability, slotId, durabilityToReduce)
{
    /// <summary>
    /// First and Second follow the order of the constructor arguments: slot 2 with a reduction of 5
    /// gives First 2 and Second 5. Swapping them would change the meaning without a compiler error,
    /// as both are int.
    /// </summary>
    public int SlotId => First;
    public int DurabilityToReduce => Second;
}

/// <summary>
/// Returns neither the slot nor the remaining durability, so the caller has to take the slot from
/// its request.
/// </summary>
public sealed class ReduceBrewerDurabilityResponse(bool result = false) : BooleanResponse(Method.ReduceBrewerDurability, result);
