using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>Opens or closes the recipes drawer.</summary>
/// <param name="ShowRecipeDetails">Rows also show ingredients, time and wear.</param>
/// <param name="BrewerInstance">Where a chosen recipe is brewed; none for the recipe book.</param>
public sealed record ToggleRecipesSignal(bool IsVisible, BrewerInstance? BrewerInstance, bool ShowRecipeDetails, ComesFromType ComesFrom)
{
    public static ToggleRecipesSignal Hide { get; } = new(IsVisible: false, null, ShowRecipeDetails: false, ComesFromType.None);

    public static ToggleRecipesSignal Book { get; } = new(IsVisible: true, null, ShowRecipeDetails: false, ComesFromType.FormuleaButton);

    public static ToggleRecipesSignal For(BrewerInstance station) =>
        new(IsVisible: true, station, ShowRecipeDetails: true, ComesFromType.BrewerInstance);
}
