namespace MorvaneWorld.Protocol;

/// <summary>How far a player has come. Monsters and rewards grow with it.</summary>
public enum MorvaneRankType
{
    Zero = 0,
    Novice = 1,
    Seasoned = 2,
    Expert = 3,
    Master = 4,
    Legend = 5,
}
