/*
 * Supplies gallery pages that show item and brewing station windows with sample data. A page names
 * itself and returns the window's content; pages that need game records build it in Describe from
 * the catalogues, the others return it from Content directly. Some pages first change resolved
 * services, such as the player's ingredients or bag space, because the content they return depends
 * on that state. Records are picked by a condition or position, so the catalogues must hold a
 * match or the lookup throws.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Friends;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Content.Alchemy;

public sealed class BrewPage : ItemWindowPage
{
    public override string Name => "item";

    public override string About => "An item to brew, with its ingredients";

    protected override IWindowContent Describe(Catalogues all)
    {
        // More than two ingredients are required, so that after the first is skipped below at
        // least two owned ones remain on show.
        var recipe = all.Recipes.Records.First(record => record.RequiredIngredients.Count > 2);
        var owned = Services.Resolve<PlayerStorage<Ingredient>>();
        // Skips the first ingredient and adds two more than needed of each other one, so the
        // window can show missing and sufficient ingredients side by side. A need of 3 becomes 5
        // added.
        foreach (var (id, count) in recipe.RequiredIngredients.Skip(1))
            owned.Add(all.Ingredients.Get(id), count + 2);
        return new InventoryItemData(recipe.CraftedItem(), recipe, canCraft: false, Station(all, new AlchemyBrewer(1, 5)),
            isPreviewOnly: false, ComesFromType.BrewerInstance);
    }
}

public sealed class IngredientPage : ItemWindowPage
{
    public override string Name => "item-ingredient";

    public override string About => "An ingredient that can be sold";

    protected override IWindowContent Describe(Catalogues all) =>
        new InventoryItemData(all.Ingredients.Records.First(), new Countable(12), ComesFromType.AlchemySellableSlot, isPreviewOnly: false);
}

public sealed class OilPage : ItemWindowPage
{
    public override string Name => "item-oil";

    public override string About => "An oil from the bag";

    /// <summary>
    /// Takes the fourth oil, so the catalogue must hold at least four.
    /// </summary>
    protected override IWindowContent Describe(Catalogues all) =>
        new InventoryItemData(all.Oils.Records.ElementAt(3), LocalItemEffect: false, ComesFromType.AlchemyItemSlot);
}

public sealed class SalesPage : ItemWindowPage
{
    public override string Name => "item-sale";

    public override string About => "How many of them to sell";

    protected override IWindowContent Describe(Catalogues all) => new ItemSalesData(all.Ingredients.Records.First(), 12);
}

public sealed class SalesInfoPage : WindowPage
{
    public override string Name => "item-sale-info";

    public override string About => "How selling works";

    /// <summary>
    /// The text is the same for every item, so no catalogue is needed.
    /// </summary>
    protected override IWindowContent Content => new ItemSalesInfoData();
}

public sealed class ThrowAwayPage : ItemWindowPage
{
    public override string Name => "item-removal";

    public override string About => "How many of them to throw away";

    protected override IWindowContent Describe(Catalogues all) => new ItemManagementData(all.Potions.Records.First(), 7);
}

public sealed class FullBagPage : ItemWindowPage
{
    public override string Name => "full-bag";

    public override string About => "New things do not fit into the bag";

    protected override IWindowContent Describe(Catalogues all)
    {
        var space = Services.Resolve<InventorySpace>(PlayerDataIds.InventoryItemsSpace);
        // The total is set before the window data receives the same space object. With 51 against
        // 50, the bag is one over its limit.
        space.SetTotalSpace(50);
        return new FullInventoryData(51, space);
    }
}

public sealed class RepairPage : ItemWindowPage
{
    public override string Name => "station-repair";

    public override string About => "A brewing station that is worn out";

    protected override IWindowContent Describe(Catalogues all)
    {
        // A durability of 0 makes the station worn out, which is the state the repair window is
        // for.
        var station = Station(all, new AlchemyBrewer(1, 0));
        return new AlchemyStationWindowData
        {
            WindowType = AlchemyStationWindowType.RepairBrewer,
            BrewerInstance = station,
            ItemTitleText = station.BrewerModel.Name,
            ItemDescriptionText =
                LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/ALCHEMY/ALCHEMY_STATION_WINDOW/ADD_STATION_DESCRIPTION"), 0,
                    station.BrewerModel.MaxDurability),
            QuestionText = Texts.Translate("UI/PANELS/ALCHEMY/ALCHEMY_STATION_WINDOW/REPAIR_THIS_ITEM"),
        };
    }
}

public sealed class BrewingPage : ItemWindowPage
{
    public override string Name => "station-brewing";

    public override string About => "A brewing station at work";

    protected override IWindowContent Describe(Catalogues all)
    {
        // A recipe longer than 600 seconds leaves more than 200 seconds on the timer, so the brew
        // does not finish while the page is being looked at.
        var recipe = all.Recipes.Records.First(record => record.CraftTime > 600);
        // The finish lies a third of the craft time ahead, so the brew appears two thirds done. A
        // 900 second recipe has 300 seconds left.
        var finish = Services.Resolve<ISyncedTimeSource>().LinuxSeconds + recipe.CraftTime / 3;
        // The recipe id in the station and the recipe passed next to it must be the same one,
        // since the finish time was worked out from it.
        return new CraftingProgressWindowData(
            Station(all, new AlchemyBrewer(1, 12) { RecipeId = recipe.Id, FinishTimeEpochSec = (int)finish }), recipe);
    }
}

public sealed class OverloadedPage : ItemWindowPage
{
    public override string Name => "overloaded";

    public override string About => "The warning about a full inventory";

    protected override IWindowContent Describe(Catalogues all) => new OverloadedWindowData(all.Bombs.Records.First());
}

public sealed class NestAvailablePage : WindowPage
{
    public override string Name => "nest-available";

    public override string About => "The window that announces nests";

    protected override IWindowContent Content => new NestAvailableData();
}
