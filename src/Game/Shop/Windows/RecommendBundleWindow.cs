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

    public required OfferIcon Icon { get; init; }

    public required Label NameLabel { get; init; }

    public required Label DescriptionLabel { get; init; }

    public required Button BundleButton { get; init; }

    public required Label PriceLabel { get; init; }

    protected override void OnInitialized()
    {
        BundleButton.OnClick(() =>
        {
            // Queued before this window ends. Otherwise all windows would be closed in between, which opens the path after a level-up, and
            // its explanation would come between the purchase and its result.
            SignalBus.SafeFire(new ShowWindow(new ShopPurchaseWindowData(Data!.Bundle)));
            Close();
        });
    }

    protected override void LoadData(RecommendBundleData data)
    {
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
