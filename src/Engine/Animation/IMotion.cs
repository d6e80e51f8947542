namespace MorvaneWorld.Engine.Animation;

/// <summary>
/// What a clip moves: the bones of a creature, the alpha of a panel. Motions of several clips mix by applying one after
/// the other, each taking what it finds a part of the way towards its own value.
/// </summary>
public interface IMotion
{
    /// <summary>The clip begins on this animator.</summary>
    void Begin(Animator animator)
    {
    }

    /// <param name="time">Seconds into the clip.</param>
    /// <param name="weight">1 = takes the value wholly, 0.5 = half way from what is there now.</param>
    void Apply(Animator animator, float time, float weight);
}
