/*
 * Fills the catalogues with monsters and what they refer to. `LoadMonsters` resolves rarities,
 * difficulties and vulnerabilities while it builds each record, so those catalogues have to be
 * filled before it runs. Families are added at its start. `MonsterDifficulties` is different: a
 * monster keeps the storage and looks up ids in it later, when asked for the difficulty of a rank.
 */
namespace MorvaneWorld.Data;

/// <summary>Loads monsters, families and difficulties.</summary>
internal static class MonsterSteps
{
    /// <summary>
    /// Bounds the size of the text array, which grows to the highest level found in the rows.
    /// </summary>
    private const int MaxKnowledgeLevel = 100;

    /// <summary>The settings stay loaded as long as the catalogue exists.</summary>
    public static void LoadRarities(CatalogueLoad load)
    {
        string[] addresses =
            [MonsterRaritySettings.COMMON, MonsterRaritySettings.LEGENDARY, MonsterRaritySettings.RARE, MonsterRaritySettings.UNCOMMON];
        foreach (var address in addresses)
        {
            // The address doubles as the key under which `LoadMonsters` finds the settings, so
            // these callbacks must have run by then.
            load.Links.Create<RaritySettings>(load.Catalogues, address)
                .LoadAsset(settings => load.Catalogues.Rarities.Add(address, settings));
        }
    }

    public static void LoadDifficulties(CatalogueLoad load) => load.Each(load.Rows.Difficulties, row =>
        load.Catalogues.Difficulties.Add(
            row.Id, new Difficulty(row.Id, row.Slug, row.PlayerAttackCount, row.EnemyAttackCount, load.Links)));

    public static void LoadMonsters(CatalogueLoad load)
    {
        var to = load.Catalogues;
        load.Each(load.Rows.MonsterFamilies, row =>
            to.Families.Add((Family.ID)row.Id, new Family((Family.ID)row.Id, Texts.Translate(row.Name))));
        // Added after the rows, so that a row with id 0 keeps its own translated name and the id
        // is not added twice.
        if (!to.Families.ContainsKey(Family.ID.Unspecified))
            to.Families.Add(Family.ID.Unspecified, new Family(Family.ID.Unspecified, "Unspecified"));

        // A lookup yields an empty sequence for an unknown key, so a monster without rows here
        // simply gets empty collections.
        var vulnerabilities = load.Rows.MonsterVulnerabilities.ToLookup(row => row.MonsterId, row => row.DamageTypeId);
        var descriptions = load.Rows.MonsterDescriptions.ToLookup(row => row.MonsterId);
        var difficulties = load.Rows.MonstersDifficultiesConfigurations.ToLookup(row => row.MonsterId);
        load.Each(load.Rows.Monsters, row =>
        {
            if (!descriptions.Contains(row.Id) || !difficulties.Contains(row.Id))
                Log.Warning($"Monster {row.Id} has no knowledge levels or no strength in the catalogue.");
            var (texts, levels) = LoadMonsterKnowledge(descriptions[row.Id]);
            // Rarity must be 1 to 3, because `GetAddress` uses it minus 1 as an array index: 2
            // gives `RARE`, 0 throws. `DistinctBy` keeps the first row of each rank, since
            // `ToDictionary` throws on a duplicate key.
            to.Monsters.Add(row.Id, new Monster(row.Slug, to.MonsterDifficulties, load.Links)
            {
                Id = row.Id,
                Name = Texts.Translate(row.Name),
                Description = texts,
                KnowledgeLevels = levels,
                Family = to.Families.Get((Family.ID)row.FamilyId),
                Vulnerabilities = to.Vulnerabilities.GetRange(vulnerabilities[row.Id]),
                Rarity = row.Rarity,
                RaritySettings = to.Rarities.Get(MonsterRaritySettings.GetAddress(row.Rarity)),
                DifficultySettings = to.Difficulties.Get(row.Difficulty),
                Difficulties = difficulties[row.Id].DistinctBy(strength => strength.MorvaneRankId)
                    .ToDictionary(strength => (MorvaneRankType)strength.MorvaneRankId, strength => strength.DifficultyId),
            });
        });
    }

    /// <summary>
    /// Speeds are stored in thousandths of a second: 1500 becomes 1.5 seconds.
    /// </summary>
    public static void LoadMonsterDifficulties(CatalogueLoad load) => load.Each(load.Rows.MonstersDifficulties, row =>
        load.Catalogues.MonsterDifficulties.Add(row.Id, new MonsterDifficulty(row.Slug)
        {
            Id = row.Id,
            Health = row.Health,
            Defense = row.Defense,
            Attack = row.Attack,
            MinSpeed = row.MinSpeed / 1000f,
            MaxSpeed = row.MaxSpeed / 1000f,
            RequiredRank = (MorvaneRankType)row.RequiredMorvaneRankId,
            RecommendPotionCount = row.RecommendedPotions,
            RecommendOilCount = row.RecommendedOils,
            Level = row.MonsterLevel,
        }));

    /// <summary>Sorts the texts by knowledge level, independent of the order of the rows.</summary>
    private static (string[] Texts, Dictionary<int, MonsterKnowledgeLevel> Levels) LoadMonsterKnowledge(
        IEnumerable<Protocol.StaticData.Container.MonsterDescription> rows)
    {
        var levels = new Dictionary<int, MonsterKnowledgeLevel>();
        var texts = Array.Empty<string>();
        // Level 1 goes to index 0, so a level of 0 or less would have no place in the array.
        foreach (var row in rows.Where(row => row.Level > 0))
        {
            if (row.Level > MaxKnowledgeLevel)
                throw new InvalidDataException($"its knowledge level {row.Level} is above {MaxKnowledgeLevel}");
            levels[row.Level] = new MonsterKnowledgeLevel(row.Threshold, row.RewardCurrencyTypeId, row.Reward);
            // The array only grows, and new slots get "" because `Array.Resize` leaves them null.
            // Level 3 followed by level 1 gives length 3, with "" remaining at index 1. If a level
            // occurs twice, the last row wins.
            var known = texts.Length;
            Array.Resize(ref texts, Math.Max(known, row.Level));
            Array.Fill(texts, "", known, texts.Length - known);
            texts[row.Level - 1] = row.Content;
        }

        return (texts, levels);
    }
}
