namespace MorvaneWorld.Protocol;

// Legacy stations can be exchanged for current ones. The legacy crafting queue is part of the protocol, but no longer used.

public sealed class ClaimLegacyBrewersRequest() : MethodMessageRequestBase(Method.ClaimLegacyBrewers);

/// <summary>If it failed, only the flag is sent.</summary>
public sealed class ClaimLegacyBrewersResponse() : MethodMessageResponseBase(Method.ClaimLegacyBrewers)
{
    public bool Success { get; set; }

    /// <summary>The slots that were exchanged.</summary>
    public IReadOnlyList<int> RetrofittingBrewers { get; set; } = [];

    public override void Describe(Wire wire)
    {
        if (Success = wire.Bool(Success))
            RetrofittingBrewers = wire.List(RetrofittingBrewers);
    }
}

public sealed class AddLegacyBrewersRequest() : MethodMessageRequestBase(Method.AddLegacyBrewers);

public sealed class AddLegacyBrewersResponse(bool result = false) : BooleanResponse(Method.AddLegacyBrewers, result);

public sealed class GetCraftingQueueRequest() : MethodMessageRequestBase(Method.GetCraftingQueue);

/// <summary>Has no success flag.</summary>
public sealed class GetCraftingQueueResponse() : MethodMessageResponseBase(Method.GetCraftingQueue)
{
    public IReadOnlyList<CraftSlot> Queue { get; set; } = [];

    public override void Describe(Wire wire) => Queue = wire.List(Queue);
}

public sealed class CraftSlot : WireRecord
{
    public int RecipeId { get; set; }
    public int Count { get; set; }
    public int StartTime { get; set; }
    public int EndTime { get; set; }

    public override void Describe(Wire wire)
    {
        RecipeId = wire.Int(RecipeId);
        Count = wire.Int(Count);
        StartTime = wire.Int(StartTime);
        EndTime = wire.Int(EndTime);
    }
}

public sealed class FinishCraftingRequest() : MethodMessageRequestBase(Method.FinishCrafting);

public sealed class FinishCraftingResponse(bool result = false) : BooleanResponse(Method.FinishCrafting, result);
