namespace MorvaneWorld.Data;

/// <summary>What the server may tune about fights.</summary>
public interface ICombatConfigData : IConfigurable
{
    int SwordBasicDamage { get; }

    /// <summary>For fast attacks.</summary>
    float GoodDamageMultiplier { get; }

    /// <summary>For strong attacks.</summary>
    float PerfectDamageMultiplier { get; }

    /// <summary>For a finisher in the wrong direction.</summary>
    float PoorComboDamageMultiplier { get; }

    /// <summary>For a proper finisher.</summary>
    float PerfectComboDamageMultiplier { get; }

    /// <summary>The part of a blow that a parry takes away.</summary>
    float ParryDamageDamper { get; }
    float PerfectParryDamageDamper { get; }
    float DeflectDamageDamper { get; }

    /// <summary>Seconds between two bombs.</summary>
    float BombCooldown { get; }
    int AdrenalineGain { get; }

    /// <summary>When this much is gathered, the rush begins.</summary>
    int AdrenalineMax { get; }
    int AdrenalineUnblockedLoss { get; }
    int AdrenalineParryLoss { get; }
    int AdrenalineShieldLoss { get; }
    int AdrenalinePerfectParryLoss { get; }
    float AdrenalineFastAttackGenerationMultiplier { get; }

    /// <summary>Seconds between two signs.</summary>
    float SignCastCooldown { get; }
    float TimeScaleValue { get; }

    /// <summary>Seconds in which a sign has to be drawn.</summary>
    float WaitForDrawTime { get; }
    float PyromaniacDamageMultiplier { get; }

    /// <summary>The damage types are numbers of the catalogue.</summary>
    int PyrraDamageType { get; }
    int PyrraDamage { get; }
    int VorthDamageType { get; }
    int VorthDamage { get; }
    int TesselDamageType { get; }
    int TesselDamage { get; }
}
