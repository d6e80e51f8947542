using MorvaneWorld.Combat;

namespace MorvaneWorld.Graphs;

/// <summary>Options of a scripted fight. Defaults come from the player's state and the catalogue.</summary>
public sealed record FightOptions
{
    /// <summary>The previous fight. Health, cooldowns and statistics are continued from it.</summary>
    public FightStep? Previous { get; init; }

    /// <summary>Whether the fight is reported with the end of the nest instead of on its own.</summary>
    public bool IsNestFight { get; init; }

    /// <summary>False keeps the music playing after a win, when another fight follows.</summary>
    public bool IsEndingFight { get; init; } = true;

    public bool IsEpic { get; init; }

    public bool ShouldPlayMusic { get; init; } = true;

    /// <summary>Defaults to true unless <see cref="Previous"/> is set, because these effects restore health.</summary>
    public bool? ApplyStartOptionalEffects { get; init; }

    public bool ShowFightTutorialOnStart { get; init; }

    public bool TutorialEnabled { get; init; }

    public TutorialMode TutorialMode { get; init; }

    public Out<float>? PlayerMaxHp { get; init; }

    public Out<float>? PlayerStartHp { get; init; }

    public Out<float>? PlayerSignsMaxCooldown { get; init; }

    public Out<float>? PlayerSignsStartCooldown { get; init; }

    public Out<float>? PlayerBombsMaxCooldown { get; init; }

    public Out<float>? PlayerBombsStartCooldown { get; init; }

    /// <summary>Asset names. Replaces the sword techniques that the player has unlocked.</summary>
    public IReadOnlyList<string>? SwordBrainPatches { get; init; }

    /// <summary>Asset names. Replaces the default patches of the fight settings.</summary>
    public IReadOnlyList<string>? PlayerBrainPatches { get; init; }

    /// <summary>Address of the monster's settings. Required for monsters that are not in the catalogue.</summary>
    public string? MonsterSettings { get; init; }

    /// <summary>Slug of the difficulty to display when the monster does not have its usual strength.</summary>
    public string? Danger { get; init; }

    public float? EnemyMaxHp { get; init; }

    public float? EnemyStartHp { get; init; }

    public float? EnemyDamage { get; init; }

    /// <summary>Multiplies the monster's usual damage, where <see cref="EnemyDamage"/> is not set.</summary>
    public float EnemyDamageFactor { get; init; } = 1;

    public int? EnemyDefense { get; init; }

    public float? EnemyMinCooldown { get; init; }

    public float? EnemyMaxCooldown { get; init; }

    public Out<IReadOnlyList<Vulnerability>>? EnemyVulnerabilities { get; init; }

    public Out<IReadOnlyList<CombatEffect>>? EnemyEffects { get; init; }

    /// <summary>Replaces the monster's health, damage, defence and cooldowns where they are set.</summary>
    public EnemyConditions StrengthOf(EnemyConditions usual) => usual with
    {
        MaxHP = EnemyMaxHp ?? usual.MaxHP,
        StartHP = EnemyStartHp ?? EnemyMaxHp ?? usual.StartHP,
        Damage = EnemyDamage ?? usual.Damage * EnemyDamageFactor,
        Defense = EnemyDefense ?? usual.Defense,
        MinAttackCooldown = EnemyMinCooldown ?? usual.MinAttackCooldown,
        MaxAttackCooldown = EnemyMaxCooldown ?? usual.MaxAttackCooldown,
    };
}
