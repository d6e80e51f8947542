namespace MorvaneWorld.Data;

/// <summary>What the server may tune outside of fights.</summary>
public interface IGameConfigData
{
    /// <summary>Stamps on the weekly card.</summary>
    int WeeklyStampsMaxCount { get; }

    /// <summary>Places that one purchase adds to the bag.</summary>
    int EquipmentIncrement { get; }
    int SwordBasicDamage { get; }

    /// <summary>Metres within which the player reaches what stands on the map.</summary>
    float BasicInteractionRange { get; }
    float PlayerCloseRange { get; }

    /// <summary>Off the price of what is bought on the way into a fight.</summary>
    int AutoEquipDiscountPercentage { get; }
    int RecommendTier { get; }

    /// <summary>Experience for clearing a nest.</summary>
    int NestXP { get; }

    /// <summary>Nests that pay a bounty in one day.</summary>
    int NestDailyLimit { get; }

    /// <summary>Level from which nests are open to the player.</summary>
    int NestPlayerMinimalLevel { get; }

    /// <summary>Level at which the first offer of the shop is shown.</summary>
    int StartingBundleRecommendLevel { get; }

    /// <summary>Seconds between two warnings about driving.</summary>
    int DrivingWarningCooldown { get; }
    int DrivingWarningMinSamples { get; }

    /// <summary>In km/h, on average.</summary>
    int DrivingWarningMinSpeed { get; }
    int TutorialSummoningScrollId { get; }

    /// <summary>Percentage of starts whose requests are followed for statistics.</summary>
    int Granularity { get; }

    /// <summary>The most gold that selling ingredients brings in a day.</summary>
    int ResourcesInventorySellingDailyGoldLimit { get; }
    bool BenchmarkAnalyticsEventsActive { get; }
    int BenchmarkAnalyticsEventsHoursDayActive { get; }

    /// <summary>Size of the place around the player where summoned monsters appear, in metres.</summary>
    float LocalMonstersAuraDiameter { get; }
    float LocalMonstersMonsterSize { get; }
    float LocalMonstersPlayerSize { get; }

    /// <summary>When the terms last changed, in seconds since 1970. Who accepted earlier is asked again.</summary>
    long TermsOfServiceLastUpdate { get; }

    /// <summary>Whether the map shows real streets; without them nothing stands on it.</summary>
    bool UseGoogleMaps { get; }
    bool ShuttingDownPopup { get; }
}
