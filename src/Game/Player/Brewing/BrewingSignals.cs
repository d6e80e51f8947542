namespace MorvaneWorld.Player;

/// <summary>The last event of a brewing station.</summary>
public enum BrewerStatus
{
    Default = 0,
    CraftRecipe = 1,
    ClaimRecipe = 2,
}

public readonly record struct BrewerInstanceUpdatedSignal(int SlotId, BrewerStatus BrewerStatus = BrewerStatus.Default);

/// <summary>Fired when the player has claimed a brewed item.</summary>
public sealed record ItemCraftedSignal(Item Item, int BrewerSlotId);

/// <summary>Fired when a brew is finished.</summary>
public sealed record CraftClaimReadySignal;
