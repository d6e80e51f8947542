namespace MorvaneWorld.Combat;

/// <summary>The way in which the player's blade went over the screen.</summary>
public enum SwipeDirection
{
    None = 0,
    Up = 1,
    Down = 2,
    Left = 3,
    Right = 4,
}
