using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>An entry of the recipes list, with the mode that the list was opened in.</summary>
public sealed record RecipeProxy(Recipe Recipe, BrewerInstance? BrewerInstance, bool ShowRecipeDetails, ComesFromType ComesFrom);

public sealed class RecipeScroll : ExtendedScrollRect<RecipeProxy>;
