namespace MorvaneWorld.Engine.Animation;

/// <summary>
/// Something that a clip animates: the bones of a skeleton, the alpha of a panel. Clips blend by applying their motions in turn, each
/// interpolating from the current value towards its own by its weight.
/// </summary>
public interface IMotion
{
    /// <summary>Called when the clip starts on this animator.</summary>
    void Begin(Animator animator)
    {
    }

    /// <param name="time">Seconds into the clip.</param>
    /// <param name="weight">Blend weight: 0 keeps the current value, 1 replaces it.</param>
    void Apply(Animator animator, float time, float weight);
}
