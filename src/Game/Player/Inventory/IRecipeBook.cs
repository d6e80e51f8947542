namespace MorvaneWorld.Player;

/// <summary>The recipes that the player knows.</summary>
public interface IRecipeBook
{
    void UnlockRecipe(int recipeId);

    void LockRecipe(int recipeId);
}
