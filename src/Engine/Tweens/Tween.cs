using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Engine;

/// <summary>
/// Animates a value. Starts when created and runs in game time unless told otherwise.
/// <c>Tween.To(() => group.Alpha, a => group.Alpha = a, 1f, 0.2f).Unscaled().OnComplete(…)</c>
/// </summary>
public sealed class Tween : IAwaitable, IDisposable
{
    private readonly Action<float> apply;
    private readonly Action? begin;
    private float duration;
    private float delay;
    private float elapsed;
    private bool hasBegun;
    private Func<float, float> ease = Engine.Ease.OutQuad;
    private Action? completed;
    private Action? ended;

    private Tween(float duration, Action? begin, Action<float> apply)
    {
        this.duration = duration;
        this.begin = begin;
        this.apply = apply;
        Host.Current.Tweens.Add(this);
    }

    public bool IsDone { get; private set; }

    public bool IsPaused { get; set; }

    internal object? Target { get; private set; }

    internal bool IsUnscaled { get; private set; }

    /// <summary>Animates a value of any type that can be interpolated. The start value is read when the delay is over.</summary>
    public static Tween To<T>(Func<T> get, Action<T> set, T end, float seconds, Func<T, T, float, T> mix)
    {
        var start = end;
        return new Tween(seconds, () => start = get(), t => set(mix(start, end, t)));
    }

    public static Tween To(Func<float> get, Action<float> set, float end, float seconds) =>
        To(get, set, end, seconds, static (a, b, t) => a + (b - a) * t);

    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float seconds) =>
        To(get, set, end, seconds, Vector2.Lerp);

    public static Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 end, float seconds) =>
        To(get, set, end, seconds, Vector3.Lerp);

    /// <summary>Rotates along the shorter way.</summary>
    public static Tween To(Func<Quaternion> get, Action<Quaternion> set, Quaternion end, float seconds) =>
        To(get, set, end, seconds, Quaternion.Slerp);

    /// <summary>Calls an action after some seconds.</summary>
    public static Tween Call(float seconds, Action action) => new Tween(seconds, null, static _ => { }).OnComplete(action);

    public Tween Ease(Func<float, float> by)
    {
        ease = by;
        return this;
    }

    /// <summary>Uses a curve from 0 to 1 for easing and duration. A curve with fewer than two keys ends immediately.</summary>
    public Tween Along(Curve curve)
    {
        duration = curve.Keys.Length < 2 ? 0f : curve.Length;
        ease = duration <= 0f ? _ => 1f : t => curve.Evaluate(t * curve.Length);
        return this;
    }

    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Ignores the time scale. Meant for windows.</summary>
    public Tween Unscaled()
    {
        IsUnscaled = true;
        return this;
    }

    /// <summary>Stops the tween when this object is destroyed. Also used by <see cref="TweenLoop.Kill"/>.</summary>
    public Tween Of(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Called when the end value is reached, but not if the tween was killed.</summary>
    public Tween OnComplete(Action action)
    {
        completed += action;
        return this;
    }

    /// <summary>Called when the tween ends, whether finished or killed.</summary>
    public Tween OnEnd(Action action)
    {
        ended += action;
        return this;
    }

    /// <summary>Stops at the current value.</summary>
    public void Kill()
    {
        if (IsDone)
            return;
        IsDone = true;
        ended?.Invoke();
    }

    /// <summary>Jumps to the end value.</summary>
    public void Finish()
    {
        if (IsDone)
            return;
        Begin();
        apply(ease(1f));
        IsDone = true;
        completed?.Invoke();
        ended?.Invoke();
    }

    void IDisposable.Dispose() => Kill();

    internal void Advance(float seconds)
    {
        if (Target is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true })
            Kill();
        if (IsPaused || IsDone)
            return;
        elapsed += seconds;
        if (elapsed < delay)
            return;
        Begin();
        if (elapsed >= delay + duration)
            Finish();
        else
            apply(ease((elapsed - delay) / duration));
    }

    private void Begin()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        begin?.Invoke();
    }
}
