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

public static class SwipeDirectionExtensions
{
    /// <summary>The direction in the sword's animation names, or an empty string for none.</summary>
    public static string DirectionName(this SwipeDirection direction) =>
        direction is >= SwipeDirection.Up and <= SwipeDirection.Right ? direction.ToString() : "";
}
