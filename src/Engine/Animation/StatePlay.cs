namespace MorvaneWorld.Engine.Animation;

/// <summary>Playback of a state, from entering to leaving it.</summary>
internal sealed class StatePlay(AnimatorState state, double phase)
{
    public AnimatorState State { get; } = state;

    /// <summary>How often it has played; the fraction is the place in the clip.</summary>
    public double Phase { get; set; } = phase;

    /// <summary>Nothing of it has passed yet, so events at the very start are still to come.</summary>
    public bool IsFresh { get; set; } = true;

    /// <summary>It fades out before its end: what would still come of its events does not.</summary>
    public bool IsSilent { get; set; }
}
