/*
 * Shows the alchemy panel in the gallery with made-up player states, and adds one page for the
 * compensation window. Build creates an empty holder, and Fill then puts recipes, level, bag and
 * stations into the services before it copies the panel into that holder. The stock passed by a
 * page decides level, bag and stations together, and the tab decides what opens. Recipe pages also
 * override Drawer, whose signal is fired last, once the panel has been set up.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Alchemy;

/// <summary>The workshop panel of a player without a server.</summary>
public abstract class WorkshopPage(string name, string about, WorkshopPage.Stock stock, AlchemyTab tab = AlchemyTab.Brewer) : ItemsPage
{
    /// <summary>
    /// Set by Build and read by Fill, so Build has to run first.
    /// </summary>
    private Transform? root;

    public enum Stock
    {
        Empty,
        Some,
        Full,
    }

    public override string Name => name;

    public override string About => about;

    protected override Part Build()
    {
        var holder = Element<CanvasGroup>("Panels").Stretch();
        root = holder.Transform;
        return holder;
    }

    /// <summary>Returns the signal that opens the recipes drawer, or null for a page that shows a tab.</summary>
    protected virtual ToggleRecipesSignal? Drawer(BrewerInstance first) => null;

    protected override void Fill(Catalogues all)
    {
        var inventory = Services.Resolve<IPlayerInventory>();
        foreach (var recipe in all.Recipes.Records)
            inventory.OwnedRecipes.Add(recipe, 1);
        ReachLevel(stock switch { Stock.Empty => 1, Stock.Some => 20, _ => 30 });
        FillBag(all, inventory);
        // Keyed by slot, so two stations with the same slot would make ToDictionary throw.
        Services.Resolve<BrewingStations>().Rebuild(Stations(all).ToDictionary(station => station.SlotId));

        var panel = new Template(WorkshopTemplate.Panel).Copy(root, Services).Require<AlchemyController>();
        panel.Prepare(() => panel.Show(new AlchemyPanelData(tab)));
        // Slot 1 is present in each stock, so there is a first station to ask for even on the
        // empty page. A null from Drawer leaves the drawer closed.
        if (Drawer(inventory.Brewers.Get(1)) is { } signal)
            Services.Signals.Fire(signal);
    }

    /// <summary>
    /// Delivers the level as a successful pass progress response, the form in which a server would
    /// report it, because there is none to ask here.
    /// </summary>
    private void ReachLevel(int level) => Services.Signals.Fire(new MethodMessage<GetPassProgressResponse>(
        1,
        (int)Method.GetPassProgress,
        new()
        {
            Result = true,
            PassId = PlayerData.PathPassId,
            AchievedSlots = new Dictionary<PassConditionType, int> { [PassConditionType.Experience] = level },
        }));

    private void FillBag(Catalogues all, IPlayerInventory inventory)
    {
        inventory.Initialize();
        Services.Resolve<InventorySpace>(PlayerDataIds.InventoryItemsSpace).SetTotalSpace(200);
        // The empty page still gets an initialized inventory and its space; only the items are
        // left out.
        if (stock == Stock.Empty)
            return;
        Item[] items =
        [
            .. all.Ingredients.Records, .. all.Potions.Records, .. all.Oils.Records, .. all.Bombs.Records, .. all.Lures.Records,
            .. all.Packs.Records.Where(pack => pack.Id != Pack.DefaultPackId),
        ];
        for (var i = 0; i < items.Length; i++)
        {
            // Amounts start at 12 and grow by one per item, but indexes 4, 13, 22 and so on get
            // 1200, which puts a four-digit count on show.
            if (stock == Stock.Full)
                inventory.AddItem(items[i], i % 9 == 4 ? 1200 : 12 + i);
            else if (i % 3 != 2)
                inventory.AddItem(items[i], 1 + i * 5 % 7);
        }
    }

    private AlchemyBrewer[] Stations(Catalogues all)
    {
        // Read once, so all finish times of a page count from the same moment.
        var now = (int)Services.Resolve<ISyncedTimeSource>().LinuxSeconds;
        // Longer than 600 seconds because the slowest sample has 600 left; a shorter recipe would
        // have more time left than it takes.
        var slow = all.Recipes.Records.First(recipe => recipe.CraftTime > 600);
        // The full set covers the states side by side: a brew due at once, a worn-out station, and
        // two brews with 95 and 600 seconds left.
        return stock switch
        {
            Stock.Empty => [new(1, 20)],
            Stock.Some => [new(1, 20) { CurrentDurability = 14 }, Brewing(2, 30, 400)],
            _ => [Brewing(1, 20, 0), new(2, 30) { CurrentDurability = 0 }, Brewing(3, 40, 95), Brewing(4, 60, 600)],
        };

        AlchemyBrewer Brewing(int slot, int durability, int secondsLeft) =>
            new(slot, durability) { RecipeId = slow.Id, FinishTimeEpochSec = now + secondsLeft };
    }
}

public sealed class AlchemyPage() : WorkshopPage("alchemy", "The workshop with a brew on the fire", Stock.Some);

public sealed class EmptyAlchemyPage() : WorkshopPage("alchemy-empty", "The workshop of a new player", Stock.Empty);

public sealed class FullAlchemyPage() : WorkshopPage("alchemy-full", "Four stations: ready, broken and brewing", Stock.Full);

public sealed class ItemShelvesPage() : WorkshopPage("alchemy-items", "Potions, oils and bombs on their shelves", Stock.Some, AlchemyTab.Items);

public sealed class EmptyShelvesPage() : WorkshopPage("alchemy-items-empty", "Bare shelves", Stock.Empty, AlchemyTab.Items);

public sealed class IngredientShelvesPage() : WorkshopPage("alchemy-ingredients", "Every ingredient", Stock.Full, AlchemyTab.Ingredients);

/// <summary>
/// Opens the drawer for the station in slot 1. The overriding return type is not nullable, so Fill
/// fires a signal for each of these pages.
/// </summary>
public abstract class RecipeChoicePage(string name, string about, WorkshopPage.Stock stock) : WorkshopPage(name, about, stock)
{
    protected override ToggleRecipesSignal Drawer(BrewerInstance first) => ToggleRecipesSignal.For(first);
}

public sealed class RecipesPage() : RecipeChoicePage("recipes", "What a station could brew", Stock.Some);

public sealed class EmptyRecipesPage() : RecipeChoicePage("recipes-empty", "Recipes without any ingredient", Stock.Empty);

public sealed class FullRecipesPage() : RecipeChoicePage("recipes-full", "Recipes with a full bag", Stock.Full);

public sealed class RecipeBookPage() : WorkshopPage("recipes-book", "The recipe book", Stock.Some)
{
    /// <summary>
    /// Ignores the station, since the book is not opened for a particular one.
    /// </summary>
    protected override ToggleRecipesSignal Drawer(BrewerInstance first) => ToggleRecipesSignal.Book;
}

public sealed class RetrofittingPage : ItemWindowPage
{
    public override string Name => "station-legacy";

    public override string About => "The compensation for stations of the old kind";

    protected override IWindowContent Describe(Catalogues all) => new RetrofittingWindowData([.. all.RetrofittingBrewers.Values]);
}
