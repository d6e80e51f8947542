using MorvaneWorld.Poi;

namespace MorvaneWorld.Combat;

/// <summary>The opponents of a fight and their initial state.</summary>
public sealed record FightConditions(EnemyConditions EnemyConditions, PlayerConditions PlayerConditions);

public abstract record CharacterConditions
{
    public required float MaxHP { get; init; }

    public required float StartHP { get; init; }

    /// <summary>Damage of a complete monster attack. The player's damage comes from their statistics.</summary>
    public float Damage { get; init; }
}

/// <summary>Cooldowns are in seconds.</summary>
public sealed record PlayerConditions : CharacterConditions
{
    public required IFightEquipment FightEquipment { get; init; }

    public IReadOnlyList<BrainPatch> Patches { get; init; } = [];

    public IReadOnlyList<BrainPatch> SwordPatches { get; init; } = [];

    /// <summary>False when health carries over from an earlier fight, because these effects would restore it.</summary>
    public bool ApplyStartOptionalEffects { get; init; } = true;

    public float SignsStartCooldown { get; init; }

    public float SignsMaxCooldown { get; init; }

    public float BombsStartCooldown { get; init; }

    public float BombsMaxCooldown { get; init; }
}

public sealed record EnemyConditions : CharacterConditions
{
    /// <summary>The monster's id in the catalogue.</summary>
    public required int ID { get; init; }

    public required string Slug { get; init; }

    public string Name { get; init; } = "";

    public required Family Family { get; init; }

    public required MonsterSettings Settings { get; init; }

    public required Difficulty DifficultySettings { get; init; }

    /// <summary>How dangerous the monster is for this player.</summary>
    public Difficulty? Danger { get; init; }

    public IReadOnlyList<Vulnerability> Vulnerabilities { get; init; } = [];

    public IReadOnlyList<CombatEffect> Effects { get; init; } = [];

    /// <summary>Minimum seconds between the last hit of an attack and the first hit of the next.</summary>
    public float MinAttackCooldown { get; init; }

    public float MaxAttackCooldown { get; init; }

    /// <summary>Reduction of steel and silver damage, in percent.</summary>
    public int Defense { get; init; }

    /// <summary>Creates the conditions of a catalogue monster with full health.</summary>
    public static EnemyConditions Of(Monster monster, MonsterDifficulty strength) => new()
    {
        ID = monster.Id,
        Slug = monster.Slug,
        Name = monster.Name,
        Family = monster.Family,
        Settings = monster.Settings ?? new MonsterSettings(),
        DifficultySettings = monster.DifficultySettings,
        Vulnerabilities = monster.Vulnerabilities,
        MaxHP = strength.Health,
        StartHP = strength.Health,
        Damage = strength.Attack,
        Defense = strength.Defense,
        MinAttackCooldown = strength.MinSpeed,
        MaxAttackCooldown = strength.MaxSpeed,
    };
}
