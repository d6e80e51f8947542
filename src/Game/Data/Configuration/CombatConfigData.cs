namespace MorvaneWorld.Data;

public sealed class CombatConfigData : ICombatConfigData
{
    public int SwordBasicDamage { get; private set; } = 75;
    public float GoodDamageMultiplier { get; private set; } = 0.5f;
    public float PerfectDamageMultiplier { get; private set; } = 1;
    public float PoorComboDamageMultiplier { get; private set; } = 2;
    public float PerfectComboDamageMultiplier { get; private set; } = 3;
    public float ParryDamageDamper { get; private set; } = 0.3f;
    public float PerfectParryDamageDamper { get; private set; } = 0.6f;
    public float DeflectDamageDamper { get; private set; } = 0.6f;
    public float BombCooldown { get; private set; } = 3;
    public int AdrenalineGain { get; private set; } = 20;
    public int AdrenalineMax { get; private set; } = 100;
    public int AdrenalineUnblockedLoss { get; private set; } = 100;
    public int AdrenalineParryLoss { get; private set; }
    public int AdrenalineShieldLoss { get; private set; }
    public int AdrenalinePerfectParryLoss { get; private set; }
    public float AdrenalineFastAttackGenerationMultiplier { get; private set; } = 0.5f;
    public float SignCastCooldown { get; private set; } = 8;
    public float TimeScaleValue { get; private set; } = 1;
    public float WaitForDrawTime { get; private set; } = 4;
    public float PyromaniacDamageMultiplier { get; private set; } = 0.33f;
    public int PyrraDamageType { get; private set; } = 1;
    public int PyrraDamage { get; private set; } = 275;
    public int VorthDamageType { get; private set; } = 4;
    public int VorthDamage { get; private set; } = 235;
    public int TesselDamageType { get; private set; } = 7;
    public int TesselDamage { get; private set; } = 800;

    public void Load(IReadOnlyDictionary<string, string> configuration)
    {
        SwordBasicDamage = configuration.Int("SwordBasicDamage", SwordBasicDamage);
        GoodDamageMultiplier = configuration.Float("GoodDamageMultiplier", GoodDamageMultiplier);
        PerfectDamageMultiplier = configuration.Float("PerfectDamageMultiplier", PerfectDamageMultiplier);
        PoorComboDamageMultiplier = configuration.Float("PoorComboDamageMultiplier", PoorComboDamageMultiplier);
        PerfectComboDamageMultiplier = configuration.Float("PerfectComboDamageMultiplier", PerfectComboDamageMultiplier);
        ParryDamageDamper = configuration.Float("ParryDamageDamper", ParryDamageDamper);
        PerfectParryDamageDamper = configuration.Float("PerfectParryDamageDamper", PerfectParryDamageDamper);
        DeflectDamageDamper = configuration.Float("DeflectDamageDamper", DeflectDamageDamper);
        BombCooldown = configuration.Float("BombCooldown", BombCooldown);
        AdrenalineGain = configuration.Int("AdrenalineGain", AdrenalineGain);
        AdrenalineMax = configuration.Int("AdrenalineMax", AdrenalineMax);
        AdrenalineUnblockedLoss = configuration.Int("AdrenalineUnblockedLoss", AdrenalineUnblockedLoss);
        AdrenalineParryLoss = configuration.Int("AdrenalineParryLoss", AdrenalineParryLoss);
        AdrenalineShieldLoss = configuration.Int("AdrenalineShieldedLoss", AdrenalineShieldLoss);
        AdrenalinePerfectParryLoss = configuration.Int("AdrenalinePerfectParryLoss", AdrenalinePerfectParryLoss);
        AdrenalineFastAttackGenerationMultiplier =
            configuration.Float("AdrenalineFastAttackGenerationMultiplier", AdrenalineFastAttackGenerationMultiplier);
        SignCastCooldown = configuration.Float("SignCastCooldown", SignCastCooldown);
        TimeScaleValue = configuration.Float("TimeScaleValue", TimeScaleValue);
        WaitForDrawTime = configuration.Float("WaitForDrawTime", WaitForDrawTime);
        PyromaniacDamageMultiplier = configuration.Float("PyromaniacDamageMultiplier", PyromaniacDamageMultiplier);
        PyrraDamageType = configuration.Int("PyrraSignDamageType", PyrraDamageType);
        PyrraDamage = configuration.Int("PyrraSignDamageValue", PyrraDamage);
        VorthDamageType = configuration.Int("VorthSignDamageType", VorthDamageType);
        VorthDamage = configuration.Int("VorthSignDamageValue", VorthDamage);
        TesselDamageType = configuration.Int("TesselSignDamageType", TesselDamageType);
        TesselDamage = configuration.Int("TesselSignDamageValue", TesselDamage);
    }
}
