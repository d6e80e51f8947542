using MorvaneWorld.Items;

namespace MorvaneWorld.Alchemy;

/// <summary>One ingredient of a recipe row, as "owned/required".</summary>
public sealed class AlchemyIngredientSlot : ItemSlot
{
    /// <summary>Active while the player has enough.</summary>
    public required TextColorHelper Amount { get; init; }

    public void Show(Ingredient ingredient, int owned, int required)
    {
        Object.ActiveSelf = true;
        AssignItem(ingredient);
        Amount.Text.Text = $"{GUIUtilities.GetQuantityShort(owned, GUIUtilities.MaxDefaultLabelValue)}/{required}";
        Amount.SetColor(owned >= required);
    }

    public void Hide()
    {
        ClearItem();
        Object.ActiveSelf = false;
    }
}
