namespace MorvaneWorld.Engine.Animation;

/// <summary>A transition out of a state. Without <see cref="After"/> it may fire at any time.</summary>
public sealed record StateTransition(string Target, float Fade, float? After, When[] Conditions);

/// <summary>
/// A state of a layer: its clips and its transitions.
/// <code>
/// layer.State("attack", attackClip).Then("idle", fade: 0.1f);
/// layer.State("idle", idleClip).To("walk", 0.2f, When.Above("Speed", 0.1f));
/// </code>
/// </summary>
public sealed class AnimatorState
{
    private readonly List<StateTransition> changes = [];
    private readonly List<(float At, Clip Clip)> clips = [];

    internal AnimatorState(string name) => Name = name;

    public string Name { get; }

    public float Speed { get; set; } = 1f;

    /// <summary>The clips with their thresholds. If there are several, the two nearest to the blend parameter are blended.</summary>
    public IReadOnlyList<(float At, Clip Clip)> Clips => clips;

    /// <summary>Hash of the blend parameter.</summary>
    public int? BlendParameter { get; private set; }

    public IReadOnlyList<StateTransition> Changes => changes;

    /// <summary>Adds a transition that starts as soon as its conditions hold.</summary>
    public AnimatorState To(string target, float fade, params When[] conditions)
    {
        if (conditions.Length == 0)
            throw new ArgumentException($"\"{Name}\" needs a condition for the transition to \"{target}\". Use Then for a transition at its end.");
        changes.Add(new StateTransition(target, fade, null, conditions));
        return this;
    }

    /// <summary>
    /// Adds a transition that starts after this many repetitions of the state (1 = at its end), once its conditions hold.
    /// </summary>
    public AnimatorState Then(string target, float fade = 0f, float after = 1f, params When[] conditions)
    {
        changes.Add(new StateTransition(target, fade, after, conditions));
        return this;
    }

    internal AnimatorState Plays(Clip clip)
    {
        clips.Add((0f, clip));
        return this;
    }

    internal AnimatorState Blends(string parameter, (float At, Clip Clip)[] between)
    {
        BlendParameter = Animator.Hash(parameter);
        clips.AddRange(between.OrderBy(entry => entry.At));
        return this;
    }
}
