using MorvaneWorld.Core;
using MorvaneWorld.Data;

namespace MorvaneWorld.Ui;

/// <param name="Items">What has grown with the level, and by how much.</param>
public sealed record LevelUpWindowData(int Level, IReadOnlyList<(BasicStat Stat, int Amount)> Items) : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => WindowsPriorities.LevelUp;
}

public sealed record AchievementWindowData(TrophyObtained Trophy) : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => WindowsPriorities.Achievement;
}

/// <summary>Unpacks what the player has just been given.</summary>
public sealed record ItemClaimWindowData(Pack Pack, IReadOnlyList<(Item Item, int Amount)> Items, bool BigOpenSfx) : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => WindowsPriorities.DefaultPriority;
}

/// <summary>Tells that nests are open to the player from now on.</summary>
public sealed record NestAvailableData : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => true;

    public int Priority => WindowsPriorities.NestAvailable;
}
