namespace MorvaneWorld.Engine.Animation;

/// <summary>Playback of a state, from entering to leaving it.</summary>
internal sealed class StatePlay(AnimatorState state, double phase)
{
    public AnimatorState State { get; } = state;

    /// <summary>Number of rounds played. The fraction is the position in the clip.</summary>
    public double Phase { get; set; } = phase;

    /// <summary>Not advanced yet, so events at time 0 are still due.</summary>
    public bool IsFresh { get; set; } = true;

    /// <summary>Fading out before its end, so its remaining events are not raised.</summary>
    public bool IsSilent { get; set; }
}
