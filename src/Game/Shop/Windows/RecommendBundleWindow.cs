using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Shop;

public sealed record RecommendBundleData(ShopItem Bundle) : IWindowContent
{
    public bool ShowableDuringEnviro { get; init; }

    public bool IgnoreDiscard { get; init; }

    public int Priority => WindowsPriorities.StartingBundle;
}

/// <summary>Presents the starter pack after a level-up, and leads to its purchase window.</summary>
public sealed class RecommendBundleWindow : AnimatedWindow<RecommendBundleData>
{
    [Inject] private IShopItemDataSource dataSource = null!;
    [Inject] private IStoreControllerAdapter store = null!;
    private bool isWanted;

    public required OfferIcon Icon { get; init; }

    public required Label NameLabel { get; init; }

    public required Label DescriptionLabel { get; init; }

    public required Button BundleButton { get; init; }

    public required Label PriceLabel { get; init; }

    protected override void OnInitialized()
    {
        BundleButton.OnClick(() =>
        {
            isWanted = true;
            Close();
        });
        SignalBus.Subscribe<WindowClosed>(closed =>
        {
            if (isWanted && !closed.ForceClose && ReferenceEquals(closed.Window, this))
                SignalBus.SafeFire(new ShowWindow(new ShopPurchaseWindowData(Data!.Bundle), ignoreShowDelay: false, hideCurrentWindow: true));
        });
    }

    protected override void LoadData(RecommendBundleData data)
    {
        isWanted = false;
        if (!data.Bundle.IsBundle)
        {
            Close();
            return;
        }

        Icon.Load(data.Bundle);
        NameLabel.Text = dataSource.GetPurchasableName(data.Bundle);
        DescriptionLabel.Text = dataSource.GetPurchasableDescription(data.Bundle);
        PriceLabel.Text = data.Bundle.GetPriceDescription(store, PriceLabel.Style.Font);
        base.LoadData(data);
    }

    protected override void CleanUp() => Icon.Unload();
}
