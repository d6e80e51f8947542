/*
 * Frames the amount views in windows: the data goes to the view before the base class gets it, the
 * view's OnClose closes the window, and CleanUp clears the view, which unloads its sprite and
 * drops its data. The full-inventory window has no such view; it compares the needed space with
 * the available space and can lead to the shop.
 */
using MorvaneWorld.Shop;

namespace MorvaneWorld.Alchemy;

/// <summary>A window around an <see cref="ItemManagementView"/>.</summary>
public abstract class ItemManagementWindow<T> : Window<T>
    where T : ItemManagementData
{
    public required ItemManagementView View { get; init; }

    protected override void OnInitialized() => View.OnClose = () => Close();

    protected override void LoadData(T data)
    {
        View.Load(data);
        base.LoadData(data);
    }

    protected override void CleanUp() => View.Clear();
}

public sealed class ItemManagementWindow : ItemManagementWindow<ItemManagementData>;

public sealed class ItemSalesWindow : ItemManagementWindow<ItemSalesData>;

public sealed class ItemSalesInfoWindow : ScrollableWindow<ItemSalesInfoData>;

public sealed class FullInventoryWindow : Window<FullInventoryData>
{
    public required Label ItemsText { get; init; }

    public required Button ShopButton { get; init; }

    protected override void OnInitialized() => ShopButton.OnClick(() =>
    {
        SignalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Shop, new ShopPanelData(GroupType.Inventory)));
        Close();
    });

    protected override void LoadData(FullInventoryData data)
    {
        // The first number may exceed the second: 48 occupied and 5 new items in 50 places show 53
        // of 50.
        ItemsText.SetFormattedProgress(data.Inventory.OccupiedSpace + data.NewItemsQuantity, data.Inventory.TotalSpace);
        base.LoadData(data);
    }
}
