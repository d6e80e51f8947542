/*
 * Fills one cell from a ShopItem and keeps its price and owned state current. Show sets what
 * depends on the offer alone, such as name, icon and underlay, and leaves the rest to
 * RefreshPriceText, which runs again when a panel opens or a transaction completes. Item is
 * assigned only in Show, so Contents can be read only after that call.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Shop;

/// <summary>One offer of the shop. A click opens its purchase window.</summary>
public sealed class ShopPanelCellView : Component
{
    private const int QuantityLimit = 1000;

    [Inject] private IShopItemDataSource dataSource = null!;
    [Inject] private IStoreControllerAdapter store = null!;
    [Inject] private SignalBus signalBus = null!;

    public required Button CellButton { get; init; }

    public required OfferIcon Icon { get; init; }

    public required Label NameLabel { get; init; }

    /// <summary>Null where there is no room for it.</summary>
    public required Label? DescriptionLabel { get; init; }

    public required CountBadge Quantity { get; init; }

    public required Label PriceLabel { get; init; }

    public required SceneObject DiscountBadge { get; init; }

    public required Label DiscountLabel { get; init; }

    /// <summary>The objects that are shown for each underlay type.</summary>
    public required IReadOnlyList<(UnderlayType Type, SceneObject Part)> Underlays { get; init; }

    public required Color BoughtColor { get; init; }

    public required Color DefaultColor { get; init; }

    public ShopItem Item { get; private set; } = null!;

    /// <summary>What a bundle consists of, one item a line. Null for single items.</summary>
    public string? Contents => !Item.IsBundle ? null : string.Join('\n', Item.PurchasableElements.Select(element =>
        dataSource.GetItemInfo(element.ItemTypeId, element.Id)?.GetNameWithAmount(element.Quantity)));

    /// <param name="onSoldOut">Called after a one-time offer has been bought.</param>
    public void Show(ShopItem item, Action onSoldOut)
    {
        // Must be set before RefreshPriceText runs, because that method reads the property and not
        // the parameter.
        Item = item;
        NameLabel.Text = dataSource.GetPurchasableName(item);
        DescriptionLabel?.Text = dataSource.GetPurchasableDescription(item);
        Icon.Load(item);
        if (item.DisplayQuantity)
            Quantity.SetGain(item.Quantity, showOne: true, maxValue: QuantityLimit);
        else
            Quantity.Hide();
        // Goes through the whole list so that parts of other types are switched off as well.
        foreach (var (type, part) in Underlays)
            part.ActiveSelf = type == item.LayoutInfo.UnderlayType;
        RefreshPriceText();

        CellButton.OnClick(() =>
            signalBus.SafeFire(new ShowWindow(new ShopPurchaseWindowData(item), ignoreShowDelay: false, hideCurrentWindow: true)));
        signalBus.Subscribe<PanelOpenedSignal>(RefreshPriceText);
        signalBus.Subscribe<TransactionCompletedSignal>(signal =>
        {
            // Only a successful purchase of this same one-time offer calls onSoldOut. After a
            // failed purchase, or one of another offer, the cell stays and its price and owned
            // state are read again.
            if (item.PurchasableOnce && signal.ItemId == item.Id && signal.TransactionResult.SuccessfulCompletionResult())
                onSoldOut();
            else
                RefreshPriceText();
        });
    }

    private void RefreshPriceText()
    {
        // Owned means here that the data source no longer lets the item be purchased. This one
        // value hides the discount badge, replaces the price with the owned text, changes its
        // colour and greys the icon.
        var isOwned = !dataSource.CanShopItemBePurchased(Item);
        DiscountBadge.ActiveSelf = Item.IsDiscounted && !isOwned;
        DiscountLabel.Text = Texts.Percent(-Item.Discount);
        // The label's own font is passed on because GetPriceDescription checks whether that font
        // can show the store's price text, and otherwise writes the currency's ISO code.
        PriceLabel.Text = isOwned
            ? $"{InlineIconTags.CHECKED_LIGHT_ICON_TAG} {Texts.Translate("COMMON/OWNED")}"
            : Item.GetPriceDescription(store, PriceLabel.Style.Font);
        PriceLabel.Color = isOwned ? BoughtColor : DefaultColor;
        Icon.Image.IsGrey = isOwned;
    }
}
