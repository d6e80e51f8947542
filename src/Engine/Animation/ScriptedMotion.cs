namespace MorvaneWorld.Engine.Animation;

/// <summary>A motion that finds what it moves from the animator, so that one clip serves any number of objects.</summary>
/// <param name="apply">Gets the animator, the time and the weight.</param>
public sealed class ScriptedMotion(Action<Animator, float, float> apply) : IMotion
{
    public void Apply(Animator animator, float time, float weight) => apply(animator, time, weight);
}
