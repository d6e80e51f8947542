using MorvaneWorld.Data;
using MorvaneWorld.Shop;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

/// <summary>Shows what did not fit into the bag.</summary>
public sealed record OverloadedWindowData(Item Item) : IWindowContent
{
    public int Priority => 0;
}

/// <summary>The bag is full: the player may use something up in the workshop, or buy a larger one.</summary>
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
