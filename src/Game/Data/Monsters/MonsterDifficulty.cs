namespace MorvaneWorld.Data;

public enum DifficultyType
{
    Easy = 0,
    Normal = 1,
    Hard = 2,
    Expert = 3,
    Master = 4,
}

/// <summary>A monster's statistics against players of one rank.</summary>
public sealed class MonsterDifficulty
{
    public const string TermFormat = "UI/PANELS/PREPARATION/DIFFICULTY_{0}";

    private static readonly string[] Sizes = ["easy", "medium", "large"];

    /// <param name="slug">Consists of difficulty, any text and size, separated by "_". Difficulty and size determine the display.</param>
    public MonsterDifficulty(string slug)
    {
        Slug = slug;
        LocalizedName = slug;
        if (slug.Split('_') is not [var difficulty, _, var size])
            return;
        Type = Enum.TryParse<DifficultyType>(difficulty, ignoreCase: true, out var type) && Enum.IsDefined(type) ? type : DifficultyType.Easy;
        LocalizedName = Texts.Translate(string.Format(TermFormat, difficulty.ToUpperInvariant()));
        Size = Math.Max(Array.IndexOf(Sizes, size), 0);
    }

    /// <summary>−1 if it is not in the catalogue.</summary>
    public int Id { get; init; } = -1;

    public string Slug { get; }

    public int Health { get; init; }

    public int Defense { get; init; }

    public int Attack { get; init; }

    /// <summary>Minimum seconds between two attacks. The maximum follows.</summary>
    public float MinSpeed { get; init; }

    public float MaxSpeed { get; init; }

    public MorvaneRankType RequiredRank
    {
        get;
        init => field = Enum.IsDefined(value) ? value : MorvaneRankType.Novice;
    }

    public int RecommendPotionCount { get; init; }

    public int RecommendOilCount { get; init; }

    /// <summary>From 0 to 2.</summary>
    public int Size { get; }

    public string LocalizedName { get; }

    public DifficultyType Type { get; }

    /// <summary>The displayed level.</summary>
    public int Level { get; init; }

    /// <summary>Creates default statistics for a monster without data for this rank.</summary>
    public static MonsterDifficulty GetDefaultDifficulty(MorvaneRankType rank, DefaultMonsterDifficulties defaults)
    {
        var strength = defaults.For(rank);
        return new MonsterDifficulty("")
        {
            Health = strength.Health,
            Defense = strength.Defense,
            Attack = strength.Attack,
            MinSpeed = strength.MinAttackCooldown,
            MaxSpeed = strength.MaxAttackCooldown,
            RequiredRank = rank,
            RecommendPotionCount = defaults.RecommendPotionCount,
            RecommendOilCount = defaults.RecommendOilCount,
            Level = defaults.Level,
        };
    }
}
