using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Animation;

/// <summary>
/// An animation clip: a name, a length, the values it animates and the events it raises.
/// <code>
/// new Clip("Show", 0.25f)
///     .To(() => group.Alpha, a => group.Alpha = a, 1f)
///     .Call(0.25f, "OnShowComplete")
/// </code>
/// </summary>
public sealed class Clip(string name, float length, bool loops = false)
{
    private readonly List<IMotion> motions = [];
    private readonly List<ClipEvent> events = [];

    public string Name { get; } = name;

    /// <summary>Seconds.</summary>
    public float Length { get; } = length;

    public bool Loops { get; } = loops;

    /// <summary>Animates only some parts, on top of the pose of a lower layer.</summary>
    public bool IsPartial { get; init; }

    public IReadOnlyList<IMotion> Motions => motions;

    /// <summary>Sorted by time.</summary>
    public IReadOnlyList<ClipEvent> Events => events;

    public Clip Add(IMotion motion)
    {
        motions.Add(motion);
        return this;
    }

    /// <summary>Animates a number along a curve.</summary>
    public Clip Along(Func<float> get, Action<float> set, Curve curve) =>
        Add(new ValueMotion<float>(get, set, curve.Evaluate, float.Lerp));

    /// <summary>Animates any value by a function of the clip's time.</summary>
    public Clip Along<T>(Func<T> get, Action<T> set, Func<float, T> at, Func<T, T, float, T> mix) =>
        Add(new ValueMotion<T>(get, set, at, mix));

    /// <summary>Animates a value from its current value to an end value, over the whole clip or a part of it.</summary>
    public Clip To(Func<float> get, Action<float> set, float end, float from = 0f, float? until = null, Func<float, float>? ease = null) =>
        To(get, set, end, float.Lerp, from, until, ease);

    public Clip To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float from = 0f, float? until = null, Func<float, float>? ease = null) =>
        To(get, set, end, Vector2.Lerp, from, until, ease);

    public Clip To(Func<Vector3> get, Action<Vector3> set, Vector3 end, float from = 0f, float? until = null, Func<float, float>? ease = null) =>
        To(get, set, end, Vector3.Lerp, from, until, ease);

    public Clip To(Func<Color> get, Action<Color> set, Color end, float from = 0f, float? until = null, Func<float, float>? ease = null) =>
        To(get, set, end, Color.Lerp, from, until, ease);

    public Clip To<T>(
        Func<T> get, Action<T> set, T end, Func<T, T, float, T> mix, float from = 0f, float? until = null,
        Func<float, float>? ease = null) =>
        Add(new TowardsMotion<T>(get, set, end, from, until ?? Length, ease ?? Ease.OutQuad, mix));

    /// <summary>Adds an event that calls a method on the components beside the animator.</summary>
    public Clip Call(float time, string method, object? argument = null) => Add(new ClipEvent(time, method, argument));

    public Clip Call(float time, Action action) => Add(new ClipEvent(time, action.Method.Name) { Action = action });

    /// <summary>Applies all motions at a time. Animators call it every frame; it can also be called directly.</summary>
    public void Apply(Animator animator, float time, float weight = 1f)
    {
        foreach (var motion in motions)
            motion.Apply(animator, time, weight);
    }

    internal void Begin(Animator animator)
    {
        foreach (var motion in motions)
            motion.Begin(animator);
    }

    private Clip Add(ClipEvent added)
    {
        if (added.Time < 0f || added.Time > Length)
            throw new ArgumentOutOfRangeException(nameof(added), $"\"{added.Method}\" at {added.Time} s is outside \"{Name}\" of {Length} s.");
        var index = events.FindLastIndex(known => known.Time <= added.Time);
        events.Insert(index + 1, added);
        return this;
    }
}
