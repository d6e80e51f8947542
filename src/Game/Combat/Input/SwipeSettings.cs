namespace MorvaneWorld.Combat;

/// <summary>
/// Swipe detection settings. A swipe is a distance covered within a time, which makes detection independent of the frame rate.
/// </summary>
public sealed record SwipeSettings
{
    /// <summary>In inches.</summary>
    public float MinPointerDistance { get; init; } = 0.2f;

    /// <summary>In inches per real second.</summary>
    public float MinPointerVelocity { get; init; } = 2f;

    /// <summary>Maximum duration of a swipe, in seconds.</summary>
    public float Window => MinPointerDistance / MinPointerVelocity;
}
