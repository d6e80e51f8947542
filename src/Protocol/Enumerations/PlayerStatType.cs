namespace MorvaneWorld.Protocol;

/// <summary>The statistics of a player.</summary>
public enum PlayerStatType
{
    None = 0,
    Attack = 1,
    Defense = 2,
    Health = 3,
    Power = 4,
    Stamina = 5,
    Adrenaline = 6,
}
