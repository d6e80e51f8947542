using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>How a scripted fight differs from an ordinary one. What is left out comes from the player's state and the catalogue.</summary>
public sealed record FightOptions
{
    /// <summary>The fight before this one. Health, cooldowns and statistics carry over from it.</summary>
    public FightStep? Previous { get; init; }

    /// <summary>The server hears of it with the end of the nest, not by itself.</summary>
    public bool IsNestFight { get; init; }

    /// <summary>False keeps the music playing after a win, for the fight that follows.</summary>
    public bool IsEndingFight { get; init; } = true;

    public bool IsEpic { get; init; }

    public bool ShouldPlayMusic { get; init; } = true;

    /// <summary>By default only in a fight without a <see cref="Previous"/> one: these effects fill up the health.</summary>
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

    /// <summary>Asset names, in place of the moves that the player's skills have unlocked.</summary>
    public IReadOnlyList<string>? SwordBrainPatches { get; init; }

    /// <summary>Asset names, in place of the patches of the fight settings.</summary>
    public IReadOnlyList<string>? PlayerBrainPatches { get; init; }

    /// <summary>The address of the monster's settings. Required for a monster that the catalogue lacks.</summary>
    public string? MonsterSettings { get; init; }

    public float? EnemyMaxHp { get; init; }

    public float? EnemyStartHp { get; init; }

    public float? EnemyDamage { get; init; }

    public int? EnemyDefense { get; init; }

    public float? EnemyMinCooldown { get; init; }

    public float? EnemyMaxCooldown { get; init; }

    public Out<IReadOnlyList<Vulnerability>>? EnemyVulnerabilities { get; init; }

    public Out<IReadOnlyList<CombatEffect>>? EnemyEffects { get; init; }
}
