using MorvaneWorld.Core;

namespace MorvaneWorld.Data;

/// <summary>Contains default values, so that the game runs before the server's data has loaded.</summary>
public sealed class GameConfigData : IGameConfigData, IConfigurable
{
    public int WeeklyStampsMaxCount { get; private set; } = 5;
    public int EquipmentIncrement { get; private set; }
    public int SwordBasicDamage { get; private set; } = 75;
    public float BasicInteractionRange { get; private set; } = 67.5f;
    public float PlayerCloseRange { get; private set; } = 67.5f;
    public int AutoEquipDiscountPercentage { get; private set; }
    public int RecommendTier { get; private set; } = 3;
    public int NestXP { get; private set; } = 500;
    public int SummoningScrollReuseTime { get; private set; } = 500;
    public int SummoningScrollMonstersDespawnTime { get; private set; } = 500;
    public int NestDailyLimit { get; private set; } = 3;
    public int NestPlayerMinimalLevel { get; private set; } = 10;
    public int StartingBundleRecommendLevel => 3;
    public int DrivingWarningCooldown { get; private set; } = 60;
    public int DrivingWarningMinSamples { get; private set; } = 10;
    public int DrivingWarningMinSpeed { get; private set; } = 30;
    public int TutorialSummoningScrollId { get; private set; } = 1;
    public int Granularity { get; private set; } = 10;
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

    public void Load(IReadOnlyDictionary<string, string> configuration)
    {
        WeeklyStampsMaxCount = configuration.Int("weeklyStampsMaxCount", WeeklyStampsMaxCount);
        EquipmentIncrement = configuration.Int("inventoryIncrement", EquipmentIncrement);
        SwordBasicDamage = configuration.Int("swordBasicDamage", SwordBasicDamage);
        BasicInteractionRange = configuration.Float("basicInteractionRange", BasicInteractionRange);
        PlayerCloseRange = configuration.Float("playerCloseRange", PlayerCloseRange);
        AutoEquipDiscountPercentage = configuration.Int("autoEquipDiscountPercentage", AutoEquipDiscountPercentage);
        RecommendTier = configuration.Int("recommendedTier", RecommendTier);
        NestXP = configuration.Int("nestClearingExp", NestXP);
        SummoningScrollReuseTime = configuration.Int("summoningScrollReuseTime", SummoningScrollReuseTime);
        SummoningScrollMonstersDespawnTime = configuration.Int("summoningScrollMonstersDespawnTime", SummoningScrollMonstersDespawnTime);
        NestDailyLimit = configuration.Int("nestDailyLimit", NestDailyLimit);
        NestPlayerMinimalLevel = configuration.Int("nestPlayerMinimalLevel", NestPlayerMinimalLevel);
        DrivingWarningCooldown = configuration.Int("drivingWarningCooldown", DrivingWarningCooldown);
        DrivingWarningMinSamples = configuration.Int("drivingWarningMinSamples", DrivingWarningMinSamples);
        DrivingWarningMinSpeed = configuration.Int("drivingWarningMinSpeed", DrivingWarningMinSpeed);
        TutorialSummoningScrollId = configuration.Int("tutorialSummoningScrollId", TutorialSummoningScrollId);
        Granularity = configuration.Int("granularity", Granularity);
        BombCooldown = configuration.Float("bombCooldown", BombCooldown);
        ResourcesInventorySellingDailyGoldLimit =
            configuration.Int("resourcesInventorySellingDailyGoldLimit", ResourcesInventorySellingDailyGoldLimit);
        BenchmarkAnalyticsEventsActive = configuration.Flag("benchmarkAnalyticsEventsActive", BenchmarkAnalyticsEventsActive);
        BenchmarkAnalyticsEventsHoursDayActive =
            configuration.Int("benchmarkAnalyticsEventsHoursDayActive", BenchmarkAnalyticsEventsHoursDayActive);
        LocalMonstersAuraDiameter = configuration.Float("localMonstersAuraDiameter", LocalMonstersAuraDiameter);
        LocalMonstersMonsterSize = configuration.Float("localMonstersMonsterSize", LocalMonstersMonsterSize);
        LocalMonstersPlayerSize = configuration.Float("localMonstersPlayerSize", LocalMonstersPlayerSize);
        TermsOfServiceLastUpdate = configuration.Long("termsOfServiceLastUpdate", TermsOfServiceLastUpdate);
        UseGoogleMaps = configuration.Flag("useGoogleMaps", UseGoogleMaps);
        ShuttingDownPopup = configuration.Flag("shuttingDownPopup", ShuttingDownPopup);
    }

    [Command("SetAuraDiameter", "Sets Local Monsters aura diameter.")]
    public void SetAuraDiameter(float diameter) => LocalMonstersAuraDiameter = diameter;

    [Command("SetMonsterRadius", "Sets Local Monsters monster radius.")]
    public void SetMonsterRadius(float radius) => LocalMonstersMonsterSize = radius;

    [Command("SetPlayerRadius", "Sets Local Monsters player radius.")]
    public void SetPlayerRadius(float radius) => LocalMonstersPlayerSize = radius;
}
