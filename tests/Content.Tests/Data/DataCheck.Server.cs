using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Tests.Content.Data;

internal sealed partial class DataCheck
{
    private void CheckServerTables(GameData data)
    {
        var monsters = _data.Monsters.ToDictionary(row => row.Id);
        Drop[] drops = [.. data.Fights.Loot, .. data.Herbs.Yields, .. data.Packs.Contents];
        Items(drops, drop => ((int)drop.ItemTypeId, drop.ItemId));
        Need(drops, drop => drop is { Min: > 0, Chance: > 0 and <= 100 } && drop.Min <= drop.Max, "can never come out like that");

        Reward[] rewards = [.. data.Quests.Rewards, .. data.NewPlayer.Items];
        Items(rewards, reward => ((int)reward.ItemTypeId, reward.ItemId));
        Need(rewards, reward => reward.Amount > 0, "gives nothing");
        Refer(data.Quests.Rewards, row => row.QuestNodeOutputId, _data.QuestNodeOutputs.Select(row => row.Id), "exit");

        Refer(_data.PackTypes, row => row.Id, data.Packs.Contents.Select(row => row.PackId), "the contents of pack");
        Refer(_data.Herbs, row => row.Id, data.Herbs.Yields.Select(row => row.HerbId), "the yield of herb");
        Refer(_data.Herbs, row => row.Id, data.Herbs.Respawn.Select(row => row.HerbId), "the growth of herb");
        Refer(_data.Herbs, row => row.Id, data.Herbs.Growth.Select(row => row.HerbId), "the places of herb");
        Refer(_data.Monsters, row => row.Id, data.Spawns.Monsters.Select(row => row.MonsterId), "the places of monster");
        Refer(data.Spawns.Monsters, row => row.MonsterId, monsters.Keys, "monster");
        Need(data.Spawns.Monsters, row => row is { Weight: > 0, NightFactor: > 0, Biome: >= 0 and <= 5 }, "never appears");
        Need(_data.Monsters, row => data.Fights.LootOf(row.FamilyId, row.Rarity).Any(drop => drop.Chance == 100 || row.Rarity == 1),
            "may leave nothing behind");
        for (var biome = 0; biome <= 5; biome++)
        {
            if (data.Spawns.Monsters.All(row => row.Biome != biome)) _faults.Add($"spawns.json: nothing lives in biome {biome}");
            if (data.Herbs.Growth.All(row => row.Biome != biome)) _faults.Add($"herbs.json: nothing grows in biome {biome}");
        }
        for (var rarity = 1; rarity <= 3; rarity++)
        {
            if (data.Fights.Experience.All(row => row.Rarity != rarity)) _faults.Add($"fights.json: no experience for rarity {rarity}");
            if (data.Spawns.TimeToLive.All(row => row.Rarity != rarity)) _faults.Add($"spawns.json: no time for rarity {rarity}");
        }
        Refer(_data.MorvaneRank, row => row.Id, data.Spawns.Nests.Select(row => row.PlayerRank), "the nests for rank");
        Need(data.Spawns.Summonings, row => row.Common + row.Rare + row.Legendary == 100 && row.Min <= row.Max, "does not add up to 100");
        Refer(_data.SummoningScrolls, row => row.Id, data.Spawns.Summonings
            .Where(row => row.ItemTypeId == ItemTypeIds.SummoningScroll).Select(row => row.ItemId), "the guests of scroll");
        Refer(_data.Ingredients, row => row.Id, drops.Where(drop => drop.ItemTypeId == ItemTypeIds.Ingredients)
            .Select(drop => drop.ItemId), "a source of ingredient");
    }
}
