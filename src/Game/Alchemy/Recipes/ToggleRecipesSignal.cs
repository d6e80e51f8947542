using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>Opens or closes the recipes drawer.</summary>
/// <param name="ShowRecipeDetails">Whether rows also show ingredients, brewing time and required durability.</param>
/// <param name="BrewerInstance">The station that brews the selected recipe. Null for the recipe book.</param>
public sealed record ToggleRecipesSignal(bool IsVisible, BrewerInstance? BrewerInstance, bool ShowRecipeDetails, ComesFromType ComesFrom)
{
    public static ToggleRecipesSignal Hide { get; } = new(IsVisible: false, null, ShowRecipeDetails: false, ComesFromType.None);

    public static ToggleRecipesSignal Book { get; } = new(IsVisible: true, null, ShowRecipeDetails: false, ComesFromType.FormuleaButton);

    public static ToggleRecipesSignal For(BrewerInstance station) =>
        new(IsVisible: true, station, ShowRecipeDetails: true, ComesFromType.BrewerInstance);
}
