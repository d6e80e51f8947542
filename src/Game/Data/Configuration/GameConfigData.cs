/*
 * Holds general game settings, which start with built-in defaults and are replaced when Load
 * passes the server's texts to SetIn. Console commands write to some of the same properties, so
 * the latest write wins, whether it came from a command or from Load.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MorvaneWorld.Data;

/// <summary>Contains default values, so that the game runs before the server's data has loaded.</summary>
public sealed class GameConfigData : IGameConfigData, IConfigurable
{
    public int WeeklyStampsMaxCount { get; private set; } = 5;
    /// <summary>
    /// Starts at 0, having no initializer, so readers must cope with 0 before the configuration
    /// arrives.
    /// </summary>
    [JsonPropertyName("inventoryIncrement")] public int EquipmentIncrement { get; private set; }
    public int SwordBasicDamage { get; private set; } = 75;
    public float BasicInteractionRange { get; private set; } = 67.5f;
    public float PlayerCloseRange { get; private set; } = 67.5f;
    public int AutoEquipDiscountPercentage { get; private set; }
    [JsonPropertyName("recommendedTier")] public int RecommendTier { get; private set; } = 3;
    /// <summary>
    /// The attribute is needed because camel case alone would turn NestXP into nestXP, not into the
    /// key nestClearingExp.
    /// </summary>
    [JsonPropertyName("nestClearingExp")] public int NestXP { get; private set; } = 500;
    public int SummoningScrollReuseTime { get; private set; } = 500;
    public int SummoningScrollMonstersDespawnTime { get; private set; } = 500;
    public int NestDailyLimit { get; private set; } = 3;
    public int NestPlayerMinimalLevel { get; private set; } = 10;
    /// <summary>
    /// Has no setter, so unlike its neighbours it stays 3 whatever the configuration contains.
    /// </summary>
    public int StartingBundleRecommendLevel => 3;
    public int DrivingWarningCooldown { get; private set; } = 60;
    public int DrivingWarningMinSamples { get; private set; } = 10;
    public int DrivingWarningMinSpeed { get; private set; } = 30;
    public int TutorialSummoningScrollId { get; private set; } = 1;
    public int Granularity { get; private set; } = 10;
    /// <summary>
    /// Separate from BombCooldown in CombatConfigData, whose default is 3. Loading one object does
    /// not change the other.
    /// </summary>
    public float BombCooldown { get; private set; } = 10;
    public int ResourcesInventorySellingDailyGoldLimit { get; private set; } = 75;
    public bool BenchmarkAnalyticsEventsActive { get; private set; }
    public int BenchmarkAnalyticsEventsHoursDayActive { get; private set; } = 12;
    public float LocalMonstersAuraDiameter { get; private set; } = 126;
    public float LocalMonstersMonsterSize { get; private set; } = 14;
    public float LocalMonstersPlayerSize { get; private set; } = 7;
    public long TermsOfServiceLastUpdate { get; private set; } = 1626825600;
    public bool UseGoogleMaps { get; private set; }
    public bool ShuttingDownPopup { get; private set; } = true;

    /// <summary>
    /// The policy derives keys from property names, so NestDailyLimit corresponds to
    /// nestDailyLimit. Renaming a property without a JsonPropertyName therefore also changes its
    /// key.
    /// </summary>
    public void Load(IReadOnlyDictionary<string, string> configuration) => configuration.SetIn(this, JsonNamingPolicy.CamelCase);

    /// <summary>
    /// Changes only the value in memory, and a later Load can replace it. The number is stored as
    /// given, without a range check.
    /// </summary>
    [Command("SetAuraDiameter", "Sets Local Monsters aura diameter.")]
    public void SetAuraDiameter(float diameter) => LocalMonstersAuraDiameter = diameter;

    /// <summary>
    /// Stores the number unconverted in LocalMonstersMonsterSize, which starts at 14.
    /// </summary>
    [Command("SetMonsterRadius", "Sets Local Monsters monster radius.")]
    public void SetMonsterRadius(float radius) => LocalMonstersMonsterSize = radius;

    /// <summary>
    /// Stores the number unconverted in LocalMonstersPlayerSize, which starts at 7.
    /// </summary>
    [Command("SetPlayerRadius", "Sets Local Monsters player radius.")]
    public void SetPlayerRadius(float radius) => LocalMonstersPlayerSize = radius;
}
