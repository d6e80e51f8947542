using MorvaneWorld.Poi;

namespace MorvaneWorld.Encounter;

/// <summary>Rewards of a won fight.</summary>
public sealed record SummaryRewardInfo
{
    /// <summary>Soft currency. Only nests grant it.</summary>
    public int Gold { get; init; }
    public int SlainEnemiesExp { get; init; }
    public int OilExp { get; init; }
    public int TimeExp { get; init; }
    public int CritExp { get; init; }
    public int PerfectParryExp { get; init; }
    public int FirstTimeExp { get; init; }
    public int NestBonusExp { get; init; }
    public int BoostsExp { get; init; }
    public int TotalExp => SlainEnemiesExp + OilExp + TimeExp + CritExp + PerfectParryExp + FirstTimeExp + NestBonusExp + BoostsExp;

    /// <summary>One entry per unit won.</summary>
    public IReadOnlyList<Ingredient> Loot { get; init; } = [];
    public Pack? FriendPack { get; init; }

    /// <summary>Whether the player got no loot because the bag was full.</summary>
    public bool IsLootLost { get; init; }

    public override string ToString() =>
        $"SummaryRewardInfo: TotalExp={TotalExp}, FriendPack={FriendPack}, Loot={string.Join(", ", Loot.Select(item => item.Slug))}";
}

/// <summary>The defeated monster. Its names are already localised.</summary>
public sealed record SummaryMonsterInfo(string Name, string DifficultyName, string TrophyAddress, RaritySettings? RaritySettings)
{
    public SummaryMonsterInfo(string name, string trophyAddress) : this(name, "", trophyAddress, null)
    {
    }

    public static SummaryMonsterInfo Of(Monster monster) =>
        new(monster.Name, monster.DifficultySettings.Name, monster.Settings?.TrophyImageAddress ?? "", monster.RaritySettings);

    public override string ToString() =>
        $"SummaryMonsterInfo: Name={Name}, Difficulty={DifficultyName}, TrophyAddress={TrophyAddress}, Rarity={RaritySettings?.Slug}";
}

/// <summary>Content of a window that shows a defeated monster's trophy.</summary>
public abstract class TrophyContent(SummaryMonsterInfo monster, bool playSfx, int priority) : IWindowContent
{
    public bool ShowableDuringEnviro => false;
    public bool IgnoreDiscard => false;
    public int Priority => priority;
    public SummaryMonsterInfo Monster => monster;

    /// <summary>Reset after the win sound was played.</summary>
    public bool PlaySfx { get; set; } = playSfx;
}

/// <summary>For the first victory over a monster type that has no reward window.</summary>
public sealed class TrophyOnlyWindowData(SummaryMonsterInfo monster, bool playSfx, int priority)
    : TrophyContent(monster, playSfx, priority);

/// <summary>Content of the win window after a fight on the map.</summary>
public class CombatWinData(SummaryMonsterInfo monster, SummaryRewardInfo rewards, bool showTrophy, bool playSfx, int priority)
    : TrophyContent(monster, playSfx, priority)
{
    public SummaryRewardInfo Rewards => rewards;
    public bool ShowTrophy => showTrophy;

    public override string ToString() =>
        $"CombatWinData: Priority={Priority}, ShowTrophy={ShowTrophy}, PlaySfx={PlaySfx}, {Monster}, {Rewards}";
}

/// <summary>Content of the win window after clearing a nest.</summary>
public sealed class NestWinData(SummaryMonsterInfo monster, SummaryRewardInfo rewards, bool showTrophy, bool playSfx, int priority)
    : CombatWinData(monster, rewards, showTrophy, playSfx, priority);
