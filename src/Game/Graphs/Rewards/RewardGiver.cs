using MorvaneWorld.Analytics;
using MorvaneWorld.Character;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;
using static MorvaneWorld.Analytics.EarnVirtualCurrencyAnalyticsEventModel;

namespace MorvaneWorld.Graphs;

/// <summary>Adds rewards granted by the server to the player's state, and updates analytics and unread marks.</summary>
public sealed class RewardGiver(
    Catalogues catalogues,
    PlayerData player,
    IPlayerInventory inventory,
    IPlayerWallet wallet,
    BestiaryKnowledge bestiary,
    NewItemMarker newItems,
    IBehaviourGraphModule graphs,
    SignalBus signalBus)
{
    private string EncounterGuid => graphs.MainEventTracker?.Guid.ToString() ?? "null";

    public void AddExperience(int amount)
    {
        if (amount <= 0)
            return;
        signalBus.SafeFire(new ExperienceEarnedAnalyticsEvent(new(amount, EncounterGuid)));
        player.AddXp(amount);
    }

    public void AddCurrency(int currencyId, int amount, EventSourceType source)
    {
        if (amount <= 0 || !catalogues.Currencies.TryGetValue(currencyId, out var currency) || !wallet.TryAddCurrency(currency, amount))
            return;
        if (Enum.GetName((CurrencyType)currencyId) is { } name)
            signalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(new(EncounterGuid, name, amount, source)));
    }

    /// <returns>The ingredients, one entry per unit. Ids that are not in the catalogue are skipped.</returns>
    public List<Ingredient> AddLoot(IReadOnlyList<int> ids, ItemEarnedAnalyticsEventModel.SourceType source)
    {
        List<Ingredient> loot = [.. ids.Select(id => Find(ItemTypeIds.Ingredients, id)).OfType<Ingredient>()];
        foreach (var (ingredient, count) in loot.CountBy(ingredient => ingredient))
        {
            TrySendUnreadNotification(ingredient);
            inventory.OwnedIngredients.Add(ingredient, count);
            signalBus.SafeFire(new ItemEarnedAnalyticsEvent(new(EncounterGuid, ingredient.Slug, source, count)));
        }

        return loot;
    }

    /// <summary>Unknown ids are logged and skipped, so that the other rewards are still granted.</summary>
    public Item? Find(ItemTypeIds kind, int id)
    {
        if (!inventory.TryGetItem(kind, out var item, id))
            Log.Warning($"The server gave {kind} {id}, which the catalogue lacks.");
        return item;
    }

    /// <summary>Must be called before the item is added.</summary>
    public void TrySendUnreadNotification(Item item)
    {
        if (inventory.GetItemAmount(item.GetItemType(), item.Id) == 0)
            newItems.Mark(item);
    }

    /// <summary>Whether the player has met this monster before.</summary>
    public bool IsKnown(Monster monster) => bestiary.GetKnowledge(monster) is not null;

    public bool WasNeverKilled(Monster monster) => bestiary.GetKnowledge(monster) is not { Kills: > 0 };

    /// <param name="hasTrophyWindow">Whether a window shows the monster's trophy.</param>
    public void AddKills(Monster monster, int kills, bool hasTrophyWindow = false)
    {
        bestiary.AddKnowledge(monster, kills, sendHeadUpNotifications: true);
        if (hasTrophyWindow)
            bestiary.GetKnowledge(monster)?.HasTrophyWindow = true;
    }

    public void MarkUnread(Monster monster) => signalBus.SafeFire(
        new RegisterUnreadNotificationEvent<string>([Keys.MAIN, Keys.BESTIARY, monster.RaritySettings.Slug], monster.Slug));

    public void ShowTrophy(Monster monster, bool playSfx, int priority) =>
        signalBus.SafeFire(new ShowWindow(new TrophyOnlyWindowData(SummaryMonsterInfo.Of(monster), playSfx, priority)));
}
