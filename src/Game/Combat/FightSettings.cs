using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Settings common to all fights. Times are in seconds.</summary>
public sealed record FightSettings
{
    public required ColorGradingSettings ColorGradingSettings { get; init; }

    public required DefaultMonsterDifficulties DefaultMonsterDifficulties { get; init; }

    public required SwordSettings SwordSettings { get; init; }

    public required SignsSettings SignsSettings { get; init; }

    public BombSettings BombSettings { get; init; } = new();

    public SwipeSettings SwipeSettings { get; init; } = new();

    public EnemySettings EnemySettings { get; init; } = new();

    public ImpactSettings Impacts { get; init; } = new();

    public PlayerSettings PlayerSettings { get; init; } = new();

    public FinisherSettings FinisherSettings { get; init; } = new();

    /// <summary>Templates that first appear during a fight. Their shaders are compiled while the fight is prepared.</summary>
    public IReadOnlyList<Template> WarmUp { get; init; } = [];

    /// <summary>Default patches of the player's brain, for graphs that name none.</summary>
    public IReadOnlyList<BrainPatch> Patches { get; init; } = [];

    /// <summary>Idle time after which the help is shown.</summary>
    public float ShowHelpDelay { get; init; } = 8;

    public float ShowHelpInTutorialDelay { get; init; } = 2;

    /// <summary>Real time between a hit and its damage number, streak and flash.</summary>
    public float HitInfoDelay { get; init; } = 0.1f;
}

public sealed record EnemySettings
{
    /// <summary>In AR the sword is lowered while the angle between the monster and the view direction exceeds this many degrees.</summary>
    public float InSightAngle { get; init; } = 35;

    /// <summary>Minimum chance that a fast attack makes the monster twitch.</summary>
    public float MinFastOneFrameAnimationChance { get; init; } = 0.3f;

    /// <summary>Reduction of the twitch chance after each twitch.</summary>
    public float OneFrameChanceDrop { get; init; } = 0.2f;

    public float FinisherAnimationDelay { get; init; } = 0.16f;

    public float StrongHitAnimationDelay { get; init; } = 0.08f;

    /// <summary>Minimum time from the start of a finisher to the monster's next hit, in scaled seconds.</summary>
    public float FinisherStagger { get; init; } = 2.2f;
}

/// <summary>In real seconds. <see cref="Duration"/> is the ideal moment, in the middle of the window.</summary>
public sealed record FinisherSettings(float Duration = 1.2f, float WindowDuration = 0.4f, float EndOffsetDuration = 0.5f);

/// <param name="Hp">The player's default health.</param>
public sealed record PlayerSettings(float Hp = 300);
