namespace MorvaneWorld.Combat;

public enum ThrowMode
{
    /// <summary>Throws with an impulse in a direction.</summary>
    Force = 0,

    /// <summary>Throws towards a point, with a speed and an elevation.</summary>
    Velocity = 1,

    /// <summary>Explodes the bomb at its start position.</summary>
    Instant = 2,
}
