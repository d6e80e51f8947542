/*
 * Plays the workshop in a whole game: brewing across a restart, repairs, buying a station, the
 * recipes drawer, sales and unread marks. xUnit makes a new instance for each test, so the
 * constructor starts a fresh game and Dispose ends it. Tests open a tab, mostly through Open, act
 * by clicks and keys, wait with Until for the state they need and then assert. Panel, Slot and
 * Inventory are looked up at each use and therefore belong to the running game even after
 * PlayAnew.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Hud;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Tests.Play.Alchemy;

/// <summary>A new player in the workshop, who has one station and ingredients for two potions.</summary>
public sealed class WorkshopTests : IDisposable
{
    /// <summary>
    /// Both the index of the slot in the brewing tab and the key of the station in
    /// Inventory.Brewers. Kettle + 1 is the station still to be bought.
    /// </summary>
    private const int Kettle = 1;
    private const int SecondWind = 2001;
    private const int Herb = 1;
    private readonly WholeGame game = new(isDeveloper: true);

    public WorkshopTests() => game.Play();

    private AlchemyController Panel => game.Workshop;

    private BrewerSlot Slot => game.Station(Kettle);

    private IPlayerInventory Inventory => game.Get<IPlayerInventory>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The six herbs of a new player cover two brews of three, so three are left after the first.
    /// Return confirms the recipe here, where the Brew helper clicks the button.
    /// </summary>
    [Fact]
    public void Brewing_continues_after_a_restart_and_adds_the_item()
    {
        Open(AlchemyTab.Brewer);
        OpenRecipes();
        game.Click(FirstRow());
        Window<InventoryItemWindow>();
        game.Frames(60);
        game.Press(Key.Return);
        game.Until(() => Slot.State == StationState.IdleCrafting);
        Assert.Equal(3, Inventory.GetItemAmount(ItemTypeIds.Ingredients, Herb));

        game.PlayAnew(game.StartAllAgain);
        Open(AlchemyTab.Brewer);
        Assert.Equal(StationState.IdleCrafting, Slot.State);
        // Lets the brew run out, as Collect only goes on once the station has reached IdleClaim.
        game.SkipTime(TimeSpan.FromSeconds(61));
        Collect();

        Assert.EndsWith("19/20", Slot.DurabilityText.Text, StringComparison.Ordinal);
        var items = (AlchemyListPanel)Panel.Tabs[1];
        Assert.Equal(3, items.Entries.Single(entry => entry.Item is Potion { Id: SecondWind }).Countable.Quantity);
        Assert.Empty(game.Problems);
    }

    /// <summary>
    /// The progress window is opened before the refresh and used after it, so its button must still
    /// work although the station data has been fetched again in between.
    /// </summary>
    [Fact]
    public void Brew_finished_in_its_window_is_paid_after_a_refresh_of_the_workshop()
    {
        Open(AlchemyTab.Brewer);
        Brew();
        game.Click(Slot);
        var window = Window<CraftingProgressWindow>();
        var isRefreshed = false;
        game.Get<IClientWorker>().Send<GetBrewersResponse>(new GetBrewersRequest(), game.Signals, _ => isRefreshed = true);
        // The callback runs when the response arrives; taking the balance only then keeps the
        // refresh out of the comparison.
        game.Until(() => isRefreshed);
        var before = Diamonds();

        game.Click(window.FinishButton);
        game.Until(() => !window.IsShown());
        Assert.True(Diamonds() < before);

        int Diamonds() => Inventory.GetItemAmount(ItemTypeIds.Currencies, (int)CurrencyType.HardCurrency);
    }

    /// <summary>
    /// A first brew wears the station down to 19 of 20, which gives the server something to repair.
    /// At a local durability of 0, the click on a recipe leads to the station window instead of the
    /// item window, and its button both repairs and starts the brew.
    /// </summary>
    [Fact]
    public void Repair_starts_the_selected_recipe()
    {
        Open(AlchemyTab.Brewer);
        Brew();
        game.Click(Slot.FinishButton);
        Collect();

        OpenRecipes();
        // Sets the local durability directly. The server also repairs stations that are only slightly worn.
        Inventory.Brewers.Get(Kettle).BrewerData.UpdateCurrentDurability(0);
        game.Click(FirstRow());
        // Recording starts just before the click, so that sounds of the earlier steps do not
        // count.
        var sounds = game.RecordSounds();
        game.Click(Window<AlchemyStationWindow>().Button);

        game.Until(() => Slot.State == StationState.IdleCrafting);
        Assert.EndsWith("20/20", Slot.DurabilityText.Text, StringComparison.Ordinal);
        Assert.False(Panel.Recipes.IsOpen);
        Assert.Single(sounds, AudioEventTag.CraftingRepairStation);
    }

    /// <summary>
    /// The same button object is clicked at a widening of 1, 3.8 and 1 again, so the place where it
    /// takes clicks has to move out and back with the layout.
    /// </summary>
    [Fact]
    public void Recipe_book_opens_from_wherever_the_size_of_the_window_puts_its_button()
    {
        Open(AlchemyTab.Brewer);
        var book = ((AlchemyBrewingPanel)Panel.Tabs[0]).RecipesButton;
        foreach (var widening in (float[])[1, 3.8f, 1])
        {
            game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening);
            game.Frames(30);
            game.Click(book);
            Assert.True(Panel.Recipes.IsOpen);
            game.Press(Key.Escape);
            game.Frames(40);
            Assert.False(Panel.Recipes.IsOpen);
        }
    }

    /// <summary>
    /// Fires the signal itself because Open would store the key that suppresses the introduction.
    /// After the resize the queue must hold one window, not a second introduction.
    /// </summary>
    [Fact]
    public void Introduction_is_shown_once_although_the_window_changes_its_size()
    {
        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Alchemy, new AlchemyPanelData(AlchemyTab.Brewer)));
        game.Until(() => game.Host.Scenes.Find<FtuxOnboardingWindow>()?.IsShown() == true);
        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        game.Frames(30);
        Assert.Equal(1, game.Host.Scenes.Find<WindowsManager>()!.GetWindowsQueueCount());

        game.Press(Key.Escape);
        game.Frames(30);
        Assert.True(game.Get<IPersistentDataController>().HasKey(AlchemyBrewingPanel.FtuxSeenKey));
    }

    /// <summary>
    /// The slot goes from Locked to Add once the level is reached, and to Idle once it is bought. A
    /// click on the locked slot must open no popup.
    /// </summary>
    [Fact]
    public void Second_station_can_be_bought_from_its_level()
    {
        Open(AlchemyTab.Brewer);
        game.Click(Second());
        game.Frames(30);
        Assert.Equal((StationState.Locked, 0), (Second().State, game.Get<GuiModule>().OpenedPopUpCount()));

        var isGranted = false;
        game.Get<IClientWorker>().Send(new AddExpRequest(5000));
        game.Get<IClientWorker>().Send<AddGoldResponse>(new AddGoldRequest(1000), game.Signals, _ => isGranted = true);
        game.Until(() => isGranted);
        // Nobody has counted the experience in the game, so the next start announces the level.
        game.PlayAnew(game.StartAllAgain);
        Window<LevelUpWindow>();
        game.ReturnToMap();
        Open(AlchemyTab.Brewer);
        Assert.Equal(StationState.Add, Second().State);
        game.Click(Second());
        game.Click(Window<AlchemyStationWindow>().Button);
        game.Until(() => Second().State == StationState.Idle);

        BrewerSlot Second() => ((AlchemyBrewingPanel)Panel.Tabs[0]).Slots[Kettle + 1];
    }

    /// <summary>
    /// Escape closes one layer at a time: first the drawer, then the panel, which leads back to the
    /// map.
    /// </summary>
    [Fact]
    public void Recipes_drawer_lists_and_filters_recipes_and_closes_before_the_panel()
    {
        Open(AlchemyTab.Brewer);
        OpenRecipes();
        var drawer = Panel.Recipes;
        Assert.Equal($"1 of {game.Get<Catalogues>().Recipes.Records.Count()} known", drawer.UnlockedItemsText.Text);
        Assert.Equal(5, drawer.Selector.Count);
        game.Click(drawer.Selector.Boxes[1].Button);
        // Senses potions are counted as potions here, whatever type their recipe gives. An empty
        // list would fail too, as Single wants exactly one type.
        Assert.Single(drawer.Entries.Select(entry => entry.Recipe is SensesPotionRecipe ? ItemTypeIds.Potions : entry.Recipe.GetItemType()).Distinct());

        game.Press(Key.Escape);
        game.Frames(30);
        Assert.Equal((true, false), (Panel.IsVisible, drawer.IsVisible));

        // Also works while it is still opening.
        game.Click(Slot);
        game.Press(Key.Escape);
        game.Frames(30);
        Assert.Equal((true, false), (Panel.IsVisible, drawer.IsVisible));
        game.Press(Key.Escape);
        game.Until(() => game.Get<GuiModule>().GetCurrentPanel() == GUIPanelIdentifier.Map);
    }

    /// <summary>
    /// Goes through three states of the limit. With room left, one of the six herbs is sold; with 1
    /// left, the amount cannot be raised; with nothing left, the same button opens the window for
    /// throwing away, and the remaining five go at once.
    /// </summary>
    [Fact]
    public void Ingredients_can_be_sold_up_to_the_daily_limit_and_then_only_thrown_away()
    {
        Open(AlchemyTab.Ingredients);
        var tab = (AlchemyIngredientsPanel)Panel.Tabs[2];
        var sales = game.Get<ISalesController>();
        game.Click(Shelf().ManagementButton);
        game.Click(((ItemSalesView)Window<ItemSalesWindow>().View).SellButton);
        game.Until(() => sales.GetDailyLimitStatus() > 0);
        WaitForPanel();
        Assert.Equal("5", Shelf().Badge!.Text.Text);
        Assert.StartsWith($"{sales.GetDailyLimit() - sales.GetDailyLimitStatus()}/", tab.ItemSalesLimitText.Text, StringComparison.Ordinal);

        // One of them is worth more than what is left.
        sales.UpdateDailyLimitStatus(sales.GetDailyLimit() - 1);
        game.Click(Shelf().ManagementButton);
        Assert.False(Window<ItemSalesWindow>().View.PlusButton.Interactable);
        game.Press(Key.Escape);
        WaitForPanel();

        sales.UpdateDailyLimitStatus(sales.GetDailyLimit());
        Assert.False(Shelf().SellIcon.ActiveSelf);
        game.Click(Shelf().ManagementButton);
        var view = Window<ItemManagementWindow>().View;
        while (view.Counter < 5)
            game.Click(view.PlusButton);
        game.Click(view.RemoveButton);
        game.Until(() => tab.Entries.All(entry => entry.Item.Id != Herb));

        AlchemySellableSlot Shelf() => tab.Object.GetComponentsInChildren<AlchemySellableSlot>().Single(slot => slot.HeldItem?.Id == Herb);
    }

    /// <summary>
    /// The second Return comes as soon as the sales window shows and must sell nothing. The amount
    /// starts at 1, so one click on plus makes it 2, and the next Return sells two herbs.
    /// </summary>
    [Fact]
    public void Main_key_sells_what_is_chosen_but_not_when_pressed_twice_by_accident()
    {
        Open(AlchemyTab.Ingredients);
        var tab = (AlchemyIngredientsPanel)Panel.Tabs[2];
        game.Click(tab.Object.GetComponentsInChildren<AlchemySellableSlot>().Single(slot => slot.HeldItem?.Id == Herb));
        Window<InventoryItemWindow>();
        game.Frames(30);
        var amount = Amount();
        game.Press(Key.Return);
        game.Until(() => game.Host.Scenes.Find<ItemSalesWindow>()?.IsShown() == true);
        game.Press(Key.Return);
        var window = Window<ItemSalesWindow>();
        Assert.Equal((true, amount), (window.IsShown(), Amount()));

        game.Click(window.View.PlusButton);
        game.Press(Key.Return);
        game.Until(() => !window.IsShown());
        Assert.Equal(amount - 2, Amount());

        int Amount() => Inventory.GetItemAmount(ItemTypeIds.Ingredients, Herb);
    }

    /// <summary>
    /// Tab 1 holds items and tab 2 ingredients. Marks are still there during the first visit and
    /// gone at the next opening: (1, 1) turns into (1, 0), as only the ingredients were visited.
    /// The introduction key stays unset, so moving to the stations at index 0 opens the onboarding.
    /// </summary>
    [Fact]
    public void Only_visited_tabs_are_marked_as_read_and_onboarding_opens_with_the_stations()
    {
        var ingredients = Keys.Preset.AlchemyIngredientNotifiContainerIds;
        var items = Keys.Preset.AlchemyItemNotifiContainerIds;
        game.Signals.Fire(new RegisterUnreadNotificationEvent<string>(ingredients, Inventory.OwnedIngredients.Get(Herb)!.Item.Slug));
        game.Signals.Fire(new RegisterUnreadNotificationEvent<string>(items, Inventory.OwnedPotions.Get(SecondWind)!.Item.Slug));
        Open(AlchemyTab.Ingredients, skipsIntroduction: false);
        Assert.Equal((1, 1), (Unread(1), Unread(2)));

        game.Press(Key.Escape);
        game.Frames(30);
        Open(AlchemyTab.Ingredients, skipsIntroduction: false);
        Assert.Equal((1, 0), (Unread(1), Unread(2)));
        Assert.Null(game.Host.Scenes.Find<FtuxOnboardingWindow>());

        Panel.Slides!.TransitionToByIndex(0);
        game.Until(() => game.Host.Scenes.Find<FtuxOnboardingWindow>()?.IsShown() == true);

        int Unread(int tab) => ((AlchemyListPanel)Panel.Tabs[tab]).Entries.Count(entry => entry.IsUnread);
    }

    private void Open(AlchemyTab tab, bool skipsIntroduction = true)
    {
        // Must come before the panel opens, or the introduction would cover the stations.
        if (skipsIntroduction)
            game.Get<IPersistentDataController>().SaveKey(AlchemyBrewingPanel.FtuxSeenKey, 1);
        WaitForPanel();
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Alchemy, new AlchemyPanelData(tab)));
        game.Until(() => game.Host.Scenes.Find<AlchemyController>() is { IsVisible: true });
        WaitForPanel();
    }

    private void WaitForPanel() => game.WaitForWorkshop();

    private T Window<T>()
        where T : Component, IWindow => game.UntilWindow<T>();

    private void OpenRecipes() => game.OpenRecipesOf(Kettle);

    private AlchemyRecipeSlot FirstRow() => game.FirstRecipe();

    private void Brew() => game.BrewFirstRecipe(Kettle);

    private void Collect() => Assert.Equal("Second Wind", game.CollectBrew(Kettle));
}
