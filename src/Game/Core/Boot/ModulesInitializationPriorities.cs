/*
 * Holds the numbers that modules return from IModule.Priority, which decide when the start-up
 * reaches them. As the start-up waits for one module before it starts the next, a module can build
 * on those with lower numbers. Keep the values distinct, since two equal ones would not say which
 * module goes first.
 */
namespace MorvaneWorld.Core;

/// <summary>The order in which modules start: lower first.</summary>
public static class ModulesInitializationPriorities
{
    public const int AddressableModule = 0;
    public const int SettingsModule = 10;
    public const int LanguageModule = 20;
    public const int DOXAModule = 30;
    /// <summary>
    /// Uses the gap between 30 and 40. The steps of ten let a module be added without renumbering
    /// the others.
    /// </summary>
    public const int AnalyticsModule = 35;
    public const int LoaderModule = 40;
    public const int AudioModule = 50;
    public const int PreGameConditionsModule = 60;
    public const int AmbientModule = 80;
    public const int SyncedTimeModule = 90;
    public const int ServerlessSyncedTime = 100;
    public const int AuthenticationModule = 110;
    public const int CrashlyticsModule = 120;
    public const int AccountDeletionModule = 125;
    public const int LocationModule = 130;
    public const int NetforgeClient = 140;
    public const int SynchronizationModule = 150;
    public const int InGameNotificationModule = 160;
    public const int DataManager = 170;
    public const int MapModule = 180;
    public const int VibrationModule = 190;
    public const int ShopStorageModule = 200;
    public const int SystemNotifications = 210;
    public const int DailyContractModule = 220;
    /// <summary>
    /// Comes after SyncedTimeModule (90) and SynchronizationModule (150); the stamp card compares
    /// days with the synced time and requests its progress through the synchronizer when it starts.
    /// </summary>
    public const int WeeklyContractModule = 230;
    public const int SeasonContractModule = 240;
    public const int PlayerData = 250;
    public const int PlayerStats = 255;
    public const int FactDatabase = 260;
    public const int ScreenSpaceFXController = 270;
    public const int RateGame = 280;
    public const int TimeScaleController = 290;
    public const int BatterySaver = 300;
    public const int PlayerModule = 310;
    public const int CameraModule = 320;
    public const int ShopKeeperModule = 330;
    public const int TransactionModulePriority = 340;
    public const int FriendsModule = 350;
    public const int EnviroModule = 360;
    public const int GUIModule = 370;
    public const int RewardsModule = 380;
    public const int ExpiringEffectModulePriority = 390;
    public const int PoiModule = 400;
    public const int MorvaneSensesModule = 410;
    public const int TargetCompassModule = 420;
    public const int WeatherModule = 430;
    public const int BehaviourGraphModule = 440;
    public const int StoryModule = 450;
    public const int Console = 460;
    public const int NewsModule = 470;
    public const int DeepLinkingModule = 480;
    /// <summary>
    /// The highest value, so a module with it starts after those with the other priorities listed
    /// here.
    /// </summary>
    public const int PostLoadingConditionsModule = 500;
}
