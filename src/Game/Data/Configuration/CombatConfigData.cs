/*
 * Holds the fight settings, each starting with a built-in default that applies until Load hands
 * the server's texts to SetIn. The setters are private, so other classes can only read the values.
 * JsonPropertyName carries the server's key where it differs from the property's name.
 */
using System.Text.Json.Serialization;

namespace MorvaneWorld.Data;

public sealed class CombatConfigData : ICombatConfigData
{
    public int SwordBasicDamage { get; private set; } = 75;
    /// <summary>
    /// With the defaults, the multiplier of a fast attack is half that of a strong one, 0.5 against
    /// 1.
    /// </summary>
    public float GoodDamageMultiplier { get; private set; } = 0.5f;
    public float PerfectDamageMultiplier { get; private set; } = 1;
    public float PoorComboDamageMultiplier { get; private set; } = 2;
    public float PerfectComboDamageMultiplier { get; private set; } = 3;
    /// <summary>
    /// A fraction, not a percentage: at 0.3, a parry absorbs 30 of 100 damage.
    /// </summary>
    public float ParryDamageDamper { get; private set; } = 0.3f;
    public float PerfectParryDamageDamper { get; private set; } = 0.6f;
    public float DeflectDamageDamper { get; private set; } = 0.6f;
    /// <summary>
    /// Independent of the setting of the same name in GameConfigData, which has its own default of
    /// 10.
    /// </summary>
    public float BombCooldown { get; private set; } = 3;
    public int AdrenalineGain { get; private set; } = 20;
    /// <summary>
    /// With the defaults, five full gains of 20 reach this amount.
    /// </summary>
    public int AdrenalineMax { get; private set; } = 100;
    public int AdrenalineUnblockedLoss { get; private set; } = 100;
    /// <summary>
    /// Has no initializer, so the loss is 0 unless the configuration sets it.
    /// </summary>
    public int AdrenalineParryLoss { get; private set; }
    [JsonPropertyName("AdrenalineShieldedLoss")] public int AdrenalineShieldLoss { get; private set; }
    public int AdrenalinePerfectParryLoss { get; private set; }
    public float AdrenalineFastAttackGenerationMultiplier { get; private set; } = 0.5f;
    public float SignCastCooldown { get; private set; } = 8;
    public float TimeScaleValue { get; private set; } = 1;
    public float WaitForDrawTime { get; private set; } = 4;
    public float PyromaniacDamageMultiplier { get; private set; } = 0.33f;
    [JsonPropertyName("PyrraSignDamageType")] public int PyrraDamageType { get; private set; } = 1;
    [JsonPropertyName("PyrraSignDamageValue")] public int PyrraDamage { get; private set; } = 275;
    [JsonPropertyName("VorthSignDamageType")] public int VorthDamageType { get; private set; } = 4;
    [JsonPropertyName("VorthSignDamageValue")] public int VorthDamage { get; private set; } = 235;
    [JsonPropertyName("TesselSignDamageType")] public int TesselDamageType { get; private set; } = 7;
    [JsonPropertyName("TesselSignDamageValue")] public int TesselDamage { get; private set; } = 800;

    /// <summary>
    /// Passes no naming policy, whereas GameConfigData asks for camel case.
    /// </summary>
    public void Load(IReadOnlyDictionary<string, string> configuration) => configuration.SetIn(this);
}
