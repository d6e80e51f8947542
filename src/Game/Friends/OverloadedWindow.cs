using MorvaneWorld.Shop;

namespace MorvaneWorld.Friends;

/// <summary>Opens the warning about an item that does not fit into the inventory.</summary>
public sealed record OverloadedWindowData(Item Item) : IWindowContent
{
    public int Priority => 0;
}

/// <summary>Reports a full inventory, with buttons to the workshop and the shop.</summary>
public sealed class OverloadedWindow : Window<OverloadedWindowData>
{
    public required Image Icon { get; init; }

    public required Button AlchemyButton { get; init; }

    public required Button ShopButton { get; init; }

    protected override void OnInitialized()
    {
        AlchemyButton.OnClick(() => GoTo(GUIPanelIdentifier.Alchemy, null));
        ShopButton.OnClick(() => GoTo(GUIPanelIdentifier.Shop, new ShopPanelData(GroupType.Inventory)));
    }

    protected override void LoadData(OverloadedWindowData data) => data.Item.LoadSprite(this, () =>
    {
        if (data != Data)
            return;
        Icon.Sprite = data.Item.Image;
        IsInitialized = true;
    });

    protected override void CleanUp()
    {
        Icon.Sprite = null;
        Data?.Item.UnloadSprite(this);
    }

    private void GoTo(GUIPanelIdentifier panel, GUIPanelData? data)
    {
        SignalBus.SafeFire(new OpenPanelSignal(panel, data));
        Close();
    }
}
