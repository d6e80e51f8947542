namespace MorvaneWorld.Core;

/// <summary>Priorities of queued windows. The highest is shown first.</summary>
public static class WindowsPriorities
{
    public const int Customization = 300;
    public const int StaySafe = 120;
    public const int News = 110;
    public const int CombatSummary = 90;
    public const int TrophyOnly = 80;
    public const int QuestCompleted = 70;
    public const int LevelUp = 60;
    public const int NestAvailable = 55;
    public const int StartingBundle = 55;
    public const int Achievement = 50;
    public const int FtuxOnboarding = 40;
    public const int NewsHub = 30;
    public const int DefaultPriority = 0;
    public const int CurrencyOffer = -5;
    public const int LOGIN = -100;

    /// <summary>Rewards for the monsters of a nest, in the order of the fights, before most other windows.</summary>
    public static IReadOnlyList<int> NEST_MONSTERS_PRIORITIES { get; } = [102, 101, 100];
}
