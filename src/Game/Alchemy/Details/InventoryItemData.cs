using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>Opens the details window of an item. Callers may change which action it offers.</summary>
/// <param name="LocalItemEffect">Whether using it has only a local effect: no item is spent and the server is not notified.</param>
/// <param name="ComesFrom">Sets the initial <see cref="ShowInteractionButton"/> and <see cref="ShowIngredients"/>.</param>
public sealed record InventoryItemData(Item Item, bool LocalItemEffect, ComesFromType ComesFrom) : IScrollableWindowContent
{
    /// <summary>For an item that can be brewed.</summary>
    /// <param name="brewer">The station that would brew it. Null only shows the recipe.</param>
    public InventoryItemData(Item item, Recipe? recipe, bool canCraft, BrewerInstance? brewer, bool isPreviewOnly, ComesFromType comesFrom)
        : this(item, LocalItemEffect: false, comesFrom)
    {
        Recipe = recipe;
        CanCraft = canCraft;
        BrewerInstance = brewer;
        IsPreviewOnly = isPreviewOnly;
    }

    /// <summary>For an item of the inventory.</summary>
    public InventoryItemData(Item item, ICountable? countable, ComesFromType comesFrom, bool isPreviewOnly)
        : this(item, LocalItemEffect: false, comesFrom)
    {
        Countable = countable;
        IsPreviewOnly = isPreviewOnly;
    }

    public bool LocalItemEffect { get; set; } = LocalItemEffect;

    public BrewerInstance? BrewerInstance { get; set; }

    /// <summary>The player's stack of it.</summary>
    public ICountable? Countable { get; set; }

    public bool CanCraft { get; set; }

    /// <summary>Hides the button and the ingredients.</summary>
    public bool IsPreviewOnly { get; set; }

    public bool ShowInteractionButton { get; set; } = CanShowInteractionButton(ComesFrom);

    public bool ShowIngredients { get; set; } = CanShowIngredients(ComesFrom);

    /// <summary>If null, the window looks for it.</summary>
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
