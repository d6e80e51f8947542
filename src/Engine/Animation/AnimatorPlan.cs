namespace MorvaneWorld.Engine.Animation;

/// <summary>
/// Definition of an animation state machine: parameters and layers. Immutable while it plays, so any number of <see cref="Animator"/>s
/// may share it.
/// </summary>
public sealed class AnimatorPlan
{
    private readonly List<AnimatorParameter> parameters = [];
    private readonly List<LayerPlan> layers = [];

    public IReadOnlyList<AnimatorParameter> Parameters => parameters;

    public IReadOnlyList<LayerPlan> Layers => layers;

    /// <summary>The distinct clips of all states.</summary>
    public IEnumerable<Clip> Clips =>
        layers.SelectMany(layer => layer.States).SelectMany(state => state.Clips).Select(entry => entry.Clip).Distinct();

    /// <summary>
    /// The usual plan for interface elements: one state per clip, entered by a trigger with the clip's name. Starts in the empty state
    /// "Empty".
    /// </summary>
    public static AnimatorPlan ByTriggers(params Clip[] clips)
    {
        var plan = new AnimatorPlan();
        var layer = plan.Layer("Base");
        layer.State("Empty");
        foreach (var clip in clips)
        {
            plan.Trigger(clip.Name);
            layer.State(clip.Name, clip);
            layer.Any(clip.Name, 0f, clip.Name);
        }

        return plan;
    }

    public AnimatorPlan Trigger(params string[] names) => Add(names, ParameterKind.Trigger);

    public AnimatorPlan Bool(params string[] names) => Add(names, ParameterKind.Bool);

    public AnimatorPlan Float(string name, float value = 0f)
    {
        parameters.Add(new AnimatorParameter(name, ParameterKind.Float, value));
        return this;
    }

    public LayerPlan Layer(string name, float weight = 1f)
    {
        var layer = new LayerPlan(name, weight);
        layers.Add(layer);
        return layer;
    }

    private AnimatorPlan Add(string[] names, ParameterKind kind)
    {
        foreach (var name in names)
            parameters.Add(new AnimatorParameter(name, kind));
        return this;
    }
}
