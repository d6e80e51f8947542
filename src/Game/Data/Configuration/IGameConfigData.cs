namespace MorvaneWorld.Data;

/// <summary>General game settings that the server can change.</summary>
public interface IGameConfigData
{
    /// <summary>Number of stamps on the weekly card.</summary>
    int WeeklyStampsMaxCount { get; }

    /// <summary>Number of inventory slots per purchase.</summary>
    int EquipmentIncrement { get; }
    int SwordBasicDamage { get; }

    /// <summary>Interaction distance on the map, in metres.</summary>
    float BasicInteractionRange { get; }
    float PlayerCloseRange { get; }

    /// <summary>Discount on items that are bought during the preparation of a fight.</summary>
    int AutoEquipDiscountPercentage { get; }
    int RecommendTier { get; }

    /// <summary>Experience for clearing a nest.</summary>
    int NestXP { get; }

    /// <summary>Number of nests per day that grant a reward.</summary>
    int NestDailyLimit { get; }

    int NestPlayerMinimalLevel { get; }

    /// <summary>Level at which the shop's first offer is shown.</summary>
    int StartingBundleRecommendLevel { get; }

    /// <summary>Seconds between two warnings about driving.</summary>
    int DrivingWarningCooldown { get; }
    int DrivingWarningMinSamples { get; }

    /// <summary>Average speed in km/h that triggers the warning.</summary>
    int DrivingWarningMinSpeed { get; }
    int TutorialSummoningScrollId { get; }

    /// <summary>Percentage of sessions for which request statistics are collected.</summary>
    int Granularity { get; }

    /// <summary>Maximum gold per day from selling ingredients.</summary>
    int ResourcesInventorySellingDailyGoldLimit { get; }
    bool BenchmarkAnalyticsEventsActive { get; }
    int BenchmarkAnalyticsEventsHoursDayActive { get; }

    /// <summary>Diameter of the area around the player in which summoned monsters appear, in metres.</summary>
    float LocalMonstersAuraDiameter { get; }
    float LocalMonstersMonsterSize { get; }
    float LocalMonstersPlayerSize { get; }

    /// <summary>Time of the last change of the terms, in seconds since 1970. Players who accepted earlier must accept again.</summary>
    long TermsOfServiceLastUpdate { get; }

    /// <summary>Whether the map shows real streets. Without them it contains no objects.</summary>
    bool UseGoogleMaps { get; }
    bool ShuttingDownPopup { get; }
}
