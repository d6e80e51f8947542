using MorvaneWorld.Audio;

namespace MorvaneWorld.Combat;

/// <summary>The swings that the player can tell apart. A late one hits as hard as a strong one.</summary>
public enum SwingKind
{
    Fast,
    Strong,
    Late,
    Finisher,
}

/// <summary>How one kind of swing sounds, and the trail it leaves. Times are seconds of the rig's clip.</summary>
/// <param name="Width">The part of the blade that leaves a trail, counted from its point.</param>
/// <param name="Lasts">How long a piece of the trail stays.</param>
public sealed record SwingLook(IPlayableAudio Sound, Color Color, float Width, float Lasts)
{
    /// <summary>The wind-up is over.</summary>
    public float From { get; init; } = 0.12f;

    /// <summary>The cut is over.</summary>
    public float Until { get; init; } = 0.33f;
}
