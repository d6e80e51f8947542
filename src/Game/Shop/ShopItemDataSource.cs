/*
 * Resolves the elements of an offer to catalogue records, and derives its name, description, icon
 * and purchasability from them. Bundles, and offers that start with a currency or a bag, take name
 * and icon from the offer's own id; the others take them from the record of their first element.
 * FirstItem does that lookup and logs a missing record, after which the texts fall back to empty
 * and the icon to null. Ownership is read from the player's storages on each call.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

/// <summary>Provides item data for shop offers.</summary>
public interface IShopItemDataSource
{
    /// <summary>Returns the record of an offer's element, or null if the catalogue does not contain it.</summary>
    Item? GetItemInfo(ItemTypeIds itemTypeId, int id);

    string GetPurchasableName(Purchasable purchasable);

    string GetPurchasableDescription(Purchasable purchasable);

    /// <summary>
    /// Loads the icon of an offer. Call <see cref="Item.UnloadSprite"/> on the returned item later. Returns null without calling back if
    /// there is no icon.
    /// </summary>
    Item? LoadItemSprite(object requestingObject, Purchasable purchasable, Action<Sprite> onLoaded);

    /// <summary>False for unknown items, and for unique items that the player already owns.</summary>
    bool CanShopItemBePurchased(Purchasable purchasable);

    bool IsElementUniqueAndOwned(ItemTypeIds itemTypeId, int id);
}

public sealed class ShopItemDataSource(
    Catalogues catalogues,
    PlayerStorage<Sword> ownedSwords,
    PlayerStorage<Armor> ownedArmors,
    IGameConfigData gameConfigData,
    ItemIcons icons) : IShopItemDataSource
{
    private const string BagNameTerm = "ITEMS/NAMES/BUNDLES/BUNDLE_76";

    /// <summary>
    /// A bag is built anew on each call instead of being looked up, so it is never null. The prefix
    /// is cut off its icon name because FakeItem is given names without it, as with
    /// IconNameOverride. Types without a case of their own are searched among the general items.
    /// </summary>
    public Item? GetItemInfo(ItemTypeIds itemTypeId, int id) => itemTypeId switch
    {
        ItemTypeIds.Ingredients => catalogues.Ingredients.Find(id),
        ItemTypeIds.Consumables => catalogues.Consumables.Find(id),
        ItemTypeIds.Armors => catalogues.Armors.Find(id),
        ItemTypeIds.Swords => catalogues.Swords.Find(id),
        ItemTypeIds.Currencies => catalogues.CurrencyItems.Find(id),
        ItemTypeIds.Bag => new FakeItem(icons, AssetsPaths.GetBagIconName()["icon_".Length..]) { Name = Texts.Translate(BagNameTerm) },
        ItemTypeIds.Brewer => catalogues.Brewers.Find(id),
        ItemTypeIds.SummoningScroll => catalogues.SummoningScrolls.Find(id),
        _ => catalogues.Items.Find(id),
    };

    /// <summary>The quantity displayed with an offer: slots for bags, uses for stations.</summary>
    public int GetQuantityForItem(Purchasable purchasable) => purchasable switch
    {
        { IsBundle: true } or { PurchasableElements: [] } => purchasable.Quantity,
        { GetTypeID: ItemTypeIds.Bag } => gameConfigData.EquipmentIncrement,
        { GetTypeID: ItemTypeIds.Brewer } => catalogues.Brewers.Find(purchasable.GetItemID)?.MaxDurability ?? purchasable.Quantity,
        _ => purchasable.Quantity,
    };

    public string GetPurchasableName(Purchasable purchasable)
    {
        var name = IsNamedByOffer(purchasable) ? LocalizationTags.GetBundleName(purchasable.Id) : FirstItem(purchasable)?.Name ?? "";
        // Nested terms are resolved first, so that an amount tag inside a translated term is there
        // to be replaced.
        return WithAmount(LocalizationHelper.TranslateNestedTerms(name, resolvePlurals: true), purchasable);
    }

    public string GetPurchasableDescription(Purchasable purchasable)
    {
        // Returns before WithAmount, so a bundle's description gets no amount. A single currency
        // or bag also uses the offer's text, but with its amount.
        if (purchasable.IsBundle)
            return LocalizationTags.GetBundleDescription(purchasable.Id);
        return WithAmount(
            purchasable.HasBundleLikeInfo ? LocalizationTags.GetBundleDescription(purchasable.Id) : FirstItem(purchasable)?.Description ?? "",
            purchasable);
    }

    /// <summary>
    /// An icon override replaces the icon of the offer or of its first element, except for armor,
    /// which keeps its own.
    /// </summary>
    public Item? LoadItemSprite(object requestingObject, Purchasable purchasable, Action<Sprite> onLoaded)
    {
        var item = IsNamedByOffer(purchasable)
            ? new FakeItem(icons, AssetsPaths.GetBundleIconName(purchasable.Id))
            : FirstItem(purchasable);
        // Catalogue records are shared, so an offer with a different icon needs an item of its own.
        if (item is not (null or Armor) && purchasable.IconNameOverride.Length > 0)
            item = new FakeItem(icons, purchasable.IconNameOverride) { Id = item.Id, Name = item.Name };
        // The callback runs onLoaded only if the item has an image by then, so a caller may get an
        // item but no sprite.
        item?.LoadSprite(requestingObject, () =>
        {
            if (item.Image is { } image)
                onLoaded(image);
        });
        // This is the item whose sprite was requested, possibly a substitute for the catalogue
        // record, so unloading must go through it.
        return item;
    }

    /// <summary>
    /// One element that is not owned is enough: a bundle of an owned sword and five potions can be
    /// bought, the sword alone cannot. Without elements the result is false, because Any finds
    /// nothing.
    /// </summary>
    public bool CanShopItemBePurchased(Purchasable purchasable) =>
        purchasable.PurchasableElements.All(element => GetItemInfo(element.ItemTypeId, element.Id) is not null)
        && purchasable.PurchasableElements.Any(element => !IsElementUniqueAndOwned(element.ItemTypeId, element.Id));

    /// <summary>
    /// Ownership counts only for swords and armors; other types can be bought repeatedly as far as
    /// this check goes.
    /// </summary>
    public bool IsElementUniqueAndOwned(ItemTypeIds itemTypeId, int id) => itemTypeId switch
    {
        ItemTypeIds.Swords => ownedSwords.Get(id) is not null,
        ItemTypeIds.Armors => ownedArmors.Get(id) is not null,
        _ => false,
    };

    private static bool IsNamedByOffer(Purchasable purchasable) => purchasable.IsBundle || purchasable.HasBundleLikeInfo;

    private Item? FirstItem(Purchasable purchasable)
    {
        if (purchasable.PurchasableElements is not [var first, ..])
            return null;
        // A bundle is represented by its first element here, so the order of the elements matters.
        var item = GetItemInfo(first.ItemTypeId, first.Id);
        if (item is null)
            Log.Error($"Offer {purchasable.Id} sells {first.ItemTypeId} {first.Id}, which the catalogue does not have.");
        return item;
    }

    private string WithAmount(string text, Purchasable purchasable) =>
        LocalizationHelper.TryReplaceAmountTag(text, Texts.Number(GetQuantityForItem(purchasable)));
}
