namespace MorvaneWorld.Combat;

/// <summary>The stereo position of blows, which are heard on the side to which the sword moves.</summary>
public static class SwipePan
{
    private const float Width = 0.35f;

    public static float Of(SwipeDirection direction) => direction switch
    {
        SwipeDirection.Left => -Width,
        SwipeDirection.Right => Width,
        _ => 0f,
    };
}
