/*
 * Fills one row of the recipes list and decides what pressing it opens. Show derives CanCraft from
 * the inventory and the station, and the colours, borders and fading follow from it and from the
 * mode in the proxy. With details it also fills the amounts, the brewing time and the ingredient
 * slots. OnSlotPressed reuses the CanCraft of the last Show to choose between a repair offer and
 * the item window.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>A recipe row. It subscribes to nothing: the drawer rebinds its rows when the inventory or a station changes.</summary>
public sealed class AlchemyRecipeSlot : AlchemyListSlot<RecipeProxy>
{
    private const string StationTerms = "UI/PANELS/ALCHEMY/ALCHEMY_STATION_WINDOW/";
    private const float UnavailableAlpha = 0.6f;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IIntStorage<Ingredient> ingredients = null!;

    /// <summary>Faded while the recipe cannot be brewed. The texts stay readable.</summary>
    public required CanvasGroup Picture { get; init; }

    public required TextColorHelper NameColor { get; init; }

    public required Label Description { get; init; }

    public required Label RequiredLevel { get; init; }

    public required SceneObject RedBorder { get; init; }

    /// <summary>With the plus icon.</summary>
    public required SceneObject GreenBorder { get; init; }

    public required SceneObject DetailsBar { get; init; }

    public required IReadOnlyList<AlchemyIngredientSlot> IngredientSlots { get; init; }

    public required Label TimerText { get; init; }

    /// <summary>Active while the station has enough durability left.</summary>
    public required TextColorHelper Durability { get; init; }

    /// <summary>Whether the station can brew it, possibly after a repair. False without a station.</summary>
    public bool CanCraft { get; private set; }

    protected override void Show(RecipeProxy data)
    {
        var recipe = data.Recipe;
        var product = data.Recipe.CraftedItem();
        AssignItem(product);
        // Two recipes may make the same.
        NameText?.Text = recipe.Name;
        // Compares the maximum durability, not the current one, so a worn station still counts.
        // Without a station the comparison with null is false.
        CanCraft = inventory.CanCraftRecipe(recipe) && data.BrewerInstance?.BrewerData.MaxDurability >= recipe.RequiredDurability;
        Description.Text = product.Description;
        // In the recipe book there is no station that could lack anything.
        var isReadable = CanCraft || (!data.ShowRecipeDetails && inventory.IsRecipeUnlocked(recipe));
        NameColor.SetColor(isReadable);
        GreenBorder.ActiveSelf = CanCraft;
        // Tied to the detailed mode, as the recipe book has no station and CanCraft is false there
        // for each row; without this condition the whole book would look unavailable.
        RedBorder.ActiveSelf = data.ShowRecipeDetails && !CanCraft;
        Picture.Alpha = data.ShowRecipeDetails && !CanCraft ? UnavailableAlpha : 1f;
        RequiredLevel.Object.ActiveSelf = !inventory.IsRecipeUnlocked(recipe);
        RequiredLevel.Text = $"{InlineIconTags.RequiredLevelIconTag}{recipe.RequiredLevel}";
        DetailsBar.ActiveSelf = data.ShowRecipeDetails;
        if (data.ShowRecipeDetails)
            ShowDetails(data, product);
        else
            HideLabel();
    }

    /// <summary>
    /// The repair offer appears only when wear is the one obstacle. With a maximum of 100, 20 left
    /// and 30 required, CanCraft is true but the station must be repaired first. With a maximum of
    /// 25 CanCraft is false, and the item window opens instead.
    /// </summary>
    protected override void OnSlotPressed(RecipeProxy data)
    {
        var recipe = data.Recipe;
        IWindowContent content = CanCraft && data.BrewerInstance is { } station
            && station.BrewerData.CurrentDurability < recipe.RequiredDurability
            ? RepairOffer(station, recipe)
            : new InventoryItemData(recipe.CraftedItem(), recipe, CanCraft, data.BrewerInstance, isPreviewOnly: false, data.ComesFrom);
        SignalBus.SafeFire(new ShowWindow(content, hideCurrentWindow: true));
    }

    private static AlchemyStationWindowData RepairOffer(BrewerInstance station, Recipe recipe) => new()
    {
        WindowType = AlchemyStationWindowType.NotEnoughBrewerDurabilityToCraft,
        ActionTitleText = Texts.Translate(StationTerms + "YOU_DONT_HAVE_DURABILITY"),
        ItemTitleText = recipe.CraftedItem().Name,
        ItemDescriptionText = LocalizationHelper.ReplaceTag(Texts.Translate(StationTerms + "REQUIRED_DURABILITY"), 0, recipe.RequiredDurability),
        QuestionText = Texts.Translate(StationTerms + "REPAIR_THIS_ITEM"),
        BrewerInstance = station,
        Recipe = recipe,
    };

    private void ShowDetails(RecipeProxy data, Item product)
    {
        var recipe = data.Recipe;
        Badge?.Set(inventory.GetItemAmount(product.GetItemType(), product.Id), showQuantityOne: true);
        TimerText.Text = $"{InlineIconTags.TIME_ICON_TAG} {TimeUtilities.SecondsToTimeLong((int)recipe.CraftTime)}";
        Durability.Text.Text = $"{InlineIconTags.DurabilityIconTag}{recipe.RequiredDurability}";
        // Looks at the current durability, unlike CanCraft, so a row can be brewable in principle
        // and still show its durability as lacking. Without a station it counts as lacking too.
        Durability.SetColor(data.BrewerInstance?.BrewerData.CurrentDurability >= recipe.RequiredDurability);
        // Counts the filled slots, not the ingredients read. An ingredient with an unknown id
        // takes no slot, so no gap appears, and those beyond the last slot are left out.
        var used = 0;
        foreach (var (id, required) in recipe.RequiredIngredients)
        {
            if (used < IngredientSlots.Count && ingredients.TryGetValue(id, out var ingredient))
                IngredientSlots[used++].Show(ingredient, inventory.GetItemAmount(ItemTypeIds.Ingredients, id), required);
        }

        // Rows are reused, so slots that this recipe does not need may still show ingredients of
        // an earlier one.
        while (used < IngredientSlots.Count)
            IngredientSlots[used++].Hide();
    }
}
