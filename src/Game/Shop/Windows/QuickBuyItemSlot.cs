/*
 * Fills one row of a quick-buy window with an item's icon, name and price and gives its button the
 * action to run; the price is shown as passed, so an empty string leaves it blank.
 */
namespace MorvaneWorld.Shop;

public sealed class QuickBuyItemSlot : Component
{
    public required Button Button { get; init; }

    public required OfferIcon Icon { get; init; }

    public required Label TitleLabel { get; init; }

    public required Label PriceText { get; init; }

    public void Show(Item item, string price, Action onClick)
    {
        Icon.Load(item);
        TitleLabel.Text = item.Name;
        PriceText.Text = price;
        Button.OnClick(onClick);
    }
}
