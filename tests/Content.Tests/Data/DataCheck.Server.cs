/*
 * Compares the server's tables with the catalogue rows collected in data, in both directions:
 * references in the tables must hit existing rows, and many catalogue rows need entries in the
 * tables. It must run after the catalogue is read. Rows and conditions go to Refer, Require, Need
 * and Items, which add to the shared faults and go on after a fault. The readers register only
 * catalogue rows and texts in places, so rows of the server's tables are named by their own
 * ToString.
 */
using MorvaneWorld.Content.Story;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Tests.Content.Data;

internal sealed partial class DataCheck
{
    private void CheckServerTables(GameData tables)
    {
        var monsters = data.Monsters.ToDictionary(row => row.Id);
        // The three sources are joined so that one set of rules covers them, and so that the
        // ingredients can be matched against them at the end.
        Drop[] drops = [.. tables.Fights.Loot, .. tables.Herbs.Yields, .. tables.Packs.Contents];
        Items(drops, drop => ((int)drop.ItemTypeId, drop.ItemId));
        // Min 2, Max 5 and Chance 100 pass, while Min 5 with Max 2, or Chance 0, is reported.
        Need(drops, drop => drop is { Min: > 0, Chance: > 0 and <= 100 } && drop.Min <= drop.Max, "can never come out like that");

        Reward[] rewards = [.. tables.Quests.Rewards, .. tables.NewPlayer.Items];
        Items(rewards, reward => ((int)reward.ItemTypeId, reward.ItemId));
        Need(rewards, reward => reward.Amount > 0, "gives nothing");
        Refer(tables.Quests.Rewards, row => row.QuestNodeOutputId, data.QuestNodeOutputs.Select(row => row.Id), "exit");
        Refer(tables.Quests.Steps, row => row.QuestNodeId, data.QuestNodes.Select(row => row.Id), "step");
        Refer(tables.Quests.Kills, row => row.QuestNodeOutputId, data.QuestNodeOutputs.Select(row => row.Id), "exit");
        Refer(tables.Quests.Kills, row => row.MonsterId, data.Monsters.Select(row => row.Id), "monster");
        Refer(tables.Quests.Modifiers, row => row.QuestId, data.Quests.Select(row => row.Id), "quest");
        Refer(tables.Quests.Modifiers, row => row.PlayerModifierId, data.PlayerModifiers.Select(row => row.Id), "modifier");

        // An exit knows its quest only through its node, so the nodes lead to the exits of the
        // prologue.
        var prologue = data.QuestNodeOutputs.Where(exit => data.QuestNodes.Any(node => node.Id == exit.QuestNodeId && node.QuestId == Prologue.QuestId))
            .Select(exit => exit.Id).ToHashSet();
        // Rewards of all prologue exits count as owned, without asking which exit a player takes.
        // Type and id stay paired because an id alone does not identify an item.
        var common = tables.NewPlayer.Items.Concat(tables.Quests.Rewards.Where(reward => prologue.Contains(reward.QuestNodeOutputId)))
            .Select(item => ((int)item.ItemTypeId, item.ItemId)).ToHashSet();
        const int isMissing = 4;
        // Only rows with condition type 4 can fail here, namely when their item type and Value
        // form a pair in common.
        Need(data.ShopBundlesAvailabilityData, row => row.ConditionType != isMissing || !common.Contains((row.ItemTypeId, row.Value)),
            "offers something to players without an item that everybody owns");

        Require(data.PackTypes, row => row.Id, tables.Packs.Contents.Select(row => row.PackId), "packs.json: contents");
        Require(data.Herbs, row => row.Id, tables.Herbs.Yields.Select(row => row.HerbId), "herbs.json: yields");
        Require(data.Herbs, row => row.Id, tables.Herbs.Respawn.Select(row => row.HerbId), "herbs.json: respawn");
        Require(data.Herbs, row => row.Id, tables.Herbs.Growth.Select(row => row.HerbId), "herbs.json: growth");
        Require(data.Monsters, row => row.Id, tables.Spawns.Monsters.Select(row => row.MonsterId), "spawns.json: monsters");
        // The check above finds monsters without a spawn row, this one spawn rows without a
        // monster.
        Refer(tables.Spawns.Monsters, row => row.MonsterId, monsters.Keys, "monster");
        Need(tables.Spawns.Monsters, row => row is { Weight: > 0, NightFactor: > 0, Biome: >= 0 and <= 5 }, "never appears");
        // Rarity 1 passes with any drop, other rarities need one with Chance 100. Any is false for
        // an empty list, so a monster without loot is reported whatever its rarity.
        Need(data.Monsters, row => tables.Fights.LootOf(row.FamilyId, row.Rarity).Any(drop => drop.Chance == 100 || row.Rarity == 1),
            "may leave nothing behind");
        // Need sees only rows that exist, so gaps are found by counting through the biomes. The
        // range must match the Biome condition above. All is true for an empty table, which
        // therefore gives a fault for each biome.
        for (var biome = 0; biome <= 5; biome++)
        {
            if (tables.Spawns.Monsters.All(row => row.Biome != biome))
                faults.Add($"spawns.json: nothing lives in biome {biome}");
            if (tables.Herbs.Growth.All(row => row.Biome != biome))
                faults.Add($"herbs.json: nothing grows in biome {biome}");
        }

        for (var rarity = 1; rarity <= 3; rarity++)
        {
            if (tables.Fights.Experience.All(row => row.Rarity != rarity))
                faults.Add($"fights.json: no experience for rarity {rarity}");
            if (tables.Spawns.TimeToLive.All(row => row.Rarity != rarity))
                faults.Add($"spawns.json: no time for rarity {rarity}");
        }

        Require(data.MorvaneRank, row => row.Id, tables.Spawns.Nests.Select(row => row.PlayerRank), "spawns.json: nests");
        // Shares of 70, 25 and 5 pass, while 70, 25 and 10 make 105 and are reported.
        Need(tables.Spawns.Summonings, row => row.Common + row.Rare + row.Legendary == 100 && row.Min <= row.Max, "does not add up to 100");
        Require(data.SummoningScrolls, row => row.Id, tables.Spawns.Summonings
            .Where(row => row.ItemTypeId == ItemTypeIds.SummoningScroll).Select(row => row.ItemId), "spawns.json: summonings");
        // One drop from any of the three sources is enough for an ingredient.
        Require(data.Ingredients, row => row.Id, drops.Where(drop => drop.ItemTypeId == ItemTypeIds.Ingredients)
            .Select(drop => drop.ItemId), "fights.json: loot, herbs.json: yields or packs.json: contents");
    }
}
