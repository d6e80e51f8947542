/*
 * Checks, in a running game, that the tabs of the shop panel scroll as one on a screen wide enough
 * to show them all. xUnit creates the class anew for each test, so the constructor plays a fresh
 * game and Dispose ends it. The tests open the panel with a signal, and wait until it is visible
 * and the game listens before they read scroll offsets.
 */
using MorvaneWorld.Shop;

namespace MorvaneWorld.Tests.Play.Shop;

public sealed class WideShopTests : IDisposable
{
    private readonly WholeGame game = new();

    public WideShopTests() => game.Play();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Tabs_stay_side_by_side_whenever_the_shop_opens_on_a_group()
    {
        game.Host.Screen.Resize(Screen.DefaultWidth, 2000, 3.16f);
        // The sequence covers a repeat of the same group, a change to another and the way back,
        // each after the panel has been closed.
        foreach (var group in (GroupType[])[GroupType.Inventory, GroupType.Inventory, GroupType.Steel_Swords, GroupType.Inventory])
        {
            game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Shop, new ShopPanelData(group)));
            game.Until(() => game.Host.Scenes.Find<ShopPanelView>() is { IsVisible: true } && game.IsListening);
            game.Frames(10);
            var shop = game.Host.Scenes.Find<ShopPanelView>()!;
            var scrolled = shop.Tabs.Select(tab => tab.Scrolled).ToArray();
            // A single distinct offset proves that the tabs agree, and the bound of 100 keeps tabs
            // that have not moved from passing.
            Assert.True(scrolled[0] > 100 && scrolled.Distinct().Count() == 1, $"{group}: {string.Join(", ", scrolled)}");
            shop.Back();
            game.Until(() => !shop.IsVisible && game.IsListening);
        }
    }

    [Fact]
    public void Tabs_scroll_as_one_while_all_are_visible_and_get_their_groups_back_in_a_narrow_window()
    {
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Shop));
        game.Until(() => game.Host.Scenes.Find<ShopPanelView>() is { IsVisible: true } && game.IsListening);
        var shop = game.Host.Scenes.Find<ShopPanelView>()!;
        // Taken before the resize, as the baseline that the narrow window must restore.
        string[] inTabs = [.. shop.Tabs.Select(Groups)];

        game.Host.Screen.Resize(Screen.DefaultWidth, 2436, 3.8f);
        game.Frames(30);
        var list = shop.Tabs[2].ScrollRect!.Viewport.ScreenRect;
        game.Host.Input.MovePointer(new Vector2(list.X + list.Width / 2, list.Y + list.Height / 4));
        game.Host.Input.TurnWheel(-3);
        game.Frames(60);
        Assert.True(shop.Tabs[2].Scrolled > 100);
        Assert.All(shop.Tabs, tab => Assert.Equal(shop.Tabs[2].Scrolled, tab.Scrolled));
        var lengths = shop.Tabs.Select(tab => tab.GroupsRoot.Size.Y).ToArray();
        // With a longest tab of 1000, the shortest must exceed 600, so the groups have to be
        // spread fairly evenly.
        Assert.True(lengths.Min() > 0.6f * lengths.Max(), $"Lengths: {string.Join(", ", lengths)}");

        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        game.Frames(30);
        Assert.Equal(inTabs, shop.Tabs.Select(Groups));

        static string Groups(ShopSlidingPanel tab) =>
            string.Join(", ", tab.Object.GetComponentsInChildren<ShopPanelGroupView>().Select(group => group.HeaderLabel.Text));
    }
}
