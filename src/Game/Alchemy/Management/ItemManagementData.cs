using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>Opens the window for throwing away part of a stack.</summary>
/// <param name="Quantity">The size of the stack.</param>
public record ItemManagementData(Item Item, int Quantity) : IWindowContent
{
    public int Priority => 0;
}

/// <summary>Opens the window for selling part of a stack.</summary>
public sealed record ItemSalesData(Ingredient Resource, int Quantity) : ItemManagementData(Resource, Quantity);

/// <summary>Opens the explanation of ingredient sales.</summary>
public sealed record ItemSalesInfoData : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => 0;
}

/// <summary>Reports that new items do not fit into the inventory.</summary>
public sealed record FullInventoryData(int NewItemsQuantity, IInventorySpaceProvider Inventory) : IWindowContent
{
    public int Priority => 0;
}
