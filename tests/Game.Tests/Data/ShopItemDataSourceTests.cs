/*
 * Checks how the shop names, counts, illustrates and permits its offers. The constructor fills
 * small catalogues, marks one sword as owned and hands both to a ShopItemDataSource. Each test
 * then builds an offer whose elements refer to catalogue entries by type and id, and asks the
 * source about it.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Tests.Game.Data;

public sealed class ShopItemDataSourceTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Catalogues catalogues = new();
    private readonly PlayerStorage<Sword> swords = new();
    private readonly ShopItemDataSource source;
    private readonly ItemIcons icons;

    public ShopItemDataSourceTests()
    {
        var table = new AssetTable();
        foreach (var atlas in (string[])[AtlasesLookUpTable.Alchemy, AtlasesLookUpTable.Character, AtlasesLookUpTable.Shop,
            AtlasesLookUpTable.Static])
            table.AddParts(atlas, name => new VectorSprite(name, Vector2.One, _ => { }));
        icons = new ItemIcons(new AtlasedSpriteLinkFactory(new AddressablesManager(new AssetStore(table))), new MultiLinkFactory());
        var configuration = new GameConfigData();
        // This value becomes the size of a bag offer, so it has to be loaded to differ from the
        // default of 5.
        configuration.Load(new Dictionary<string, string> { ["inventoryIncrement"] = "10" });
        source = new ShopItemDataSource(catalogues, swords, new PlayerStorage<Armor>(), configuration, icons);
        catalogues.Swords.Add(1, new Sword(icons) { Id = 1, Name = "Blade", Slug = "sword_a" });
        catalogues.Swords.Add(2, new Sword(icons) { Id = 2, Slug = "sword_b" });
        catalogues.Items.Add(2001, new Lure(icons) { Id = 2001, Name = "#0 hams", Slug = "lure_ham" });
        catalogues.CurrencyItems.Add(2, new CurrencyItem(icons) { Id = 2 });
        // Sword 1 is owned and sword 2 is not; the purchase tests depend on this difference.
        swords.Add(catalogues.Swords.Get(1), 1);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Offer_is_named_after_its_item_or_by_its_own_text()
    {
        // The "#0" in the item's name is a placeholder for the quantity, which is written with a
        // thousands separator.
        Assert.Equal("5,000 hams", source.GetPurchasableName(Offer(5, (ItemTypeIds.Lures, 2001, 5000))));
        // The text key ends in the offer's id 6, not in the currency's id 2.
        Assert.Equal("ITEMS/NAMES/BUNDLES/BUNDLE_6", source.GetPurchasableName(Offer(6, (ItemTypeIds.Currencies, 2, 200))));
        // The element's quantity is 1, but a bag counts by the configured increment, which makes
        // 10.
        Assert.Equal(10, source.GetQuantityForItem(Offer(76, (ItemTypeIds.Bag, 0, 1))));
        // Sword 99 is not in the catalogue, and the name is then empty instead of the call
        // failing.
        Assert.Equal("", source.GetPurchasableName(Offer(7, (ItemTypeIds.Swords, 99, 1))));
    }

    [Fact]
    public void Owned_swords_and_unknown_items_cannot_be_bought()
    {
        Assert.False(source.CanShopItemBePurchased(Offer(1, (ItemTypeIds.Swords, 1, 1))));
        // One element that can still be bought is enough: sword 2 is not owned here, and in the
        // next offer it is the lure that makes up for the owned sword.
        Assert.True(source.CanShopItemBePurchased(Offer(2, (ItemTypeIds.Swords, 1, 1), (ItemTypeIds.Swords, 2, 1))));
        Assert.True(source.CanShopItemBePurchased(Offer(3, (ItemTypeIds.Swords, 1, 1), (ItemTypeIds.Lures, 2001, 1))));
        Assert.False(source.CanShopItemBePurchased(Offer(4, (ItemTypeIds.Swords, 99, 1))));
    }

    [Fact]
    public void Custom_icon_of_an_offer_does_not_change_its_item()
    {
        Sprite? shown = null;
        var offer = new Purchasable
        {
            Id = 1,
            IconNameOverride = "bundle_special",
            PurchasableElements = [new PurchasableElement(2, ItemTypeIds.Swords, 1)],
        };

        // The callback has run by the time the call returns, as no frame passes before the check.
        // The returned item shows the offer's icon, while the catalogue's sword must keep its own
        // address, because other offers and screens share it.
        var item = source.LoadItemSprite(this, offer, sprite => shown = sprite);

        Assert.Equal("icon_bundle_special", shown!.Name);
        Assert.Equal("icon_sword_b", catalogues.Swords.Get(2).GetSpriteAddress());
        // The sprite is released for the same user that loaded it, through the returned item and
        // not through the catalogue's sword.
        item!.UnloadSprite(this);
    }

    /// <summary>
    /// The tuples give type before id, but PurchasableElement takes the id first, so the two are
    /// swapped here.
    /// </summary>
    private static Purchasable Offer(int id, params (ItemTypeIds Type, int Id, int Quantity)[] elements) => new()
    {
        Id = id,
        PurchasableElements = [.. elements.Select(element => new PurchasableElement(element.Id, element.Type, element.Quantity))],
    };
}
