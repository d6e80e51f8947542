using MorvaneWorld.Data;

namespace MorvaneWorld.Player;

/// <summary>What has just happened in a station.</summary>
public enum BrewerStatus
{
    Default = 0,
    CraftRecipe = 1,
    ClaimRecipe = 2,
}

public readonly record struct BrewerInstanceUpdatedSignal(int SlotId, BrewerStatus BrewerStatus = BrewerStatus.Default);

/// <summary>The player has taken something that they brewed.</summary>
public sealed record ItemCraftedSignal(Item Item, int BrewerSlotId);

/// <summary>A brew is done.</summary>
public sealed record CraftClaimReadySignal;
