/*
 * Fills one window with the details of whichever item it is given. LoadData sets the texts, builds
 * the ingredient slots, then chooses and shows at most one action; CleanUp takes back what was
 * bound for that item. The order matters, because building the slots may fill in the recipe on
 * which the choice of action depends. Choosing also sets the cooldown field, from which the button
 * then shows a countdown. The actions hand their work to other modules or signals and close the
 * window.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Alchemy;

/// <summary>
/// The details of an item: picture, description, ingredients, sources, and one action that depends on where it was opened.
/// </summary>
public sealed class InventoryItemWindow : ScrollableWindow<InventoryItemData>
{
    /// <summary>Types whose use is explained.</summary>
    private static readonly ItemTypeIds[] ExplainedKinds =
    [
        ItemTypeIds.Ingredients, ItemTypeIds.Bombs, ItemTypeIds.Potions, ItemTypeIds.Oils, ItemTypeIds.Lures, ItemTypeIds.SensesPotions,
        ItemTypeIds.Consumables, ItemTypeIds.Pack, ItemTypeIds.SummoningScroll,
    ];

    /// <summary>
    /// The slots now shown. They come from the pool, so CleanUp must despawn them before it clears
    /// the list.
    /// </summary>
    private readonly List<SmallItemSlot> ingredients = [];
    [Inject] private IIntStorage<Ingredient> ingredientStorage = null!;
    [Inject] private IIntStorage<Recipe> recipeStorage = null!;
    [Inject] private PlayerStorage<Ingredient> ownedIngredients = null!;
    [Inject] private IPlayerModifiers modifiers = null!;
    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private ISalesController salesController = null!;
    [Inject] private IPoiModule poiModule = null!;
    private ObjectPool<SmallItemSlot, SmallItemSlotData> slots = null!;
    private CountableItemSeeker<Ingredient>? seeker;
    /// <summary>
    /// The modifier that blocks the shown scroll. IsCoolingDown sets it while the action is chosen;
    /// it is null for other items and once the time has run out.
    /// </summary>
    private ExpiringPlayerModifier? cooldown;

    public required Image Icon { get; init; }

    public required Label NameText { get; init; }

    /// <summary>What kind of item it is, and what to do with it.</summary>
    public required Label KindText { get; init; }

    public required Label DescriptionText { get; init; }

    public required SceneObject IngredientsPanel { get; init; }

    public required Transform IngredientsRoot { get; init; }

    /// <summary>Says that the item's effect is still active, or names the active oil that ends when this item is used.</summary>
    public required Label EffectText { get; init; }

    /// <summary>The main key presses it where the action cannot be pressed.</summary>
    public required Button CloseButton { get; init; }

    public required Button ActionButton { get; init; }

    public required Label ActionText { get; init; }

    public required ItemHints Hints { get; init; }

    public required Template IngredientSlot { get; init; }

    public IReadOnlyList<SmallItemSlot> Ingredients => ingredients;

    private void Construct(Container container)
    {
        slots = new ObjectPool<SmallItemSlot, SmallItemSlotData>(container, new PoolPlan(IngredientSlot, Root: Transform));
    }

    protected override void LoadData(InventoryItemData data)
    {
        Icon.Enabled = false;
        data.Item.LoadSprite(this, () =>
        {
            // The callback may come when the window already shows another item, whose icon it must
            // not replace.
            if (data != Data)
                return;
            Icon.SetAndEnable(data.Item.Image);
        });
        NameText.Text = data.Item.Name;
        var kind = data.Item.GetItemType();
        KindText.ShowOrHide(ExplainedKinds.Contains(kind) ? Texts.Translate($"UI/ITEM/KIND_{kind.ToString().ToUpperInvariant()}") : "");
        DescriptionText.Text = data.Item.Description;
        // ShowIngredients stands last because it spawns slots and may fill in the recipe, which
        // must not happen for previews or for ingredients themselves.
        var hasIngredients = !data.IsPreviewOnly && data.Item is not Ingredient && ShowIngredients(data);
        IngredientsPanel.ActiveSelf = hasIngredients;
        if (hasIngredients)
        {
            // Passes the player's stacks to OnIngredientAdded, so that slots can show amounts of
            // ingredients that were not owned when the window opened.
            seeker = new CountableItemSeeker<Ingredient>(ownedIngredients, OnIngredientAdded);
            seeker.AddAllBindings(ingredientStorage, isPersistent: true);
        }

        // Must follow ShowIngredients, as ChooseAction reads data.Recipe.
        ShowAction(data.IsPreviewOnly ? null : ChooseAction(data));
        Hints.HandleHints(data.Item.Hints);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        // Without this, a press could still run the action of an item shown earlier.
        ActionButton.Clicked.RemoveAll();
        // Has no effect if no countdown was subscribed.
        time.TimeUpdatedEvent -= OnTimeUpdated;
        foreach (var slot in ingredients)
            slot.Despawn();
        Hints.ClearHints();
        ingredients.Clear();
        cooldown = null;
        seeker?.Clear();
        seeker = null;
        Icon.Sprite = null;
        Data?.Item.UnloadSprite(this);
    }

    /// <summary>
    /// Spawns a slot for each required ingredient that is known and returns whether there is one to
    /// show. Without a recipe the result is false, which hides the panel.
    /// </summary>
    private bool ShowIngredients(InventoryItemData data)
    {
        if (!data.ShowIngredients)
            return false;
        // A recipe given by the caller is kept. A found one is written back to the data, so that
        // with a station present ChooseAction offers brewing.
        data.Recipe ??= recipeStorage.GetAll().Select(entry => entry.Value).FirstOrDefault(recipe => IsFor(recipe, data.Item));
        foreach (var (id, quantity) in data.Recipe?.RequiredIngredients ?? new Dictionary<int, int>())
        {
            if (!ingredientStorage.TryGetValue(id, out var ingredient))
                continue;
            var hasStation = data.BrewerInstance is not null;
            var slot = slots.Spawn(new SmallItemSlotData(ingredient, quantity, RecipeView: hasStation), IngredientsRoot);
            // Without a station the slot shows the required amount, with one also the owned amount.
            if (!hasStation)
                slot.Assign(new Countable(quantity), null, null);
            else if (ownedIngredients.Get(id) is { } stack)
                slot.Assign(stack.Countable, null, null);
            ingredients.Add(slot);
        }

        return ingredients.Count > 0;
    }

    /// <summary>Ids are unique only within an item type.</summary>
    private static bool IsFor(Recipe recipe, Item item) => recipe.OutputId == item.Id && recipe.GetItemType() == item.GetItemType();

    private void OnIngredientAdded(CountableItem<Ingredient> stack)
    {
        // Without a station the slots show required amounts, which an owned stack must not
        // overwrite.
        if (Data?.BrewerInstance is null)
            return;
        foreach (var slot in ingredients)
        {
            if (slot.HeldItem?.Id == stack.Item.Id)
                slot.Assign(stack.Countable, null, null);
        }
    }

    /// <summary>
    /// The first matching case wins. Brewing comes before the item's own use, and a scroll before
    /// TimedItem, because a scroll is a TimedItem as well. An ingredient is offered for sale if
    /// selling is possible and for removal otherwise. Null means no button.
    /// </summary>
    private (Action Act, bool IsEnabled, string Term)? ChooseAction(InventoryItemData data) => data switch
    {
        { ShowInteractionButton: false } => null,
        { Recipe: not null, BrewerInstance: not null } => (CraftItem, data.CanCraft, "UI/PANELS/ALCHEMY/CREATE"),
        { Item: SummoningScroll scroll } => (UseSummoningScroll, !IsCoolingDown(scroll), "UI/PANELS/ALCHEMY/USE"),
        { Item: TimedItem item } => (UseConsumable, !modifiers.IsConsumableActive(item), "UI/PANELS/ALCHEMY/USE"),
        { Item: Pack } => (OpenFriendsPanel, true, "UI/PANEL/FRIENDS/SEND"),
        { Item: Ingredient } when salesController.CanSellItems() => (OpenSalesWindow, true, "UI/PANELS/ALCHEMY/SALES_SELL"),
        { Item: Ingredient } => (OpenManagementWindow, true, "UI/PANELS/ALCHEMY/MANAGEMENT_REMOVE"),
        _ => null,
    };

    private void ShowAction((Action Act, bool IsEnabled, string Term)? action)
    {
        ActionButton.Object.ActiveSelf = action is not null;
        // Other actions only open a window.
        ActionButton.Object.Require<PressedOnPurpose>().Enabled = Data is { BrewerInstance: not null } or { Item: TimedItem };
        // Also runs without an action, so that the main key then goes to the close button.
        EnableAction(action is { IsEnabled: true });
        // A scroll shows its cooldown on the button, and a recipe can be brewed at any time.
        EffectText.ShowOrHide(Data is { Item: TimedItem item and not SummoningScroll, BrewerInstance: null }
            ? DescribeEffect(item, isUsable: action is not null)
            : "");
        // A null action does not match the pattern, so the hidden button gets neither handler nor
        // text.
        if (action is not var (act, _, term))
            return;
        ActionButton.OnClick(() =>
        {
            // The Return key still triggers the button while the window closes.
            if (!IsClosingNow)
                act();
        });
        ActionText.Text = Texts.Translate(term);
        // False if cooldown is null. Otherwise the first call is made by hand, so that the
        // remaining time replaces the action's text at once instead of at the next time update.
        if (cooldown?.ExpireTimestamp > time.LinuxSeconds)
        {
            time.TimeUpdatedEvent += OnTimeUpdated;
            OnTimeUpdated(null, null);
        }
    }

    /// <summary>
    /// Gives the main key to exactly one of the two buttons: the action while it can be pressed,
    /// otherwise closing.
    /// </summary>
    private void EnableAction(bool isEnabled)
    {
        ActionButton.Interactable = isEnabled;
        ActionButton.Object.Require<PressedByMainKey>().Enabled = isEnabled;
        CloseButton.Object.Require<PressedByMainKey>().Enabled = !isEnabled;
    }

    private string DescribeEffect(TimedItem item, bool isUsable)
    {
        if (modifiers.IsConsumableActive(item))
            return Texts.Translate("UI/ITEM/ACTIVE");
        // The replaced oil is named only if the item can be used from here, since otherwise
        // nothing would end it.
        return isUsable && modifiers.FindReplacedOil(item) is { } replaced
            ? LocalizationHelper.ReplaceTag(Texts.Translate("UI/ITEM/REPLACES"), 0, replaced.Name)
            : "";
    }

    /// <summary>
    /// Searches the active modifiers for the scroll's own and keeps the last match in the cooldown
    /// field, as a side effect on which ShowAction relies.
    /// </summary>
    private bool IsCoolingDown(SummoningScroll scroll)
    {
        cooldown = modifiers.Modifiers.LastOrDefault(modifier => modifier.Id == scroll.PlayerModifier.Id);
        return cooldown is not null;
    }

    /// <summary>
    /// Counts down on the button and frees it once the expiry has passed. With expiry 1000, the
    /// time 998 shows two seconds and 1000 shows zero, still disabled; at 1001 left is -1, so the
    /// button is enabled, its text returns and the updates stop. Both arguments are unused, so
    /// ShowAction may pass null.
    /// </summary>
    private void OnTimeUpdated(object? sender, TimeUpdatedEventArgs? arguments)
    {
        if (cooldown is null)
            return;
        var left = cooldown.ExpireTimestamp - time.LinuxSeconds;
        EnableAction(left < 0);
        ActionText.Text = left < 0 ? Texts.Translate("UI/PANELS/ALCHEMY/USE") : TimeUtilities.TimeSpanToTime2(TimeSpan.FromSeconds(left));
        if (left >= 0)
            return;
        cooldown = null;
        time.TimeUpdatedEvent -= OnTimeUpdated;
    }

    /// <summary>
    /// Does not brew anything itself: the signal tells its subscribers which recipe was chosen.
    /// </summary>
    private void CraftItem()
    {
        if (Data?.Recipe is not { } recipe)
            return;
        PlaySFX([AudioEventTag.AlchemyCraft]);
        SignalBus.SafeFire(new SelectedRecipeForCraftingSignal(recipe));
        Close();
    }

    private void UseConsumable()
    {
        // Item and data are taken into locals first, because they are still needed after Close.
        if (Data is not { Item: TimedItem item } data)
            return;
        modifiers.UseConsumable(item, data.LocalItemEffect);
        Close();
        // Other timed items make no sound here.
        if (item.GetItemType() is ItemTypeIds.Potions)
            PlaySFX([AudioEventTag.GlobalDrinkPotion]);
        else if (item.GetItemType() is ItemTypeIds.Oils)
            PlaySFX([AudioEventTag.GlobalUseOil]);
        ReportUse(item);
    }

    private void UseSummoningScroll()
    {
        if (Data?.Item is not SummoningScroll scroll)
            return;
        poiModule.UseSummoningScroll(scroll);
        Close();
        ReportUse(scroll);
        PlaySFX([AudioEventTag.ScrollBuff]);
    }

    /// <summary>
    /// Shared end of both ways to use an item: reports the use for analytics and closes the alchemy
    /// panel behind the window.
    /// </summary>
    private void ReportUse(Item item)
    {
        SignalBus.SafeFire(new ItemUsedAnalyticsEvent(new ItemUsedAnalyticsEventModel(
            item.Slug, item.GetItemType(), ItemUsedAnalyticsEventModel.SourceType.Inventory)));
        SignalBus.SafeFire(new CloseGuiPanelSignal(GUIPanelIdentifier.Alchemy));
    }

    private void OpenFriendsPanel()
    {
        SignalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Social));
        Close();
    }

    /// <summary>
    /// The cast holds because ChooseAction offers this only for an Ingredient.
    /// </summary>
    private void OpenSalesWindow() => CloseAndShow((item, quantity) => new ItemSalesData((Ingredient)item, quantity));

    private void OpenManagementWindow() => CloseAndShow((item, quantity) => new ItemManagementData(item, quantity));

    /// <summary>
    /// Closes this window before the next one is requested, so the data is kept in a local. If the
    /// caller gave no stack, the window closes and nothing follows. The quantity is read at the
    /// press, not when the window was opened.
    /// </summary>
    private void CloseAndShow(Func<Item, int, IWindowContent> next)
    {
        var data = Data;
        Close();
        if (data?.Countable is { } stack)
            SignalBus.SafeFire(new ShowWindow(next(data.Item, stack.Quantity)));
    }
}
