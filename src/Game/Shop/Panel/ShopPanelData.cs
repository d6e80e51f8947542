/*
 * Tells the shop panel which group to scroll to and whether to hide the shopkeeper, and defines
 * the tabs and groups that the catalogue's names are parsed into.
 */
namespace MorvaneWorld.Shop;

/// <summary>
/// The values index the panel's list of tabs, so both must keep the same order.
/// </summary>
public enum ShopTab
{
    Basic = 0,
    Alchemy = 1,
    Equipment = 2,
}

/// <summary>The catalogue refers to the groups by these names.</summary>
public enum GroupType
{
    Starter_Pack = 0,
    Daily = 1,
    Packs = 2,
    Items = 3,
    Gold = 4,
    Dev = 5,
    Potions = 6,
    Oils = 7,
    Baits = 8,
    Bombs = 9,
    Armors = 10,
    Steel_Swords = 11,
    Silver_Swords = 12,
    Default = 13,
    Boosters = 14,
    Hollowtide = 15,
    Frostwend = 16,
    Valentines = 17,
    Weekly = 18,
    Hard_Currency = 19,
    Ingredients = 20,
    Inventory = 21,
}

/// <summary>Opens the shop on a group.</summary>
public sealed class ShopPanelData(GroupType groupType, bool hideShopKeeper = false) : GUIPanelData
{
    public GroupType GroupType { get; } = groupType;

    public bool HideShopKeeper { get; } = hideShopKeeper;
}
