/*
 * Builds the whole structure in its constructor: ItemsOf creates a tab or group on first use, so
 * the order of first use becomes the display order.
 */
namespace MorvaneWorld.Shop;

/// <summary>Sorts the available offers into tabs and groups, both in display order.</summary>
public sealed class ShopPanelViewModel
{
    private static readonly GroupType[] LeadingGroups =
        [GroupType.Starter_Pack, GroupType.Weekly, GroupType.Hollowtide, GroupType.Frostwend, GroupType.Valentines, GroupType.Daily];

    public ShopPanelViewModel(IEnumerable<ShopItem> availableItems)
    {
        // Reserves the first places of the Basic tab, whatever the priorities of the offers.
        // Groups that stay empty are skipped by the panel.
        foreach (var group in LeadingGroups)
            ItemsOf(ShopTab.Basic, group);
        foreach (var item in availableItems.OrderBy(item => item.LayoutInfo.Priority))
        {
            foreach (var (tab, group) in item.LayoutInfo.GroupsDictionary)
                ItemsOf(Parse(tab, ShopTab.Basic), Parse(group, GroupType.Default)).Add(item);
            // A daily deal joins this group even if its layout does not name it, but is not listed
            // twice if it does.
            if (item.IsDailyOffer && ItemsOf(ShopTab.Basic, GroupType.Daily) is var daily && !daily.Contains(item))
                daily.Add(item);
        }
    }

    public OrderedDictionary<ShopTab, OrderedDictionary<GroupType, List<ShopItem>>> Groups { get; } = [];

    private static T Parse<T>(string name, T fallback)
        where T : struct, Enum => Enum.TryParse<T>(name, out var value) ? value : fallback;

    private List<ShopItem> ItemsOf(ShopTab tab, GroupType group)
    {
        Groups.TryAdd(tab, []);
        Groups[tab].TryAdd(group, []);
        return Groups[tab][group];
    }
}
