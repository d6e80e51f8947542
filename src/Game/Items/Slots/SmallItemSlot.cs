/*
 * Shows an item with a quantity badge in one of two forms, chosen at spawn: owned over required
 * for a recipe, or a plain number. OnSpawned stores the mode and the requirement, and
 * OnQuantityUpdated redraws the badge from them for the quantity it is given.
 */
namespace MorvaneWorld.Items;

/// <param name="RecipeView">Whether the slot also shows how much of the ingredient the player owns.</param>
public sealed record SmallItemSlotData(Item Item, int RequiredQuantity, bool RecipeView);

/// <summary>An ingredient of a recipe as "3/5", coloured by whether the player owns enough.</summary>
public sealed class SmallItemSlot : ItemSlot, IPooled<SmallItemSlotData>
{
    private const float WIDE_QUANTITY_BACKGROUND = 130f;
    private const float NORMAL_QUANTITY_BACKGROUND = 87f;
    private bool recipeView;

    public required Color EnoughColor { get; init; }

    public required Color NotEnoughColor { get; init; }

    public required Color DefaultColor { get; init; }

    public int RequiredQuantity { get; private set; }

    public void OnSpawned(SmallItemSlotData values, IPool pool)
    {
        Pool = pool;
        RequiredQuantity = values.RequiredQuantity;
        recipeView = values.RecipeView;
        // Comes after the two values it reads. It replaces the text, colour and width of the
        // slot's previous use before the new item is assigned.
        OnQuantityUpdated(0);
        AssignItem(values.Item);
    }

    protected override void OnQuantityUpdated(int quantity)
    {
        if (Badge is not { } badge)
            return;
        if (recipeView)
        {
            badge.Set($"{GUIUtilities.GetQuantity(quantity)}/{RequiredQuantity}");
            // For 5 required, 4 gets NotEnoughColor and 5 gets EnoughColor.
            badge.SetTextColor(quantity < RequiredQuantity ? NotEnoughColor : EnoughColor);
        }
        else
        {
            var isShown = quantity > 0 || ShowQuantityOne;
            badge.Set(isShown ? Texts.Number(quantity) : "");
            badge.SetTextColor(DefaultColor);
            badge.Root.Object.ActiveSelf = isShown;
        }

        badge.Root.Width = recipeView ? WIDE_QUANTITY_BACKGROUND : NORMAL_QUANTITY_BACKGROUND;
    }
}
