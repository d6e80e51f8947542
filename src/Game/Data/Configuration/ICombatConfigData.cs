namespace MorvaneWorld.Data;

/// <summary>Fight settings that the server can change.</summary>
public interface ICombatConfigData : IConfigurable
{
    int SwordBasicDamage { get; }

    /// <summary>Damage multiplier of fast attacks.</summary>
    float GoodDamageMultiplier { get; }

    /// <summary>Damage multiplier of strong attacks.</summary>
    float PerfectDamageMultiplier { get; }

    /// <summary>Damage multiplier of a finisher in the wrong direction.</summary>
    float PoorComboDamageMultiplier { get; }

    /// <summary>Damage multiplier of a well-timed finisher.</summary>
    float PerfectComboDamageMultiplier { get; }

    /// <summary>Fraction of damage that a parry absorbs.</summary>
    float ParryDamageDamper { get; }
    float PerfectParryDamageDamper { get; }
    float DeflectDamageDamper { get; }

    /// <summary>Seconds between two bombs.</summary>
    float BombCooldown { get; }
    int AdrenalineGain { get; }

    /// <summary>Amount of adrenaline that starts the adrenaline rush.</summary>
    int AdrenalineMax { get; }
    int AdrenalineUnblockedLoss { get; }
    int AdrenalineParryLoss { get; }
    int AdrenalineShieldLoss { get; }
    int AdrenalinePerfectParryLoss { get; }
    float AdrenalineFastAttackGenerationMultiplier { get; }

    /// <summary>Seconds between two signs.</summary>
    float SignCastCooldown { get; }
    float TimeScaleValue { get; }

    /// <summary>Time limit for drawing a sign, in seconds.</summary>
    float WaitForDrawTime { get; }
    float PyromaniacDamageMultiplier { get; }

    /// <summary>Damage types are catalogue ids.</summary>
    int PyrraDamageType { get; }
    int PyrraDamage { get; }
    int VorthDamageType { get; }
    int VorthDamage { get; }
    int TesselDamageType { get; }
    int TesselDamage { get; }
}
