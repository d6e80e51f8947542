/*
 * Lists the player's recipes in a drawer and passes a chosen one to the station it was opened for.
 * ToggleRecipesSignal sets the mode, which decides the row height, the hint and the station, and
 * opening rebuilds the filter and loads the rows. Changes to the inventory, recipes or stations
 * only set a flag, and OnUpdate reloads once while the drawer is open.
 * SelectedRecipeForCraftingSignal starts the brewing and closes the drawer through the same toggle
 * signal that opened it.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>The recipes drawer. Shows all recipes, or selects one for a station, which then starts to brew it.</summary>
public sealed class RecipesWindowController : BottomList
{
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private SignalBus signalBus = null!;
    private ObjectPool<AlchemyRecipeSlot, Item> pool = null!;
    /// <summary>
    /// An empty bank still has its "Everything" entry, so index 0 is valid before the first
    /// opening.
    /// </summary>
    private RecipesFilterListBank recipesFilterListBank = new([]);
    private ToggleRecipesSignal mode = ToggleRecipesSignal.Hide;
    private int filter;
    private bool isStale;

    public required RecipeScroll List { get; init; }

    public required Template RowTemplate { get; init; }

    public required CircularSelector Selector { get; init; }

    public required Label UnlockedItemsText { get; init; }

    /// <summary>Says where recipes are brewed, while all of them are listed without a station.</summary>
    public required Label BrewingHint { get; init; }

    public required float DetailedHeight { get; init; }

    public required float SimpleHeight { get; init; }

    /// <summary>Unlike <see cref="BottomList.IsVisible"/>, it changes when the slide starts.</summary>
    public bool IsOpen => mode.IsVisible;

    public IReadOnlyList<RecipeProxy> Entries { get; private set; } = [];

    /// <summary>Looked up each time, because a synchronisation replaces all station instances.</summary>
    private BrewerInstance? SelectedBrewer => mode.BrewerInstance is { } chosen ? inventory.Brewers.Find(chosen.SlotId) : null;

    public override void OnInitialize()
    {
        Own(signalBus.Subscribe<ToggleRecipesSignal>(OnToggleRecipes));
        Own(signalBus.Subscribe<SelectedRecipeForCraftingSignal>(OnRecipeSelected));
        Own(signalBus.Subscribe<PlayerInventorySynchronizedSignal>(MarkStale));
        Own(signalBus.Subscribe<PlayerBrewersSynchronized>(MarkStale));
        Own(signalBus.Subscribe<BrewerInstanceUpdatedSignal>(MarkStale));
        inventory.Updated += MarkStale;
        inventory.OwnedRecipes.Updated += MarkStale;
        Selector.Changed += ApplyFilter;
        List.Initialize(null, entry => pool.Spawn(entry.Recipe.CraftedItem(), List.Content));
    }

    /// <summary>
    /// Resets the state without firing a signal, so other listeners of ToggleRecipesSignal do not
    /// hear of it.
    /// </summary>
    public override void OnHide()
    {
        mode = ToggleRecipesSignal.Hide;
        Entries = [];
        CloseAtOnce();
        List.ClearData();
    }

    public override void OnClose() => OnHide();

    /// <summary>
    /// Several changes between two updates cost one reload. While the drawer is closed the flag
    /// just stays set, and the load on opening clears it.
    /// </summary>
    protected override void OnUpdate()
    {
        if (isStale && IsOpen)
            Load();
    }

    protected override void OnDestroyed()
    {
        inventory.Updated -= MarkStale;
        inventory.OwnedRecipes.Updated -= MarkStale;
    }

    private void Construct(Container container, AlchemySlotSettings settings)
    {
        pool = new(container, new PoolPlan(RowTemplate, settings.RecipeSlotsPool, Root: Transform));
    }

    private void MarkStale() => isStale = true;

    /// <summary>
    /// The filter bank must be renewed before ApplyFilter, whose Load asks it which recipes to
    /// admit. Index 0 admits all of them, even when there is only one kind and no "Everything"
    /// entry.
    /// </summary>
    private void OnToggleRecipes(ToggleRecipesSignal signal)
    {
        mode = signal;
        if (IsOpen)
        {
            // It may still be closing.
            CloseAtOnce();
            recipesFilterListBank = new RecipesFilterListBank(inventory.OwnedRecipes.GetAllItems());
            BrewingHint.Object.ActiveSelf = !signal.ShowRecipeDetails;
            List.ChangeItemSize(signal.ShowRecipeDetails ? DetailedHeight : SimpleHeight);
            Selector.SetEntries(recipesFilterListBank.Names.Select(name => (name, (Sprite?)null)));
            ApplyFilter(0);
        }

        // Closing keeps the entries, so the rows remain visible while the drawer slides out.
        Toggle(IsOpen);
    }

    private void ApplyFilter(int index)
    {
        filter = index;
        Load();
        List.ResetPosition();
    }

    private void Load()
    {
        isStale = false;
        var recipes = inventory.OwnedRecipes.GetAllItems().FindAll(recipe => recipesFilterListBank.Admits(filter, recipe));
        // True sorts above false in descending order, so recipes that the inventory can brew come
        // first, then lower Priority values, then names by character code. The station's
        // durability plays no part here, so a row near the top may still be marked as unavailable.
        Entries =
        [
            .. recipes.OrderByDescending(inventory.CanCraftRecipe).ThenBy(recipe => recipe.Priority)
                .ThenBy(recipe => recipe.Name, StringComparer.Ordinal)
                .Select(recipe => new RecipeProxy(recipe, SelectedBrewer, mode.ShowRecipeDetails, mode.ComesFrom)),
        ];
        List.ReplaceData(Entries);
        // Both numbers refer to the filtered list: with 12 recipes of the chosen kind and 5 of
        // them unlocked, the tags become 5 and 12.
        var text =
            LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/ALCHEMY/UNLOCKED_TITLE"), 0, recipes.Count(inventory.IsRecipeUnlocked));
        UnlockedItemsText.Text = LocalizationHelper.ReplaceTag(text, 1, recipes.Count);
    }

    private void OnRecipeSelected(SelectedRecipeForCraftingSignal signal)
    {
        // Nothing happens in the recipe book, or when the station's slot is no longer found; the
        // drawer then stays open.
        if (SelectedBrewer is not { } station)
            return;
        station.TryCraftRecipe(signal.SelectedRecipe);
        signalBus.SafeFire(ToggleRecipesSignal.Hide);
    }
}
