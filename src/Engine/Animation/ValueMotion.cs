namespace MorvaneWorld.Engine.Animation;

/// <summary>Animates one value by a function of time.</summary>
internal sealed class ValueMotion<T>(Func<T> get, Action<T> set, Func<float, T> at, Func<T, T, float, T> mix) : IMotion
{
    public void Apply(Animator animator, float time, float weight) =>
        set(weight >= 1f ? at(time) : mix(get(), at(time), weight));
}

/// <summary>Animates one value from its current value at the start of the clip to a given end value.</summary>
internal sealed class TowardsMotion<T>(
    Func<T> get, Action<T> set, T end, float from, float until, Func<float, float> ease, Func<T, T, float, T> mix) : IMotion
{
    private T? start;

    public void Begin(Animator animator) => start = get();

    public void Apply(Animator animator, float time, float weight)
    {
        if (time < from)
            return;
        var part = until <= from ? 1f : Math.Clamp((time - from) / (until - from), 0f, 1f);
        var value = mix(start!, end, ease(part));
        set(weight >= 1f ? value : mix(get(), value, weight));
    }
}
