using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Data;

/// <summary>A type of monster.</summary>
public sealed class Monster
{
    private readonly IIntStorage<MonsterDifficulty> monsterDifficulties;
    private readonly UnifiedAddressableLink<CharacterSettings>? settingsLink;

    /// <param name="links">Loads its settings asynchronously.</param>
    public Monster(string slug, IIntStorage<MonsterDifficulty> monsterDifficulties, UnifiedLinkFactory? links = null)
    {
        Slug = slug;
        this.monsterDifficulties = monsterDifficulties;
        settingsLink = links?.Create<CharacterSettings>(this, AssetsPaths.GetMonsterSettingsPath(slug));
        settingsLink?.LoadAsset(settings => LoadedSettings = settings);
    }

    public int Id { get; init; }

    public string Slug { get; }

    public string Name { get; init; } = "";

    /// <summary>Bestiary texts by knowledge level.</summary>
    public IReadOnlyList<string> Description { get; init; } = [];

    public IReadOnlyDictionary<int, MonsterKnowledgeLevel> KnowledgeLevels { get; init; } = new Dictionary<int, MonsterKnowledgeLevel>();

    public required Family Family { get; init; }

    /// <summary>Damage types that deal more damage.</summary>
    public IReadOnlyList<Vulnerability> Vulnerabilities { get; init; } = [];

    /// <summary>1 is common, 2 rare, 3 legendary.</summary>
    public int Rarity { get; init; }

    public required RaritySettings RaritySettings { get; init; }

    public required Difficulty DifficultySettings { get; init; }

    /// <summary>Ids of its difficulty by player rank.</summary>
    public IReadOnlyDictionary<MorvaneRankType, int> Difficulties { get; init; } = new Dictionary<MorvaneRankType, int>();

    /// <summary>How it looks and fights. Null until loaded.</summary>
    public CharacterSettings? LoadedSettings { get; private set; }

    public bool TryGetMonsterDifficulty(MorvaneRankType rank, [NotNullWhen(true)] out MonsterDifficulty? difficulty)
    {
        difficulty = null;
        return Difficulties.TryGetValue(rank, out var id) && monsterDifficulties.TryGetValue(id, out difficulty);
    }

    public bool IsWithinRarity(RaritySettings rarity) => rarity.Slug == RaritySettings.Slug;

    public bool IsWithinRarity(IEnumerable<RaritySettings> rarities) => rarities.Any(IsWithinRarity);

    public bool IsCommon() => Rarity == 1;

    public bool IsRare() => Rarity == 2;

    public bool IsLegendary() => Rarity == 3;

    public override string ToString() => $"{nameof(Monster)} {Id} {Slug}";
}

/// <summary>A knowledge level of a monster: required kills and reward.</summary>
public sealed record MonsterKnowledgeLevel(int Threshold, int CurrencyTypeId, int RewardAmount);
