namespace MorvaneWorld.Alchemy;

/// <summary>The entries of the recipe filter: each kind of product in the order first met, after "Everything" if there are several.</summary>
public sealed class RecipesFilterListBank
{
    private readonly List<ItemTypeIds?> kinds;

    public RecipesFilterListBank(IEnumerable<Recipe> recipes)
    {
        kinds = [.. recipes.Select(KindOf).Distinct().Cast<ItemTypeIds?>()];
        if (kinds.Count != 1)
            kinds.Insert(0, null);
    }

    public IReadOnlyList<string> Names => [.. kinds.Select(kind => Texts.Translate(TermOf(kind)))];

    public bool Admits(int index, Recipe recipe) => index == 0 || kinds[index] == KindOf(recipe);

    private static ItemTypeIds KindOf(Recipe recipe) => recipe is SensesPotionRecipe ? ItemTypeIds.Potions : recipe.GetItemType();

    private static string TermOf(ItemTypeIds? kind) => kind switch
    {
        ItemTypeIds.Potions => "UI/ITEMS/POTIONS",
        ItemTypeIds.Bombs => "UI/ITEMS/BOMBS",
        ItemTypeIds.Oils => "UI/ITEMS/OILS",
        ItemTypeIds.Lures => "UI/ITEMS/LURES",
        _ => "COMMON/EVERYTHING",
    };
}
