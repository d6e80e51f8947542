using MorvaneWorld.Combat;
using MorvaneWorld.Data;

namespace MorvaneWorld.Content.Combat;

/// <summary>The opponents and equipment of a fight in the <see cref="FightArena"/>. Items are given by catalogue id.</summary>
/// <param name="Level">Gives the player the skills, statistics and rank that their path has brought until then.</param>
public sealed record Bout(string Monster, int Level = 1)
{
    /// <summary>Without one, the starting sword that the monster is weak to.</summary>
    public int? Sword { get; init; }

    public int? Armor { get; init; }

    public int? Bomb { get; init; }

    public int Bombs { get; init; } = 3;

    /// <summary>Oils and potions that work on the player.</summary>
    public IReadOnlyList<TimedItem> Consumed { get; init; } = [];

    /// <summary>Instead of those of the level.</summary>
    public IReadOnlyList<Skill>? Skills { get; init; }

    /// <summary>Changes what the player begins with, as a graph might.</summary>
    public Func<PlayerConditions, PlayerConditions>? Adjust { get; init; }

    /// <summary>Likewise for the monster: its health, damage, family or weaknesses.</summary>
    public Func<EnemyConditions, EnemyConditions>? AdjustEnemy { get; init; }

    public bool IsEpic { get; init; }

    public bool ShouldPlayMusic { get; init; } = true;
}
