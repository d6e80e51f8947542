namespace MorvaneWorld.Combat;

/// <summary>Types of swing with distinct sound and trail. A late swing deals the damage of a strong one.</summary>
public enum SwingKind
{
    Fast,
    Strong,
    Late,
    Finisher,
}

/// <summary>Sound and trail of one type of swing. Times are in seconds of the rig's clip.</summary>
/// <param name="Width">Fraction of the blade that leaves a trail, measured from the tip.</param>
/// <param name="Lasts">Lifetime of each part of the trail.</param>
public sealed record SwingLook(BaseAudioEvent Sound, Color Color, float Width, float Lasts)
{
    /// <summary>End of the wind-up.</summary>
    public float From { get; init; } = 0.12f;

    /// <summary>End of the cut.</summary>
    public float Until { get; init; } = 0.33f;
}
