/*
 * Turns a won fight into loot, experience, currency, kill counts and windows, using RewardGiver
 * for changes to the player's state and the signal bus for the windows. Both entry points collect
 * the amounts in a SummaryRewardInfo, add its total experience, and then show it. The order
 * matters throughout: the bag's space is read at a chosen moment relative to adding loot, and
 * first kills are determined before the kill is recorded.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Analytics;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Applies the server's response to a won fight or nest. The reward windows are shown after returning to the map.</summary>
public sealed class FightRewards(
    RewardGiver giver,
    Catalogues catalogues,
    IPlayerInventory inventory,
    [Id(PlayerDataIds.InventoryItemsSpace)] IInventorySpaceProvider space,
    SignalBus signalBus)
{
    public void GiveForFight(Monster monster, CombatEndResponseBase response, bool showsWindow)
    {
        // Read before AddLoot, because this fight's own loot may take the last space, and that
        // loot is not lost.
        var isLootLost = !space.HasSpace;
        if (catalogues.Packs.TryGetValue(response.PackType, out var pack))
            inventory.OwnedPacks.Add(pack, 1);
        var rewards = new SummaryRewardInfo
        {
            SlainEnemiesExp = response.BaseExp,
            OilExp = response.OilExp,
            TimeExp = response.TimeExp,
            CritExp = response.ComboExp,
            PerfectParryExp = response.PerfectParryExp,
            FirstTimeExp = response.FirstTimeExp,
            BoostsExp = response.BoostedExp,
            Loot = giver.AddLoot(response.Loot, ItemEarnedAnalyticsEventModel.SourceType.CombatEnd),
            FriendPack = pack,
            IsLootLost = isLootLost,
        };
        giver.AddExperience(rewards.TotalExp);
        // Must precede AddKills, after which the monster would no longer count as never killed.
        var isFirstKill = giver.WasNeverKilled(monster);
        if (showsWindow)
        {
            var win = new CombatWinData(
                SummaryMonsterInfo.Of(monster), rewards, isFirstKill, playSfx: true, WindowsPriorities.CombatSummary);
            signalBus.SafeFire(new ShowWindow(win, hideCurrentWindow: true));
            if (isLootLost)
                ShowLostLoot();
        }

        // The kill counts even without a window, but the trophy is marked as shown only if the
        // window was really requested for a first kill.
        giver.AddKills(monster, 1, hasTrophyWindow: showsWindow && isFirstKill);
    }

    /// <param name="guardians">In the order of the fights. The window of the last one shows the rewards.</param>
    public void GiveForNest(IReadOnlyList<MonsterInstance> guardians, EndNestCombatResponse response)
    {
        // With a full bag nothing is added, and the summary shows an empty list.
        var loot = space.HasSpace ? giver.AddLoot(response.Loot, ItemEarnedAnalyticsEventModel.SourceType.NestReward) : [];
        // Each guardian has its own loot, and the bag may have been full after the first one's.
        var isLootLost = !space.HasSpace;
        giver.AddCurrency(
            (int)response.RewardCurrencyType, response.RewardValue, EarnVirtualCurrencyAnalyticsEventModel.EventSourceType.NestCombat);
        var rewards = new SummaryRewardInfo
        {
            Gold = response.RewardValue,
            SlainEnemiesExp = response.EntireRarityMonsterExp,
            OilExp = response.ProperOilUsageExp,
            TimeExp = response.DurationExp,
            CritExp = response.PerfectAttacksExp,
            PerfectParryExp = response.PerfectParriesExp,
            FirstTimeExp = response.EntireFirstTimeSlayedMonstersExp,
            NestBonusExp = response.NestClearingExp,
            BoostsExp = response.BoostedExp,
            Loot = loot,
            IsLootLost = isLootLost,
        };
        giver.AddExperience(rewards.TotalExp);
        ShowGuardians(guardians, rewards);
        if (isLootLost)
            ShowLostLoot();
        // The response does not contain packs.
        inventory.RequestInventorySynchronization();
    }

    /// <summary>The server gives no loot if the bag is full, so its amount is unknown.</summary>
    private void ShowLostLoot() => signalBus.SafeFire(new ShowWindow(new FullInventoryData(1, space)));

    /// <summary>
    /// Walks through the guardians in fight order and records one kill for each known one. First
    /// kills before the last position get a trophy window, and the last position gets the summary.
    /// With new monsters A and B fought as A, A, B, the first A shows a trophy, the second A shows
    /// nothing, and B shows the summary without sound.
    /// </summary>
    private void ShowGuardians(IReadOnlyList<MonsterInstance> guardians, SummaryRewardInfo rewards)
    {
        var priorities = WindowsPriorities.NEST_MONSTERS_PRIORITIES;
        var playSfx = true;
        foreach (var (position, guardian) in guardians.Index())
        {
            // A skipped guardian still uses up its position, so the priorities of the others do
            // not shift.
            if (!catalogues.Monsters.TryGetValue(guardian.Type, out var monster))
                continue;
            var isFirstKill = giver.WasNeverKilled(monster);
            // Nests larger than the list reuse its last priority: with three entries, positions 0,
            // 1, 2, 3 use entries 0, 1, 2, 2.
            var priority = priorities[Math.Min(position, priorities.Count - 1)];
            if (position == guardians.Count - 1)
            {
                var win = new NestWinData(SummaryMonsterInfo.Of(monster), rewards, isFirstKill, playSfx, priority);
                signalBus.SafeFire(new ShowWindow(win, hideCurrentWindow: true));
                giver.MarkUnread(monster);
            }
            else if (isFirstKill)
            {
                giver.ShowTrophy(monster, playSfx, priority);
                giver.MarkUnread(monster);
                // Only the first window of the nest has sound, so a trophy silences later trophies
                // and the summary.
                playSfx = false;
            }

            // Recorded after the first-kill check, so that a second guardian of the same type is
            // not treated as another first kill.
            giver.AddKills(monster, 1, hasTrophyWindow: isFirstKill);
        }
    }
}
