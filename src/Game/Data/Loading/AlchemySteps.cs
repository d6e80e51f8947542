/*
 * Turns the static-data rows of the workshop into catalogue records, starting from LoadAlchemy,
 * which DataManager runs as one step. Rows go through CatalogueLoad.Each, so a row that throws is
 * logged and left out while the rest of its table still loads. Child tables, such as damage,
 * effects, prices and recipe amounts, are first grouped by their parent's id and then looked up
 * while the parents are built. Potions and oils also read the player modifiers, so
 * ItemSteps.LoadPlayerModifiers has to run before this step.
 */
namespace MorvaneWorld.Data;

/// <summary>Loads the data of the workshop: stations, products, ingredients and recipes.</summary>
internal static class AlchemySteps
{
    /// <summary>
    /// Recipes come last because their constructors are handed the catalogues of bombs, potions,
    /// oils, lures and senses potions, which are filled by then. Keep a new kind of product above
    /// LoadRecipes if recipes can make it.
    /// </summary>
    public static void LoadAlchemy(CatalogueLoad load)
    {
        LoadRetrofittingBrewers(load);
        LoadBrewers(load);
        LoadDecreaseCraftingTimePrices(load);
        LoadBombs(load);
        LoadPotions(load);
        LoadLures(load);
        LoadOils(load);
        LoadSensesPotions(load);
        LoadIngredients(load);
        LoadRecipes(load);
    }

    /// <summary>
    /// Reads the Brewers table, whereas the Brewers catalogue is filled from UnlockableBrewers by
    /// the next method. The two tables have separate ids and targets.
    /// </summary>
    private static void LoadRetrofittingBrewers(CatalogueLoad load) => load.Each(load.Rows.Brewers, row =>
        load.Catalogues.RetrofittingBrewers.Add(
            row.Id, new RetrofittingBrewerModel(row.Slug, row.ClaimReward, row.ClaimCurrencyTypeId)));

    /// <summary>
    /// The durability is passed twice: as MaxDurability, and as the number of uses that Basics puts
    /// into the amount tag of the description.
    /// </summary>
    private static void LoadBrewers(CatalogueLoad load) => load.Each(load.Rows.UnlockableBrewers, row =>
        load.Catalogues.Brewers.Add(row.Id, new Brewer(load.Icons)
        {
            Basics = load.Basics(row, ItemTypeIds.Brewer, "BREWERS", uses: row.Durability),
            MaxDurability = row.Durability,
            UnlockPrice = row.UnlockPrice,
            UnlockCurrencyTypeId = row.UnlockCurrencyTypeId,
            RepairPrice = row.RepairPrice,
            RepairCurrencyTypeId = row.RepairCurrencyTypeId,
        }));

    /// <summary>
    /// Keyed by the remaining seconds instead of a row id, so a price is found by time left.
    /// </summary>
    private static void LoadDecreaseCraftingTimePrices(CatalogueLoad load) => load.Each(load.Rows.DecreaseCraftingTimePrices, row =>
        load.Catalogues.DecreaseCraftingTimePrices.Add(
            row.TimeLeftInSeconds, new DecreaseCraftingTimePriceModel(row.TimeLeftInSeconds, row.Price, row.CurrencyTypeId)));

    private static void LoadBombs(CatalogueLoad load)
    {
        // A lookup returns an empty sequence for an unknown id, so a bomb without damage or effect
        // rows still loads, with empty lists.
        var damages = load.Rows.BombDamageTypes.ToLookup(row => row.BombId, row => (row.DamageTypeId, row.Amount));
        var effects = CatalogueLoad.BuildItemEffectsMap(load.Rows.BombEffects);
        load.Each(load.Rows.Bombs, row =>
        {
            // Copied into a list once, because the description needs positions and the bomb's data
            // uses the same amounts. The order of the table decides which tag gets which amount.
            List<(int Type, int Amount)> damage = [.. damages[row.Id]];
            Add(load, load.Catalogues.Bombs, new Bomb(load.Icons)
            {
                Basics = load.Basics(row, ItemTypeIds.Bombs, "BOMBS", text => InsertDamage(text, damage)),
                BombData = new Bomb.Data(row.Duration, damage, row.Value, row.Radius, Bomb.ExplodeStyle.OnImpact, row.Delay),
                Effects = load.CombatEffects(effects[row.Id]),
            });
        });
    }

    /// <summary>
    /// Tags are numbered by position in the list, not by damage type. With damage [(4, 50), (7,
    /// 20)], tag 0 is replaced with 50 and tag 1 with 20; an empty list leaves the text as it is.
    /// </summary>
    private static string InsertDamage(string description, List<(int Type, int Amount)> damage)
    {
        for (var i = 0; i < damage.Count; i++)
            description = LocalizationHelper.ReplaceTag(description, i, damage[i].Amount);
        return description;
    }

    private static void LoadPotions(CatalogueLoad load)
    {
        var effects = CatalogueLoad.BuildItemEffectsMap(load.Rows.PotionEffects);
        load.Each(load.Rows.Potions, row =>
        {
            // The modifier and the duration come from the player-modifier tables, while the values
            // in the description come from PotionEffects. A potion that has no modifier gets the
            // shared dummy modifier and a duration of -1.
            var (modifier, duration) = ItemSteps.ModifierOf(load, ItemTypeIds.Potions, row.Id);
            Add(load, load.Catalogues.Potions, new Potion(load.Icons)
            {
                Basics = load.Basics(
                    row, ItemTypeIds.Potions, "POTIONS", text => EffectDescriptions.ReplaceEffects(text, load.CombatEffects(effects[row.Id]))),
                PlayerModifier = modifier,
                Duration = duration,
            });
        });
    }

    private static void LoadLures(CatalogueLoad load) => load.Each(load.Rows.Lures, row =>
        Add(load, load.Catalogues.Lures, new Lure(load.Icons)
        {
            Basics = load.Basics(row, ItemTypeIds.Lures, "LURES"),
        }));

    private static void LoadOils(CatalogueLoad load)
    {
        var effects = CatalogueLoad.BuildItemEffectsMap(load.Rows.OilEffects);
        load.Each(load.Rows.Oils, row =>
        {
            // Works as for potions, with the same dummy modifier and -1 when the oil has none. In
            // addition, XPMatching turns the number in the row into a flag: 0 gives false, 1 gives
            // true.
            var (modifier, duration) = ItemSteps.ModifierOf(load, ItemTypeIds.Oils, row.Id);
            Add(load, load.Catalogues.Oils, new Oil(load.Icons)
            {
                Basics = load.Basics(
                    row, ItemTypeIds.Oils, "OILS", text => EffectDescriptions.ReplaceEffects(text, load.CombatEffects(effects[row.Id]))),
                PlayerModifier = modifier,
                Duration = duration,
                XPMatching = row.ExpMatching > 0,
            });
        });
    }

    private static void LoadSensesPotions(CatalogueLoad load) => load.Each(load.Rows.SensesPotions, row =>
        Add(load, load.Catalogues.SensesPotions, new SensesPotion(load.Icons)
        {
            Basics = load.Basics(row, ItemTypeIds.SensesPotions, "SENSES_POTIONS"),
            EffectId = row.EffectId,
        }));

    private static void LoadIngredients(CatalogueLoad load)
    {
        // Built once before the loop, so that the price table is not searched again for every
        // ingredient. An ingredient without a price row gets 0 from GetValueOrDefault.
        var prices = BuildIngredientsPriceMap(load);
        load.Each(load.Rows.Ingredients, row => load.Catalogues.Ingredients.Add(row.Id, new Ingredient(load.Icons)
        {
            Basics = load.Basics(row, ItemTypeIds.Ingredients, "INGREDIENTS"),
            Price = prices.GetValueOrDefault(row.Id),
        }));
    }

    private static Dictionary<int, int> BuildIngredientsPriceMap(CatalogueLoad load)
    {
        var prices = new Dictionary<int, int>();
        // Item ids are compared only within the ingredient type, because the table holds prices of
        // other item types too. TryAdd keeps the first price of an id: with rows (5, 10) and (5,
        // 12), ingredient 5 costs 10.
        foreach (var row in load.Rows.ResourcesInventoryItemPrices.Where(row => row.ItemTypeId == (int)ItemTypeIds.Ingredients))
            prices.TryAdd(row.ItemId, row.GoldPrice);
        return prices;
    }

    /// <summary>The amount of each ingredient, by recipe.</summary>
    private static Dictionary<int, Dictionary<int, int>> BuildRecipeIngredientMap(CatalogueLoad load)
    {
        var ingredients = new Dictionary<int, Dictionary<int, int>>();
        load.Each(load.Rows.RecipeIngredients, row =>
        {
            // The inner dictionary is created at the first row of a recipe. A recipe without rows
            // therefore has no key at all, which is what LoadRecipes tests.
            if (!ingredients.TryGetValue(row.RecipeId, out var amounts))
                ingredients[row.RecipeId] = amounts = [];
            // Add throws if a recipe lists the same ingredient twice. Each then logs that row, and
            // the amount from the first one stays.
            amounts.Add(row.IngredientId, row.Amount);
        });
        return ingredients;
    }

    /// <summary>Recipes without ingredients are skipped.</summary>
    private static void LoadRecipes(CatalogueLoad load)
    {
        var ingredients = BuildRecipeIngredientMap(load);
        var to = load.Catalogues;
        var icons = load.Icons;
        // The filter keeps the indexer on ingredients below from throwing, so a recipe without
        // ingredients is passed over without an error in the log.
        load.Each(load.Rows.Recipes.Where(row => ingredients.ContainsKey(row.Id)), row =>
        {
            var name = load.Translate("ITEMS/NAMES/RECIPES/", row);
            var amounts = ingredients[row.Id];
            // The type of the output item chooses the recipe class and the catalogue that its
            // product belongs to. Another type gives null, which is logged below and not added.
            Recipe? recipe = (ItemTypeIds)row.ItemTypeId switch
            {
                ItemTypeIds.Bombs => new BombRecipe(to.Bombs, row, name, amounts, icons),
                ItemTypeIds.Potions => new PotionRecipe(to.Potions, row, name, amounts, icons),
                ItemTypeIds.Oils => new OilRecipe(to.Oils, row, name, amounts, icons),
                ItemTypeIds.Lures => new LureRecipe(to.Lures, row, name, amounts, icons),
                ItemTypeIds.SensesPotions => new SensesPotionRecipe(to.SensesPotions, row, name, amounts, icons),
                _ => null,
            };
            if (recipe is null)
                Log.Error($"Unsupported recipe.OutputItemTypeId:{row.ItemTypeId}");
            else
                to.Recipes.Add(row.Id, recipe);
        });
    }

    /// <summary>Also added to the catalogue of all items.</summary>
    private static void Add<T>(CatalogueLoad load, Storage<T> catalogue, T item)
        where T : Item
    {
        // Bombs, potions, lures, oils and senses potions are added through here and so can also be
        // found in Items. Brewers and ingredients are added to their own catalogues directly and
        // do not pass this way.
        catalogue.Add(item.Id, item);
        load.Catalogues.Items.Add(item.Id, item);
    }
}
