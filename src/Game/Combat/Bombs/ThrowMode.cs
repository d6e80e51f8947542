namespace MorvaneWorld.Combat;

public enum ThrowMode
{
    /// <summary>An impulse in a direction.</summary>
    Force = 0,

    /// <summary>A speed and an elevation towards a point.</summary>
    Velocity = 1,

    /// <summary>The bomb explodes where it starts.</summary>
    Instant = 2,
}
