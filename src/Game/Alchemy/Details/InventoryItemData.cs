using MorvaneWorld.Data;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Alchemy;

/// <summary>Opens the details window of an item. Callers may change which action it offers.</summary>
/// <param name="LocalItemEffect">To use it there costs nothing and is not told to the server.</param>
/// <param name="ComesFrom">Decides at first what can be done with it.</param>
public sealed record InventoryItemData(Item Item, bool LocalItemEffect, ComesFromType ComesFrom) : IScrollableWindowContent
{
    /// <summary>Something that can be brewed.</summary>
    /// <param name="brewer">Where; none = only to look at the recipe.</param>
    public InventoryItemData(Item item, Recipe? recipe, bool canCraft, BrewerInstance? brewer, bool isPreviewOnly, ComesFromType comesFrom)
        : this(item, LocalItemEffect: false, comesFrom) =>
        (Recipe, CanCraft, BrewerInstance, IsPreviewOnly) = (recipe, canCraft, brewer, isPreviewOnly);

    /// <summary>Something from the bag.</summary>
    public InventoryItemData(Item item, ICountable? countable, ComesFromType comesFrom, bool isPreviewOnly)
        : this(item, LocalItemEffect: false, comesFrom) =>
        (Countable, IsPreviewOnly) = (countable, isPreviewOnly);

    public bool LocalItemEffect { get; set; } = LocalItemEffect;

    public BrewerInstance? BrewerInstance { get; set; }

    /// <summary>The player's stack of it.</summary>
    public ICountable? Countable { get; set; }

    public bool CanCraft { get; set; }

    /// <summary>Neither buttons nor ingredients.</summary>
    public bool IsPreviewOnly { get; set; }

    public bool ShowInteractionButton { get; set; } = CanShowInteractionButton(ComesFrom);

    public bool ShowIngredients { get; set; } = CanShowIngredients(ComesFrom);

    /// <summary>Found by the window when none is given.</summary>
    public Recipe? Recipe { get; set; }

    public bool ShowWithoutDelay { get; set; }

    public int Priority => 0;

    public static bool CanShowInteractionButton(ComesFromType comesFrom) => comesFrom
        is (>= ComesFromType.BrewerInstance and <= ComesFromType.MorvanePathPooledScrollElementView_OnSpawned)
        or ComesFromType.RecommendedPreparationWindow or ComesFromType.RecommendedConsumableSlot_UseFromInventory;

    public static bool CanShowIngredients(ComesFromType comesFrom) => comesFrom is ComesFromType.FormuleaButton or ComesFromType.BrewerInstance;
}

/// <summary>The player chose a recipe for the selected brewing station.</summary>
public sealed record SelectedRecipeForCraftingSignal(Recipe SelectedRecipe);
