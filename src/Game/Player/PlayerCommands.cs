/*
 * Turns console input into calls on the player's inventory, stations, modifiers and passes, or
 * into requests to the server. Player only reads and returns a text, while the station commands
 * share WithStation, which looks up the slot and reports the state from before the action.
 * Experience takes two steps: AddXp remembers the amount under the id of its request, and
 * OnExperienceGranted applies it when the answer with that id arrives.
 */
using System.Text;

namespace MorvaneWorld.Player;

/// <summary>Console commands that show the player's state and send actions to the server.</summary>
public sealed class PlayerCommands
{
    private readonly PlayerData playerData;
    private readonly ICharacterProgression progression;
    private readonly IWorldProgress worldProgress;
    private readonly IPlayerInventory inventory;
    private readonly PlayerStorages owned;
    private readonly IPassesManager passesManager;
    private readonly PlayerModifiersModule modifiers;
    private readonly Catalogues catalogues;
    private readonly IClientWorker clientWorker;
    /// <summary>
    /// Requested amounts by request id. They are kept here because the amount to apply is taken
    /// from the request and not from the answer.
    /// </summary>
    private readonly Dictionary<long, int> askedExperience = [];

    public PlayerCommands(
        PlayerData playerData,
        ICharacterProgression progression,
        IWorldProgress worldProgress,
        IPlayerInventory inventory,
        PlayerStorages owned,
        IPassesManager passesManager,
        PlayerModifiersModule modifiers,
        Catalogues catalogues,
        IClientWorker clientWorker,
        SignalBus signalBus)
    {
        this.playerData = playerData;
        this.progression = progression;
        this.worldProgress = worldProgress;
        this.inventory = inventory;
        this.owned = owned;
        this.passesManager = passesManager;
        this.modifiers = modifiers;
        this.catalogues = catalogues;
        this.clientWorker = clientWorker;
        // The only answer that is handled here. The other commands leave theirs to whoever listens
        // for them.
        signalBus.Subscribe<MethodMessage<AddExpResponse>>(OnExperienceGranted);
    }

    [Command("Player", "Shows who the player is and what they have.")]
    public string Player()
    {
        var text = new StringBuilder();
        var experience = $"{progression.GetCurrentLeveLExperience()}/{progression.GetNextLevelRequiredExperience()}";
        text.Append($"{LocalizationHelper.NameOrSubstitute(playerData.PlayerName)}, level {progression.GetLevel()} ({experience}), ");
        text.AppendLine(worldProgress.CurrentMorvaneRank?.Name);
        Append(text, "Purse", owned.Currencies);
        text.AppendLine($"Wears {inventory.EquippedSword?.Name} and {inventory.EquippedArmor?.Name}");
        // Alchemy items and ingredients are added up before they are compared with the bag's size:
        // 30 and 12 in a bag of 100 show as 42/100.
        text.AppendLine($"Bag {inventory.GetAlchemyItemsQuantity() + owned.Ingredients.ItemsCount()}/{inventory.InventorySize}");
        Append(text, "Ingredients", owned.Ingredients);
        Append(text, "Potions", owned.Potions);
        Append(text, "Oils", owned.Oils);
        Append(text, "Bombs", owned.Bombs);
        Append(text, "Lures", owned.Lures);
        Append(text, "Senses potions", owned.SensesPotions);
        Append(text, "Consumables", owned.Consumables);
        Append(text, "Scrolls", owned.SummoningScrolls);
        Append(text, "Packs", owned.Packs);
        Append(text, "Skills", owned.Skills);
        foreach (var (slot, station) in inventory.Brewers.GetAll())
            text.AppendLine($"Station {slot}: {Describe(station)}");
        // Removes the line break that the last appended line leaves behind.
        return text.ToString().TrimEnd();
    }

    [Command("AddXp", "Asks the server for experience.")]
    public void AddXp(int experience)
    {
        var request = RandomLong.Get();
        // Stored before sending, so that the entry exists whenever the answer comes.
        askedExperience.Add(request, experience);
        clientWorker.SendApiRequest(request, new AddExpRequest(experience));
    }

    [Command("AddGold", "Asks the server for gold.")]
    public void AddGold(int amount) => clientWorker.Send(new AddGoldRequest(amount));

    [Command("Brew", "Starts a recipe in a station. Station, recipe ID")]
    public string Brew(int slot, int recipeId)
    {
        // An unknown recipe is reported before the station is looked up, so with two wrong numbers
        // only the recipe is mentioned.
        if (!catalogues.Recipes.TryGetValue(recipeId, out var recipe))
            return "There is no such recipe.";
        return WithStation(slot, station => station.TryCraftRecipe(recipe));
    }

    [Command("FinishBrew", "Pays for an end of the waiting.")]
    public string FinishBrew(int slot) => WithStation(slot, station => station.TryToFinishBrewing());

    [Command("ClaimBrew", "Takes what a station has finished.")]
    public string ClaimBrew(int slot) => WithStation(slot, station =>
    {
        // The claim needs the recipe that the station holds. Without one there is nothing to
        // claim, and the station is not called.
        if (station.Recipe is { } recipe)
            station.TryClaim(recipe);
    });

    [Command("RepairStation")]
    public string RepairStation(int slot) => WithStation(slot, station => station.TryToRepairBrewer());

    [Command("BuyStation")]
    public string BuyStation(int slot) => WithStation(slot, station => station.TryToBuyBrewer());

    [Command("UseItem", "Uses up a potion, oil or the like. Item type, item ID")]
    public void UseItem(int itemType, int itemId)
    {
        // The type is a plain number from the console, so the lookup decides whether such an item
        // exists. Items that are not timed, such as swords, are ignored without a message. The use
        // goes through the server, so it is not a local effect.
        if (inventory.TryGetItem((ItemTypeIds)itemType, out var item, itemId) && item is TimedItem timed)
            modifiers.UseConsumable(timed, localItemEffect: false);
    }

    [Command("ClaimLevel", "Takes the rewards that wait at a level.")]
    public void ClaimLevel(int level) => passesManager.ClaimMorvanePathConditionRewards(level);

    private void OnExperienceGranted(MethodMessage<AddExpResponse> answer)
    {
        // Removing comes first in the condition, so the entry also goes away when the server
        // refuses. Answers to requests that were not made here have no entry and change nothing.
        if (askedExperience.Remove(answer.Id, out var experience) && answer.Data.Result)
            playerData.AddXp(experience);
    }

    /// <summary>
    /// Runs an action on the station in this slot, or returns a message if there is none.
    /// </summary>
    private string WithStation(int slot, Action<BrewerInstance> act)
    {
        if (!inventory.Brewers.TryGetValue(slot, out var station))
            return "There is no such station.";
        // The server has not responded yet, so the result is not known here.
        var before = Describe(station);
        // The description was taken before this call, because the action may already change the
        // station.
        act(station);
        return $"Asked the server. Until it answers: {before}";
    }

    /// <summary>
    /// The first match wins, so the order matters. A station that is not owned shows its price
    /// whatever else holds, and one that is ready is not shown as still brewing.
    /// </summary>
    private static string Describe(BrewerInstance station) => station switch
    {
        { IsOwned: false } => $"for sale at {station.BrewerModel.UnlockPrice}",
        { ReadyToClaim: true } => $"{station.Recipe?.Name} is ready",
        { IsCrafting: true } => $"{station.Recipe?.Name}, {station.TimeLeft} seconds left",
        _ => $"idle, durability {station.BrewerData.CurrentDurability}/{station.BrewerModel.MaxDurability}",
    };

    private static void Append<T>(StringBuilder text, string title, PlayerStorage<T> storage)
        where T : Item
    {
        // Sorted by item id, so that the same possessions give the same line each time. Two stacks
        // look like "Oils: 3 First, 1 Second".
        var stacks = storage.GetAll().OrderBy(stack => stack.Item.Id).Select(stack => $"{stack.Countable.Quantity} {stack.Item.Name}").ToList();
        // An empty storage gets no line at all, not even its title.
        if (stacks.Count > 0)
            text.AppendLine($"{title}: {string.Join(", ", stacks)}");
    }
}
