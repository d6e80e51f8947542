namespace MorvaneWorld.Engine.Animation;

/// <summary>One layer of an animation state machine. Exactly one of its states is current; later layers override earlier ones.</summary>
public sealed class LayerPlan
{
    private readonly List<AnimatorState> states = [];
    private readonly List<StateTransition> fromAnywhere = [];

    internal LayerPlan(string name, float weight)
    {
        Name = name;
        Weight = weight;
    }

    public string Name { get; }

    public float Weight { get; }

    /// <summary>The first state is the initial one.</summary>
    public IReadOnlyList<AnimatorState> States => states;

    public IReadOnlyList<StateTransition> FromAnywhere => fromAnywhere;

    /// <summary>A state that plays a clip, or nothing at all.</summary>
    public AnimatorState State(string name, Clip? clip = null)
    {
        var state = new AnimatorState(name);
        states.Add(state);
        return clip is null ? state : state.Plays(clip);
    }

    /// <summary>A blend between several clips, selected by a float parameter: standing, walking, running by speed.</summary>
    public AnimatorState Blend(string name, string parameter, params (float At, Clip Clip)[] clips)
    {
        var state = new AnimatorState(name).Blends(parameter, clips);
        states.Add(state);
        return state;
    }

    /// <summary>
    /// A transition from any state. If the conditions contain no trigger, a target that is already playing is not restarted.
    /// </summary>
    public LayerPlan Any(string target, float fade, params When[] conditions)
    {
        fromAnywhere.Add(new StateTransition(target, fade, null, conditions));
        return this;
    }

    public AnimatorState? Find(int hash) => states.Find(state => Animator.Hash(state.Name) == hash);
}
