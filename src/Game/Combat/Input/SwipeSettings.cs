namespace MorvaneWorld.Combat;

/// <summary>A swipe covers a distance within a time, so it means the same movement at every frame rate.</summary>
public sealed record SwipeSettings
{
    /// <summary>Inches.</summary>
    public float MinPointerDistance { get; init; } = 0.2f;

    /// <summary>Inches a second of real time.</summary>
    public float MinPointerVelocity { get; init; } = 2f;

    /// <summary>The seconds in which the distance has to be covered.</summary>
    public float Window => MinPointerDistance / MinPointerVelocity;
}
