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

public static class SwipeDirectionExtensions
{
    /// <summary>As the animations of the sword are named; empty for none.</summary>
    public static string DirectionName(this SwipeDirection direction) =>
        direction is >= SwipeDirection.Up and <= SwipeDirection.Right ? direction.ToString() : "";
}
