namespace MorvaneWorld.Combat;

/// <summary>The direction of a sword swipe on the screen.</summary>
public enum SwipeDirection
{
    None = 0,
    Up = 1,
    Down = 2,
    Left = 3,
    Right = 4,
}
