using MorvaneWorld.Combat;

namespace MorvaneWorld.Content.Combat;

/// <summary>The opponents and equipment of a fight in the <see cref="FightArena"/>. Items are given by catalogue id.</summary>
/// <param name="Level">Determines the player's skills, statistics and rank.</param>
public sealed record FightSetup(string Monster, int Level = 1)
{
    /// <summary>Null uses the starting sword that the monster is vulnerable to.</summary>
    public int? Sword { get; init; }

    public int? Armor { get; init; }

    public int? Bomb { get; init; }

    public int Bombs { get; init; } = 3;

    /// <summary>Active oils and potions.</summary>
    public IReadOnlyList<TimedItem> Consumed { get; init; } = [];

    /// <summary>Replaces the skills of the level.</summary>
    public IReadOnlyList<Skill>? Skills { get; init; }

    /// <summary>Changes the player's initial conditions, as graphs can do.</summary>
    public Func<PlayerConditions, PlayerConditions>? Adjust { get; init; }

    /// <summary>Changes the monster's initial conditions: health, damage, family or vulnerabilities.</summary>
    public Func<EnemyConditions, EnemyConditions>? AdjustEnemy { get; init; }

    public bool IsEpic { get; init; }

    public bool ShouldPlayMusic { get; init; } = true;
}
