using MorvaneWorld.Data;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Alchemy;

/// <summary>Throws away some of a stack.</summary>
/// <param name="Quantity">As many as the player has.</param>
public record ItemManagementData(Item Item, int Quantity) : IWindowContent
{
    public int Priority => 0;
}

/// <summary>Sells some of a stack.</summary>
public sealed record ItemSalesData(Ingredient Resource, int Quantity) : ItemManagementData(Resource, Quantity);

/// <summary>Explains how ingredients are sold.</summary>
public sealed record ItemSalesInfoData : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => 0;
}

/// <summary>Tells that these new things do not fit into the bag.</summary>
public sealed record FullInventoryData(int NewItemsQuantity, IInventorySpaceProvider Inventory) : IWindowContent
{
    public int Priority => 0;
}
