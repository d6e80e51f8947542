/*
 * Fills a bundle row's icon, name, owned note and count in one call to Initialize, which takes the
 * item and its bundle element separately.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Shop;

/// <summary>One line of a bundle's contents.</summary>
public sealed class ShopWindowBundleContentItem : Component
{
    private const int QuantityLimit = 100_000;

    public required OfferIcon Icon { get; init; }

    public required Label NameLabel { get; init; }

    public required SceneObject OwnedNote { get; init; }

    public required CountBadge Quantity { get; init; }

    public void Initialize(Item item, PurchasableElement element, bool isPurchased)
    {
        Icon.Load(item);
        NameLabel.Text = item.Name;
        OwnedNote.ActiveSelf = isPurchased;
        // A CurrencyItem is counted as money; Stackable decides whether a count of one is shown.
        Quantity.SetGain(element.Quantity, isMoney: item is CurrencyItem, showOne: element.Stackable, maxValue: QuantityLimit);
    }
}
