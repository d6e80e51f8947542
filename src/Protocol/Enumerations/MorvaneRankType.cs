namespace MorvaneWorld.Protocol;

/// <summary>The player's rank, which determines the strength of monsters and the size of rewards.</summary>
public enum MorvaneRankType
{
    Zero = 0,
    Novice = 1,
    Seasoned = 2,
    Expert = 3,
    Master = 4,
    Legend = 5,
}
