namespace MorvaneWorld.Engine.Animation;

/// <summary>A motion that looks up its target through the animator, so that many objects can share one clip.</summary>
/// <param name="apply">Gets the animator, the time and the weight.</param>
public sealed class ScriptedMotion(Action<Animator, float, float> apply) : IMotion
{
    public void Apply(Animator animator, float time, float weight) => apply(animator, time, weight);
}
