using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>The text under a damage number.</summary>
/// <param name="Style">The animator state that sets the number's colour and size.</param>
public sealed record DamageIndicatorAppend(string Term, string Style);

/// <summary>Settings of the fight HUD. Lengths are in UI units.</summary>
public sealed record EncounterUISettings
{
    public required IReadOnlyDictionary<HitType, DamageIndicatorAppend> Appends { get; init; }

    /// <summary>Captions of damage that was not dealt by a sword.</summary>
    public required IReadOnlyDictionary<Vulnerability.Type, DamageIndicatorAppend> DamageAppends { get; init; }

    public int DamageIndicatorPoolSize { get; init; } = 5;

    /// <summary>
    /// Start position of the finisher indicator, below the top of the screen. A random part of the value below is subtracted.
    /// </summary>
    public float FinisherIndicatorYOffset { get; init; } = 100;
    public float FinisherIndicatorYMaxPosition { get; init; } = 200;

    /// <summary>Remaining seconds of the monster's cooldown at which the warning is shown.</summary>
    public float ShowAttackWarningAtEnemyCooldown { get; init; } = 0.5f;
}
