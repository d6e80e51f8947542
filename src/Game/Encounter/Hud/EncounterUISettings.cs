using MorvaneWorld.Combat;
using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

/// <summary>The word under a damage number.</summary>
/// <param name="Style">The state of the number's animator that gives it its colour and size.</param>
public sealed record DamageCaption(string Term, string Style);

/// <summary>Lengths are units of the UI.</summary>
public sealed record EncounterUISettings
{
    public required IReadOnlyDictionary<HitType, DamageCaption> Appends { get; init; }

    /// <summary>For hits that no sword has dealt.</summary>
    public required IReadOnlyDictionary<Vulnerability.Type, DamageCaption> DamageAppends { get; init; }

    public int DamageIndicatorPoolSize { get; init; } = 5;

    /// <summary>The finisher mark starts this far below the top of the screen, and up to the maximum higher.</summary>
    public float FinisherIndicatorYOffset { get; init; } = 100;
    public float FinisherIndicatorYMaxPosition { get; init; } = 200;

    /// <summary>Seconds of the monster's cooldown that are left when the warning plays.</summary>
    public float ShowAttackWarningAtEnemyCooldown { get; init; } = 0.5f;
}
